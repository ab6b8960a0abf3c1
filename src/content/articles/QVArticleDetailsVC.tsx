import { useDeferredValue } from 'react';
import { View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVContentMediumsHeader } from '../shared/QVContentMediumsHeader';
import { type ArticleParams, openedItem } from './articlePage';
import { QVArticleDetailsComponent } from './QVArticleDetailsComponent';

/** One article, news item or video. */
export function QVArticleDetailsVC({ route }: ScreenProps<ArticleParams>) {
  const opened = openedItem(route.params ?? {});
  const { type, id } = opened;
  const title = type === 'news' ? 'news_title' : type === 'article' ? 'articles_title' : 'medicalVideos';
  // The press is answered with the bar alone. The spinner and the request follow at once, in a task of their own.
  const hasPage = useDeferredValue(true, false);
  return (
    <View style={styles.screen}>
      <QVContentMediumsHeader title={t(title)} />
      {/* A message can lead back to the open screen with another item. */}
      {hasPage && <QVArticleDetailsComponent key={`${type} ${id}`} opened={opened} />}
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
