import { registerRootComponent } from 'expo';
import { type ComponentType, lazy } from 'react';
import { AppRegistry, LogBox } from 'react-native';

import { provideTexts } from '#/core/text/translate';
import { addressValue } from '#/platform/address';
import { push } from '#/platform/vendors/push';
import { hideFirstSplash, holdFirstSplash } from '#/platform/views/splash';
import { countNotifications } from '#/shell/notifications/countNotifications';
import { followMessage } from '#/shell/notifications/followMessage';
import { showDoctorsMessage } from '#/shell/notifications/showDoctorsMessage';
import { showDrugReminder } from '#/shell/notifications/showDrugReminder';
import { trackReceived } from '#/shell/notifications/trackReceived';
import { aliasTable, stringTable } from '#/strings';
import { App } from './App';
import { begin } from './startUp';

/** Registers the app's root view, and begins the start. */
export function runApp(): void {
  holdFirstSplash();
  LogBox.ignoreAllLogs();
  provideTexts({ stringTable, aliasTable });
  push.handleInBackground(async (message) => {
    followMessage(message.data);
    await Promise.all([
      showDrugReminder(message),
      showDoctorsMessage(message),
      trackReceived(message.data),
      countNotifications(),
    ]);
  });

  const showsGallery = process.env.EXPO_PUBLIC_GALLERY === '1' && addressValue('gallery') !== null;
  // Before the first view is asked for, so that it often finds all that it needs.
  if (!showsGallery) begin();
  if (process.env.EXPO_PUBLIC_GALLERY === '1') require('./journeyHandle').publishJourneyHandle();
  registerRootComponent(showsGallery ? gallery() : App);
  AppRegistry.registerComponent('user_app', () => App);
}

/** `?gallery` shows every control instead of the app, in builds that are made for it. */
function gallery(): ComponentType {
  return lazy(async () => {
    const { galleryRoot } = await import('#/shell/navigation/featureRoutes');
    hideFirstSplash();
    return { default: galleryRoot() };
  });
}
