import { type ComponentType, useState } from 'react';
import { Keyboard, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import type { ContentItem, ContentKind } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVSearchBar3 } from '#/ui/search/QVSearchBar3';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { useTypingPause } from '../shared/useTypingPause';
import { type CardProps, QVArticleCardNew, QVNewsCardNew, QVVideoCardNew } from './cards';
import {
  type ContentRow,
  fetchContent,
  rowOf,
  SHORTEST_SEARCH,
  type TopicId,
  topicFilter,
} from './contentRows';

const SEARCH_AFTER_MS = 1000;

type List = { Card: ComponentType<CardProps>; idField: keyof ContentRow; hint: TextKey; source: string };

const LISTS: Record<ContentKind, List> = {
  article: {
    Card: QVArticleCardNew,
    idField: 'article_id',
    hint: 'searchInArticlesPlaceholder',
    source: 'articles',
  },
  news: { Card: QVNewsCardNew, idField: 'news_article_id', hint: 'searchInNewsPlaceholder', source: 'news' },
  video: { Card: QVVideoCardNew, idField: 'video_id', hint: 'search_videos', source: 'videos' },
};

type Props = { subCategories?: TopicId | TopicId[]; keyword?: string; fromNotification?: boolean };

export const QVNewHomeArticles = (props: Props) => <ContentList {...props} kind="article" />;
export const QVNewHomeNews = (props: Props) => <ContentList {...props} kind="news" keyword="" />;
export const QVNewHomeVideos = (props: Props) => <ContentList {...props} kind="video" keyword="" />;

function ContentList({ kind, subCategories, keyword = '', fromNotification }: Props & { kind: ContentKind }) {
  const { Card, idField, hint, source } = LISTS[kind];
  const [typed, setTyped] = useState(keyword);
  // Every page of one round is asked for with the same text, whatever is being typed meanwhile.
  const [{ text, round }, setAsked] = useState({ text: keyword, round: 0 });
  const reload = () => setAsked({ text: typed, round: round + 1 });

  useEvent('changeInterests', reload);
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const [lastMember, setLastMember] = useState(memberId);
  if (memberId !== lastMember) {
    setLastMember(memberId);
    if (!fromNotification) reload();
  }

  // Searches what is in the field by then, which may have become shorter.
  const pause = useTypingPause(() => {
    reload();
    trackEvent('Searched', { Platform: device.os, Keyword: typed, Source: source });
  }, SEARCH_AFTER_MS);

  const onChangeText = (next: string) => {
    setTyped(next);
    if (next.length === 0 || next.length >= SHORTEST_SEARCH) pause.start(next);
    else if (kind !== 'video') pause.cancel();
  };

  return (
    <View style={styles.page}>
      <QVSearchBar3
        testID="content_search"
        placeholder={`${t(hint)} ...`}
        defaultValue={keyword}
        onChangeText={onChangeText}
        extraProps={{ onSubmitEditing: Keyboard.dismiss }}
        styleButton={styles.search}
      />
      <QVPaginatedList<ContentRow, ApiResponse<ContentItem[]>>
        key={round}
        idField={idField}
        fetchData={(held) => fetchContent(kind, text, topicFilter(subCategories), held)}
        fetchDataHandler={({ data }) => data?.map((item) => rowOf(kind, text, item))}
        renderItem={({ item, index }) => <Card item={item} index={index} />}
        emptyView={<QVNoResult title={t('noResultTitle')} />}
      />
    </View>
  );
}

const styles = createStyles({
  page: { flex: 1 },
  search: { paddingHorizontal: 16, paddingVertical: 12 },
});
