/*
 * Renders the basic pieces of the gallery: text, boxes, icons, surfaces and pressables. The
 * functions are stateless and independent of one another, and the lists beside them supply the
 * variants to map over. The text ramps are read from the dark theme's typography, while the
 * colours, sizes and badge variants are written by hand. Section and Specimen provide the titled
 * frame and the wrapping rows.
 */
import {
  Badge,
  Box,
  Card,
  CardDivider,
  HStack,
  Icon,
  IconSlot,
  Image,
  type IconSize,
  Pressable,
  SearchBarSurface,
  SkeletonBone,
  SkeletonGroup,
  Text,
  type TextProps,
  themes,
  VStack,
} from '..';
import { Section, Specimen } from './frame';

/**
 * Keeps the keys without a slash, so a key like "display3" stays and one like
 * "display3/emphasized" is dropped. Object.keys returns plain strings, hence the cast; the
 * compiler does not verify that each key is a valid Text variant. A ramp added to the dark theme
 * shows up here without an edit.
 */
const ramps = Object.keys(themes.dark.typography).filter(
  (ramp) => !ramp.includes('/'),
) as TextProps['variant'][];
/**
 * A hand-kept list: a colour added to the theme appears in the gallery only once it is added here.
 * `as const` keeps the literal types that the color prop is checked against.
 */
const textColors = [
  'primary',
  'secondary',
  'tertiary',
  'muted',
  'brand',
  'info',
  'positive',
  'warning',
  'alert',
] as const;

export function TextSpecimens() {
  return (
    <Section title="Text">
      <Specimen name="Ramps">
        {ramps.map((ramp) => (
          <Text key={ramp} variant={ramp}>
            {ramp}
          </Text>
        ))}
      </Specimen>
      <Specimen name="Colours">
        {textColors.map((color) => (
          <Text key={color} variant="label2/emphasized" color={color}>
            {color}
          </Text>
        ))}
      </Specimen>
      <Specimen name="Other scripts">
        <Text>東京は晴れ、午後から曇り。</Text>
        <Text>Облачно, к вечеру дождь</Text>
        <Text variant="display3">Αθήνα</Text>
        <Text variant="display3/emphasized">Київ</Text>
        <Text variant="display3">Hải Dương</Text>
        <Text variant="display3">서울 北京</Text>
      </Specimen>
    </Section>
  );
}

export function BoxSpecimens() {
  return (
    <Section title="Box, VStack, HStack">
      <Specimen name="Elevations">
        {([0, 1, 2, 3, 4, 5] as const).map((elevation) => (
          <Box key={elevation} elevation={elevation} borderRadius="md" spacing="4">
            <Text variant="label3">{elevation}</Text>
          </Box>
        ))}
      </Specimen>
    </Section>
  );
}

/**
 * Shared by the outline, fill and multicolor specimens, so a size added here appears in all three.
 */
const iconSizes: IconSize[] = ['xs', 'sm', 'md', 'lg'];

export function IconSpecimens() {
  // flatMap puts the icons of all sizes into one flat list, so they wrap together in a single row:
  // 4 sizes times 3 names gives 12 icons. The key joins name and size, as in "Bellxs", because
  // neither is unique alone. In the last specimen the function form spreads the slot's props first
  // and sets the name after them, so the name is fixed while the rest comes from the slot.
  return (
    <Section title="Icon">
      {(['outline', 'fill'] as const).map((variant) => (
        <Specimen key={variant} name={variant}>
          {iconSizes.flatMap((size) =>
            ['Bell', 'Location', 'Umbrella'].map((name) => (
              <Icon key={name + size} name={name} size={size} variant={variant} />
            )),
          )}
        </Specimen>
      ))}
      <Specimen name="multicolor">
        {iconSizes.flatMap((size) =>
          ['PartlySunny', 'Rain', 'LightningNight'].map((name) => (
            <Icon key={name + size} name={name} size={size} variant="multicolor" />
          )),
        )}
      </Specimen>
      <Specimen name="IconSlot: by name, as an element, from a function">
        <IconSlot icon="Bell" size="md" color="brand" />
        <IconSlot icon={<Icon name="Bell" size="lg" />} size="md" color="brand" />
        <IconSlot icon={(props) => <Icon {...props} name="Bell" />} size="md" color="brand" />
      </Specimen>
    </Section>
  );
}

/**
 * Badge takes any string as its variant, so the compiler does not catch a misspelt entry here.
 */
const badges = ['primary', 'brand', 'info', 'positive', 'warning', 'alert', 'muted'];

export function SurfaceSpecimens() {
  // Only the "md" badges carry a bell; the smaller sizes show the label alone. The first bone is a
  // circle because its radius of 20 is half of its 40 by 40 size. The image box is twice as wide
  // as it is high, so a picture of other proportions looks different under contain and cover.
  return (
    <Section title="Surfaces">
      <Card spacing="3">
        <VStack gap="3">
          <HStack gap="2" alignItems="center">
            <Text>Air quality</Text>
            <Badge variant="positive" size="xs">
              Good
            </Badge>
          </HStack>
          <CardDivider />
          <Text>Pollen</Text>
        </VStack>
      </Card>
      {(['xs', 'sm', 'md'] as const).map((size) => (
        <Specimen key={size} name={`Badges, ${size}`}>
          {badges.map((variant) => (
            <Badge key={variant} variant={variant} size={size} startIcon={size === 'md' ? 'Bell' : undefined}>
              {variant}
            </Badge>
          ))}
        </Specimen>
      ))}
      <Specimen name="Skeleton">
        <SkeletonGroup>
          <HStack gap="3" alignItems="center">
            <SkeletonBone width={40} height={40} borderRadius={20} />
            <VStack gap="2">
              <SkeletonBone width={160} height={14} />
              <SkeletonBone width={96} height={14} />
            </VStack>
          </HStack>
        </SkeletonGroup>
      </Specimen>
      <Specimen name="Image: contain, cover">
        {(['contain', 'cover'] as const).map((contentFit) => (
          <Image
            key={contentFit}
            src={require('../../../assets/icon.png')}
            alt={`Icon, ${contentFit}`}
            contentFit={contentFit}
            width={96}
            height={48}
          />
        ))}
      </Specimen>
      <SearchBarSurface>
        <HStack spacing="3" gap="2" alignItems="center">
          <Icon name="MagnifyingGlass" aria-hidden />
          <Text color="tertiary">Add place</Text>
        </HStack>
      </SearchBarSurface>
    </Section>
  );
}

export function PressableSpecimens() {
  // The disabled look is set by hand: false gives opacity 1 and true gives 0.5. A boolean is not a
  // valid key type, hence String(disabled). The pressed state appears only while someone presses
  // the first one.
  return (
    <Section title="Pressable">
      <Specimen name="At rest and pressed, disabled">
        {[false, true].map((disabled) => (
          <Pressable
            key={String(disabled)}
            accessibilityRole="button"
            disabled={disabled}
            opacity={disabled ? 0.5 : 1}
            backgroundColor="elevation-0"
            borderRadius="md"
            spacing="3"
          >
            <Text>Press</Text>
          </Pressable>
        ))}
      </Specimen>
    </Section>
  );
}
