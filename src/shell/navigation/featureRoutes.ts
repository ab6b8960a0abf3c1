import type { ComponentType } from 'react';

import { accountRoutes } from '#/account/routes';
import { communityRoutes } from '#/community/routes';
import { QVPregnancyPIS } from '#/community/tab/QVPregnancyPIS';
import { callRoutes } from '#/consultation/calls/routes';
import { chatRoutes } from '#/consultation/chat/routes';
import { followUpRoutes } from '#/consultation/follow_up/routes';
import { patientRoutes } from '#/consultation/patient/routes';
import { popupRoutes } from '#/consultation/popups/routes';
import { recordRoutes } from '#/consultation/records/routes';
import { consultationStartRoutes } from '#/consultation/start/routes';
import { encyclopediaRoutes } from '#/content/encyclopedia/routes';
import { contentRoutes } from '#/content/routes';
import { searchRoutes } from '#/content/search/routes';
import { directoryRoutes } from '#/directory/routes';
import { paymentRoutes } from '#/payments/routes';
import { phrRoutes } from '#/phr/routes';
import { childRoutes } from '#/pregnancy/child/routes';
import { pregnancyRoutes } from '#/pregnancy/routes';
import { dietRoutes } from '#/programmes/diet/routes';
import { programmeRoutes } from '#/programmes/routes';
import { trackerRoutes } from '#/programmes/tracker/routes';
import { questionnaireRoutes } from '#/questionnaires/routes';
import { questionRoutes } from '#/questions/routes';
import { reminderRoutes } from '#/reminders/routes';
import { settingsRoutes } from '#/settings/routes';
import { QVNotificationCenter } from '#/shell/notifications/QVNotificationCenter';
import { Service } from '#/shell/root/Service';
import { addressRoutes } from '#/store/addresses/routes';
import { shopRoutes } from '#/store/catalogue/routes';
import { orderRoutes } from '#/store/orders/routes';
import { subscriptionInfoRoutes } from '#/subscriptions/info/routes';
import { subscriptionRoutes } from '#/subscriptions/routes';
import { toolRoutes } from '#/tools/routes';
import { uiRoutes } from '#/ui/routes';

/** The screens of every feature, each of which lists its own. */
export const featureRoutes = {
  QVNotificationCenter: () => QVNotificationCenter,
  ...uiRoutes,
  ...accountRoutes,
  ...phrRoutes,
  ...pregnancyRoutes,
  ...orderRoutes,
  ...questionnaireRoutes,
  ...programmeRoutes,
  ...reminderRoutes,
  ...childRoutes,
  ...dietRoutes,
  ...trackerRoutes,
  ...toolRoutes,
  ...recordRoutes,
  ...questionRoutes,
  ...communityRoutes,
  ...patientRoutes,
  ...popupRoutes,
  ...followUpRoutes,
  ...callRoutes,
  ...contentRoutes,
  ...encyclopediaRoutes,
  ...searchRoutes,
  ...paymentRoutes,
  ...subscriptionRoutes,
  ...subscriptionInfoRoutes,
  ...directoryRoutes,
  ...settingsRoutes,
  ...shopRoutes,
  ...addressRoutes,
  ...chatRoutes,
  ...consultationStartRoutes,
};

/** What the shell draws itself, through `later`. */
export const shellViews = {
  ...featureRoutes,
  QVPregnancyPIS: () => QVPregnancyPIS,
  Service: () => Service,
};

type FeatureRoutes = typeof featureRoutes;
declare module '#/core/routes' {
  interface Screens extends FeatureRoutes {}
}

/**
 * The page that shows every control, in builds that are made with it. In a browser file of its own it would pull the
 * code that it shares with the screens into the app's start.
 */
export function galleryRoot(): ComponentType {
  if (process.env.EXPO_PUBLIC_GALLERY === '1') return require('#/ui/gallery/GalleryRoot').GalleryRoot;
  return () => null;
}

/** These come in this file too, for the same reason. */
export { homeParts } from '#/home/bodies/homeParts';
export { QVDevLaunchScreen } from '#/shell/start/QVDevLaunchScreen';
