import { useColorScheme } from '@/core/appearance';
import { useTranslation } from '@/i18n';
import { createStyles, Image, SpokenView, Text } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';

const logos = {
  dark: () => require('../../../assets/icons/AccuWeather.png'),
  light: () => require('../../../assets/icons/AccuWeather-black.png'),
};

export function AccuWeatherCredit() {
  const styles = useStyles();
  const { t } = useTranslation();
  const { fontScale } = useWindow();
  const label = t('forecast.accuWeatherCredit.accessibilityLabel');
  return (
    <SpokenView accessibilityLabel={label} accessibilityHint={label} style={styles.credit}>
      <Text variant="label4" spacingHorizontal="0.5">
        {t('forecast.accuWeatherCredit.poweredBy')}
      </Text>
      <Image
        src={logos[useColorScheme()]()}
        accessible={false}
        contentFit="contain"
        width={96 * fontScale}
        height={13.8 * fontScale}
      />
    </SpokenView>
  );
}

const useStyles = createStyles((theme) => ({
  credit: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignItems: 'center',
    alignSelf: 'center',
    paddingVertical: theme.spacing['6'],
  },
}));
