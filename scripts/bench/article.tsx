/*
 * Mounts the article screen in a browser page and puts functions on `window.measures` that the
 * bench calls from outside. Two small stores hold the shown article's id and the sentences of the
 * plain list, so a measure changes the page by setting a store, without reaching into React.
 * `opening` has to run before the other two, because until then the short article is on the page.
 */
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';

import { QVArticleDetailsVC } from '#/content/articles/QVArticleDetailsVC';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { reverseLanguages } from '#/core/text/languageTables';
import { provideTexts } from '#/core/text/translate';
import { bootstrap } from '#/core/theme/theme';
import { aliasTable, stringTable } from '#/strings';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { Compared, showPlain } from './plain';
import { eachFrame, flick } from './timing';

const SHORT_ARTICLE = 4002;
const LONG_ARTICLE = 4007;
const WORDS = 5000;
/**
 * Must occur in the long article's text, as `opening` waits until it is found.
 */
const LAST_WORDS = 'فاستشارة الطبيب ضرورية';

// A short article goes first, so that what is measured is the long text and not the first run of the app's code.
const shownId = tinyStore(SHORT_ARTICLE);
const paragraphs = tinyStore<string[]>([]);
const page = () => document.querySelector<HTMLElement>('[data-testid=article_page]');

/**
 * The words show that the text is there to its end, the two test ids that the lists are. While
 * there is no page yet the result is undefined, and the waiting goes on.
 */
const isWhole = () =>
  page()?.textContent?.includes(LAST_WORDS) &&
  ['articleName_0', 'question_0'].every((testID) => page()?.querySelector(`[data-testid=${testID}]`));

const measures = {
  /** From the press until the article's last line and the lists below it have been drawn. */
  async opening() {
    shownId.set(LONG_ARTICLE);
    // Waits first and checks afterwards, so that the new id has had frames in which to take
    // effect.
    do await eachFrame(() => {});
    while (!isWhole());
    if ((page()?.textContent?.split(' ').length ?? 0) < WORDS)
      throw new Error('The sample article is too short');
  },
  scrolling: flick,
  // The sentences are read from the article on the page, so both sides show the same text. The
  // call inside reaches the imported `showPlain`, not this method.
  showPlain() {
    paragraphs.set(page()?.textContent?.split('.') ?? []);
    showPlain();
  },
};

const { store } = initReduxStore();

/**
 * The id is also the screen's key, so a new id mounts a fresh screen instead of updating the old
 * one, and opening is measured in full.
 */
function Article() {
  const contentId = useTinyStore(shownId);
  const route = { key: 'article', name: 'QVArticleDetailsVC', params: { contentType: 'article', contentId } };
  return (
    <Compared data={useTinyStore(paragraphs)} Plain={Sentence}>
      <SafeAreaProvider>
        <Provider store={store}>
          <QVArticleDetailsVC key={contentId} route={route} navigation={{} as Navigation} />
        </Provider>
      </SafeAreaProvider>
    </Compared>
  );
}

const Sentence = ({ item }: { item: string }) => <Text style={{ padding: 16 }}>{item}</Text>;

// Store, texts and theme come before the registration, which begins the rendering.
Constants.store = store;
provideTexts({ stringTable, aliasTable });
reverseLanguages();
bootstrap();
registerRootComponent(Article);
Object.assign(window, { measures });
