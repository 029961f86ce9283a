import { router } from 'expo-router';
import { StyleSheet } from 'react-native';
import { Button, type IconProps, Image, Sheet, Text, VStack } from '@packages/design-system';
import { getValue } from '@packages/platform/remote-config';
import { openUrl } from '@packages/platform/system';
import { campaign } from './campaign';
import { InstagramGlyph } from './instagram-glyph';
import { trackMarketingTap } from './marketing-tap';

/** The remote value is server content: any other scheme could run a script or start another application. */
const isWebUrl = (url: string) => /^https?:\/\//i.test(url);

const resolveLinkUrl = (): string | undefined =>
  [getValue('brandPartnershipUrl').asString(), campaign.fallbackLinkUrl()].find(isWebUrl);

function openLink() {
  trackMarketingTap('link', campaign.linkLabel);
  const url = resolveLinkUrl();
  // Rejects when no app handles the URL. That is not worth a report.
  if (url) openUrl(url).catch(() => {});
}

/** Introduces the guest of the campaign. */
export function BrandPartnershipScreen() {
  const { sponsorName, bio, linkLabel, headshot } = campaign;
  return (
    <Sheet fitted>
      <Sheet.Header
        right={{ kind: 'close', accessibilityLabel: 'Close', onPress: () => router.dismissAll() }}
      />
      <Sheet.Content>
        <VStack alignItems="center" gap="6" spacing="4">
          <VStack alignItems="center" gap="4">
            <Image src={headshot()} accessible={false} width={96} height={96} style={headshotStyle} />
            <VStack alignItems="center" gap="1">
              <Text
                variant="display3/emphasized"
                accessibilityRole="header"
                aria-level={1}
                textAlign="center"
              >
                {sponsorName}
              </Text>
              <Text variant="body1" textAlign="center">
                {bio}
              </Text>
            </VStack>
          </VStack>
          <Button startIcon={InstagramIcon} onPress={openLink}>
            {linkLabel}
          </Button>
        </VStack>
      </Sheet.Content>
    </Sheet>
  );
}

/** Takes the label's colour: black would vanish on the light theme's dark button. */
const InstagramIcon = ({ style }: Pick<IconProps, 'style'>) => (
  <InstagramGlyph color={StyleSheet.flatten(style)?.color as string | undefined} />
);

const headshotStyle = { borderRadius: 48, borderWidth: 1, borderColor: '#464e56' };
