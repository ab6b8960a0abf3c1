import { registerRootComponent } from 'expo';
import { type ComponentType, lazy } from 'react';
import { AppRegistry, LogBox } from 'react-native';

import { provideTexts } from '#/core/text/translate';
import { addressValue } from '#/platform/address';
import { quietly } from '#/platform/quietly';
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
  const showsGallery = process.env.EXPO_PUBLIC_GALLERY === '1' && addressValue('gallery') !== null;
  // Before the first view is asked for, so that it often finds all that it needs.
  const started = showsGallery ? undefined : begin();
  push.handleInBackground(async (message) => {
    followMessage(message.data);
    // It may have started the app, and whose medicine it tells of stands in what the last run has left.
    const shown = quietly(() => started).then(() =>
      Promise.all([showDrugReminder(message), showDoctorsMessage(message)]),
    );
    await Promise.all([shown, trackReceived(message.data), countNotifications()]);
  });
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
