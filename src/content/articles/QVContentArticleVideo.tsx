import { useLayoutEffect, useState } from 'react';
import { Keyboard, Pressable, View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ArabicOnlyNotice } from '#/questions/shared/QVArabicOnlyBanner';
import { Text } from '#/ui/Text';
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
  return <Tabs key={JSON.stringify(route.params)} {...route.params} />;
}

function Tabs({ tabIndex = 0, subCategories, subCategoryId, keyword, fromNotification }: Params) {
  const [activeTab, setActiveTab] = useState(TABS[tabIndex] ?? TABS[0]);
  const { List } = activeTab;
  return (
    <View style={styles.screen}>
      <View accessibilityRole="tablist" style={styles.tabs}>
        {TABS.map((tab) => (
          <Pressable
            key={tab.title}
            testID={`tab_${tab.title}`}
            accessibilityRole="tab"
            aria-selected={tab === activeTab}
            onPress={() => {
              setActiveTab(tab);
              Keyboard.dismiss();
            }}
            style={styles.tab}
          >
            <Text style={[styles.title, tab === activeTab && styles.activeTitle]}>{t(tab.title)}</Text>
            {tab === activeTab && <View style={styles.bar} />}
          </Pressable>
        ))}
      </View>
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
  tabs: { flexDirection: 'row', borderBottomWidth: 1, borderColor: '$gray6' },
  tab: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  title: { color: '$gray3', fontSize: '$13n', textAlign: 'center' },
  activeTitle: { color: '$pressedButton', fontFamily: '$fontBoldNew' },
  bar: {
    position: 'absolute',
    bottom: 0,
    width: 40,
    height: 3,
    borderRadius: 2,
    backgroundColor: '$primaryColor',
  },
});
