import { registerRootComponent } from 'expo';
import { type ComponentType, lazy } from 'react';
import { AppRegistry, LogBox } from 'react-native';

import { provideTexts } from '#/core/translate';
import { addressValue } from '#/platform/address';
import { push } from '#/platform/push';
import { hideFirstSplash, holdFirstSplash } from '#/platform/splash';
import { App } from '#/shell/App';
import { showDrugReminder } from '#/shell/showDrugReminder';
import { trackReceived } from '#/shell/trackReceived';
import { aliasTable, stringTable } from '#/strings';

holdFirstSplash();
LogBox.ignoreAllLogs();
provideTexts({ stringTable, aliasTable });
push.handleInBackground(async (message) => {
  await Promise.all([showDrugReminder(message), trackReceived(message.data)]);
});

registerRootComponent(root());
AppRegistry.registerComponent('user_app', () => App);

/** `?gallery` shows every control instead of the app, in builds that are made for it. */
function root(): ComponentType {
  if (process.env.EXPO_PUBLIC_GALLERY === '1') {
    const Gallery = lazy(async () => {
      const { GalleryRoot } = await import('#/ui/gallery/GalleryRoot');
      hideFirstSplash();
      return { default: GalleryRoot };
    });
    if (addressValue('gallery') !== null) return Gallery;
  }
  return App;
}
