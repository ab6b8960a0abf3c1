import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DarkStatusBar } from '#/account/form/DarkStatusBar';
import { getTermsAndConditions } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';

type Params = {
  /** Which legal text: the terms of use unless given. */
  subCategoryId?: number;
};

const TERMS_OF_USE = 54;

export function QVTermsAndConditions({ navigation, route }: ScreenProps<Params | undefined>) {
  const { bottom } = useSafeAreaInsets();
  const [html, setHtml] = useState('');
  const loader = useRef<QVLoaderHandle>(null);
  const id = route.params?.subCategoryId || TERMS_OF_USE;

  useLayoutEffect(() => {
    navigation.setOptions({
      headerStyle: { backgroundColor: themeValue('$backGroundColor') },
      headerShadowVisible: false,
      headerLeft: () => navigationBack(() => navigation.goBack(), themeValue('$gray1')),
      gestureEnabled: false,
    });
  }, [navigation]);

  const load = async () => {
    loader.current?.show();
    const { code, data } = await getTermsAndConditions<{ description?: string }[]>({
      filter: { about_us_sub_category_id: id },
    });
    const text = code === 200 && Array.isArray(data) && data[0]?.description;
    if (!text) return loader.current?.showReload();
    setHtml(text);
    loader.current?.hide();
  };
  const open = useEffectEvent(load);
  useEffect(() => void open(), []);

  return (
    <View style={styles.screen}>
      <DarkStatusBar />
      {html !== '' && (
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
        >
          <QVHtmlView
            html={html}
            disableForceRTL={!isRTL()}
            fontStyle={{ writingDirection: isRTL() ? 'rtl' : 'ltr' }}
          />
          <QVButton label={t('continue')} onPress={() => navigation.goBack()} />
        </ScrollView>
      )}
      <QVLoader ref={loader} onReload={load} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { gap: 24, padding: 20 },
});
