import { useRouter } from 'expo-router';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAllowLocation } from '@/core/location';
import { useTranslation } from '@/i18n';
import { Box, Button, createStyles, Icon, Image, Text, VStack } from '@packages/design-system';

/** Replaces the forecast while there is neither a saved place nor a fix. */
export function NoCurrentLocationScreen() {
  const styles = useStyles();
  const { t } = useTranslation();
  const router = useRouter();
  const allowLocation = useAllowLocation();
  const { bottom } = useSafeAreaInsets();

  return (
    <Box flex="1" backgroundColor="primary">
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <View style={styles.above} />
        <NoPlacesIllustration />
        <VStack gap="1.5" alignItems="center" style={styles.block}>
          <Text
            variant="title2/emphasized"
            color="primary"
            textAlign="center"
            accessibilityRole="header"
            aria-level={1}
          >
            {t('forecast.locationDenied.title')}
          </Text>
          <Text variant="body1" textAlign="center">
            {t('forecast.locationDenied.message')}
          </Text>
        </VStack>
        <VStack gap="2.5" style={styles.block}>
          <Button
            variant="brand"
            size="lg"
            height="auto"
            iconVariant="fill"
            startIcon={<Icon name="Location" variant="fill" size="md" inheritFontScaling aria-hidden />}
            onPress={allowLocation}
          >
            {t('forecast.locationDenied.allowButton')}
          </Button>
          <Button
            variant="secondary"
            size="lg"
            height="auto"
            startIcon={
              <Icon name="MagnifyingGlass" variant="outline" size="md" inheritFontScaling aria-hidden />
            }
            onPress={() => router.push({ pathname: '/places', params: { mode: 'search' } })}
          >
            {t('forecast.locationDenied.addPlaceButton')}
          </Button>
        </VStack>
        <View style={[styles.below, { minHeight: 48 + bottom }]} />
      </ScrollView>
    </Box>
  );
}

const NoPlacesIllustration = () => (
  <Image
    src={require('../../assets/illustrations/no-places.png')}
    width={100}
    height={100}
    contentFit="contain"
    accessible={false}
    aria-hidden
  />
);

const useStyles = createStyles((theme) => ({
  content: {
    flexGrow: 1,
    width: '100%',
    alignItems: 'center',
    gap: theme.spacing['8'],
    paddingHorizontal: theme.spacing['3.5'],
    paddingBottom: theme.spacing['5'],
  },
  // Two spacers centre the content. The lower one has a minimum, so that in a short window or in large text the buttons
  // can scroll clear of the toolbar.
  above: { flexGrow: 1 },
  below: { flexGrow: 1 },
  block: { width: '100%', maxWidth: 320 },
}));
