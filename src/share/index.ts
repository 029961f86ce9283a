export { logShareMenuTap } from './share-analytics';
export { openSharePreview, type ShareRouteParams, useShareRouteParams } from './share-route';
export { useAlertShare } from './use-alert-share';
export { useScreenshotShare } from './use-screenshot-share';
