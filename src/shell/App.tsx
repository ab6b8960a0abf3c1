import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';

import type { AppStore } from '#/core/store/store';
import { isRTL } from '#/platform/language';
import { ToastHost } from '#/ui/toast';
import { QVRoot } from './QVRoot';
import { prepare, readMemberMobile, setUp } from './startUp';

export function App() {
  const [store, setStore] = useState<AppStore>();
  useEffect(() => {
    const texts = prepare();
    readMemberMobile().then(async () => {
      const made = await setUp();
      await texts;
      setStore(made);
    });
  }, []);
  if (!store) return null;
  return (
    <Provider store={store as never}>
      <View style={{ flex: 1 }} {...{ dir: isRTL() ? 'rtl' : 'ltr' }}>
        <QVRoot showOpenAuth={false} />
        <ToastHost />
      </View>
    </Provider>
  );
}
