import { registerRootComponent } from 'expo';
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
import { tinyStore, useTinyStore } from '#/ui/tinyStore';
import { longestBlock, longestFrame, middle, STEP } from './timing';

const SHORT_ARTICLE = 4002;
const LONG_ARTICLE = 4007;
const WORDS = 5000;
const LAST_WORDS = 'فاستشر طبيبًا';

const shownId = tinyStore(0);
const page = () => document.querySelector('[data-testid=article_page]');

const isWhole = () =>
  page()?.textContent?.includes(LAST_WORDS) &&
  ['articleName_0', 'question_0'].every((testID) => page()?.querySelector(`[data-testid=${testID}]`));

/** The longest block from the press until the article's last line and the lists below it have been drawn. */
async function open(id: number): Promise<number> {
  shownId.set(id);
  let longest = 0;
  do longest = Math.max(longest, await longestBlock());
  while (!isWhole());
  // The lists' last rows and their pictures come after their first.
  return Math.max(longest, await longestBlock());
}

/** A short article goes first, so that what is measured is the long text and not the first run of the app's code. */
async function opening() {
  await open(SHORT_ARTICLE);
  const bare = await middle(longestBlock);
  const measured = await open(LONG_ARTICLE);
  if ((page()?.textContent?.split(' ').length ?? 0) < WORDS)
    throw new Error('The sample article is too short');
  return { measured, bare };
}

async function scrolling() {
  await open(LONG_ARTICLE);
  const bare = await longestFrame(() => {});
  const article = page() as Element;
  const measured = await middle(() =>
    longestFrame(() => {
      article.scrollTop += STEP;
    }),
  );
  return { measured, bare };
}

const { store } = initReduxStore();

function Article() {
  const contentId = useTinyStore(shownId);
  const route = { key: 'article', name: 'QVArticleDetailsVC', params: { contentType: 'article', contentId } };
  return (
    <SafeAreaProvider>
      <Provider store={store}>
        {contentId > 0 && <QVArticleDetailsVC key={contentId} route={route} navigation={{} as Navigation} />}
      </Provider>
    </SafeAreaProvider>
  );
}

Constants.store = store;
provideTexts({ stringTable, aliasTable });
reverseLanguages();
bootstrap();
registerRootComponent(Article);
Object.assign(window, { measures: { opening, scrolling } });
