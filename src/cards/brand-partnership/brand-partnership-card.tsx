import { useFeatures } from '@/core/features';
import { useCurrentLanguage } from '@/i18n';
import { useBrandPartnershipDismiss } from './dismissal';
import { SummerReport } from './summer-report';

const CAMPAIGN_LANGUAGE = 'en-US';

type Eligibility = { enabled: boolean; isHydrated: boolean; isDismissed: boolean; resolvedLanguage: string };

const shouldShowBrandPartnership = ({ enabled, isHydrated, isDismissed, resolvedLanguage }: Eligibility) =>
  enabled && isHydrated && !isDismissed && resolvedLanguage === CAMPAIGN_LANGUAGE;

/** The sponsored card. Its queries live in SummerReport, so they run only while the card is eligible. */
export function BrandPartnershipCard() {
  const { showBrandPartnershipModule: enabled } = useFeatures();
  const { isHydrated, isDismissed } = useBrandPartnershipDismiss();
  const resolvedLanguage = useCurrentLanguage();
  return (
    shouldShowBrandPartnership({ enabled, isHydrated, isDismissed, resolvedLanguage }) && <SummerReport />
  );
}
