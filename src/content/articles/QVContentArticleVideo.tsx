import { useLayoutEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ArabicOnlyNotice } from '#/questions/shared/QVArabicOnlyBanner';
import { Tabs } from '#/ui/choices/Tabs';
import type { TopicId } from './contentRows';
import { QVNewHomeArticles, QVNewHomeNews, QVNewHomeVideos } from './lists';

const TABS = [
  { title: 'articles_title', List: QVNewHomeArticles },
  { title: 'news_title', List: QVNewHomeNews },
  { title: 'medicalVideos', List: QVNewHomeVideos },
] as const;

type Params = {
  /** 0 articles, 1 news, 2 videos. */
  tabIndex?: number;
  /** The topics that all three lists are limited to. */
  subCategories?: TopicId[];
  subCategoryId?: TopicId | TopicId[];
  subCategoryName?: string;
  /** What the articles are searched for at first. */
  keyword?: string;
  /** The lists stay as they are when the member changes. */
  fromNotification?: boolean;
};

/** Articles, news and videos, a list each. */
export function QVContentArticleVideo({ navigation, route }: ScreenProps<Params | undefined>) {
  useLayoutEffect(() => navigation.setOptions({ title: t('news_articles_videos') }), [navigation]);
  // A message can lead back to the open screen with another tab or topic.
  return <TabbedLists key={JSON.stringify(route.params)} {...route.params} />;
}

function TabbedLists({ tabIndex = 0, subCategories, subCategoryId, keyword, fromNotification }: Params) {
  const [activeTab, setActiveTab] = useState(tabIndex in TABS ? Number(tabIndex) : 0);
  const { List } = TABS[activeTab] ?? TABS[0];
  return (
    <View style={styles.screen}>
      <Tabs
        hasShortBar
        labelColor={themeValue('$pressedButton')}
        tabs={TABS.map(({ title }, id) => ({ id, label: t(title), testID: `tab_${title}` }))}
        selected={activeTab}
        onSelect={(id) => {
          setActiveTab(id);
          Keyboard.dismiss();
        }}
      />
      <List
        subCategories={subCategories ?? subCategoryId}
        keyword={keyword}
        fromNotification={fromNotification}
      />
      <ArabicOnlyNotice />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
});
