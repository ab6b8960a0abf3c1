/*
 * Loads a legal text by its id and shows it as HTML, with a button at its end. The id comes from
 * the route, `readTerms` fetches the text for it, and `ReplyView` passes the HTML on to be drawn.
 * The header's back control and the button at the end both lead to the previous screen, so reading
 * the terms changes nothing there.
 */
import { useLayoutEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getTermsAndConditions } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useReply } from '#/ui/hooks/useReply';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { ReplyView } from '#/ui/status/ReplyView';

type Params = {
  /** Which legal text: the terms of use unless given. */
  subCategoryId?: number;
};

const TERMS_OF_USE = 54;

export function QVTermsAndConditions({ navigation, route }: ScreenProps<Params | undefined>) {
  const { bottom } = useSafeAreaInsets();
  // The params are undefined when the screen is opened by name alone, as `TermsRow` does. Because
  // of `||`, an id of 0 becomes 54 as well.
  const id = route.params?.subCategoryId || TERMS_OF_USE;
  const terms = useReply(() => readTerms(id), id);

  // Runs before the screen is painted, so the header doesn't show its default look first.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerStyle: { backgroundColor: themeValue('$backGroundColor') },
      headerShadowVisible: false,
      headerLeft: () => navigationBack(() => navigation.goBack(), themeValue('$gray1')),
      gestureEnabled: false,
    });
  }, [navigation]);

  return (
    <View style={styles.screen}>
      <DarkStatusBar />
      <ReplyView reply={terms}>
        {(html) => (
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
      </ReplyView>
    </View>
  );
}

/** An answer without the text is a failure: there are always terms. */
async function readTerms(id: number) {
  const response = await getTermsAndConditions({
    filter: { about_us_sub_category_id: id },
  });
  // The text is in the first entry of the list. A missing list, an empty one and an empty
  // description all end as undefined, while the code and the rest of the answer are kept.
  return { ...response, data: response.data?.[0]?.description || undefined };
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { gap: 24, padding: 20 },
});
