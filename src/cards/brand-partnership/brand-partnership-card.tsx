import { useFeatures } from '@/core/features';
import { useCurrentLanguage } from '@/i18n';
import { useBrandPartnershipDismiss } from './dismissal';
import { SummerReport } from './summer-report';

const CAMPAIGN_LANGUAGE = 'en-US';

/** The guest of the campaign on today's weather, until the user has had enough of him. */
export function BrandPartnershipCard() {
  const { showBrandPartnershipModule } = useFeatures();
  const { isHydrated, isDismissed } = useBrandPartnershipDismiss();
  const isInLanguage = useCurrentLanguage() === CAMPAIGN_LANGUAGE;
  return showBrandPartnershipModule && isHydrated && !isDismissed && isInLanguage && <SummerReport />;
}
