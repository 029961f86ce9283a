import Animated from 'react-native-reanimated';
import { useInViewImpression, useModulePositionLayout } from '@/analytics';
import { useFeatures } from '@/core/features';
import { readPlacedWidgetCount, requestPinWidget, type WidgetSize } from '../widget-bridge';
import { reportPromoFailure, trackWidgetPromoAdd, WIDGET_PROMO_MODULE } from './promo-analytics';
import { useWidgetPromo, type WidgetPromo } from './widget-promo';
import { WidgetPromoCardView } from './widget-promo-card-view';

type Conditions = { enabled: boolean } & Pick<WidgetPromo, 'isHydrated' | 'canShow' | 'canPin'>;

export const shouldShowWidgetPromo = ({ enabled, isHydrated, canShow, canPin }: Conditions): boolean =>
  enabled && isHydrated && canShow && canPin;

type WidgetPromoCardProps = {
  /** The card's page is the active one, with the pager at rest. Only then is an impression counted. */
  visible: boolean;
};

/** Invites the user to put a widget on the home screen, until they do or dismiss it. */
export function WidgetPromoCard({ visible }: WidgetPromoCardProps) {
  const enabled = useFeatures().androidWidgetPromo;
  const { isHydrated, canShow, canPin } = useWidgetPromo();
  return shouldShowWidgetPromo({ enabled, isHydrated, canShow, canPin }) && <ShownCard visible={visible} />;
}

async function requestPin(size: WidgetSize, markPinRequested: WidgetPromo['markPinRequested']) {
  try {
    // Before the request: afterwards the count may already include the new widget.
    const placed = await readPlacedWidgetCount();
    if (!(await requestPinWidget(size))) return;
    trackWidgetPromoAdd(size);
    markPinRequested(size, placed);
  } catch (error) {
    reportPromoFailure(error, 'request_pin');
  }
}

function ShownCard({ visible }: WidgetPromoCardProps) {
  const { hasLoggedImpression, markImpression, markPinRequested, markDismissed } = useWidgetPromo();
  const onLayout = useModulePositionLayout(WIDGET_PROMO_MODULE);
  const view = useInViewImpression({ enabled: visible && !hasLoggedImpression, onInView: markImpression });
  return (
    <Animated.View ref={view} onLayout={onLayout} collapsable={false}>
      <WidgetPromoCardView
        onAdd={(size) => void requestPin(size, markPinRequested)}
        onDismiss={markDismissed}
      />
    </Animated.View>
  );
}
