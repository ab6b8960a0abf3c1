import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';

import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { reverseLanguages } from '#/core/text/languageTables';
import { bootstrap } from '#/core/theme/theme';
import { addressValue } from '#/platform/address';
import { isRTL } from '#/platform/language';
import { loadFonts } from '#/platform/views/fonts';
import { Behind } from '#/ui/overlays/layers';
import { WindowHost } from '#/ui/overlays/OwnWindow';
import { QVActionSheetHost } from '#/ui/overlays/QVActionSheetHost';
import { QVAlertHost } from '#/ui/overlays/QVAlertHost';
import { ToastHost } from '#/ui/overlays/toast';
import { QVGallery } from './QVGallery';

/** The controls' page as an app of its own: `?gallery` shows every control, `?gallery=QVButton` one of them. */
export function GalleryRoot() {
  const [store] = useState(start);
  const [fontsLoaded, setFontsLoaded] = useState(false);

  useEffect(() => {
    loadFonts().finally(() => setFontsLoaded(true));
  }, []);

  if (!fontsLoaded) return null;
  return (
    <Provider store={store}>
      <View style={{ flex: 1 }} {...{ dir: isRTL() ? 'rtl' : 'ltr' }}>
        <Behind layer="window">
          <QVGallery section={addressValue('gallery')} />
        </Behind>
        <WindowHost />
        <QVActionSheetHost />
        <QVAlertHost />
        <ToastHost />
      </View>
    </Provider>
  );
}

function start() {
  bootstrap();
  reverseLanguages();
  const { store } = initReduxStore();
  Constants.store = store;
  return store;
}
