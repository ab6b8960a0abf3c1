/*
 * Lays out the results of a search as one paginated list, with the search box, the query line and
 * the filters as its header. The search object supplies hits and status; this component adds two
 * short loading states of its own, one for the first search and one for a change of type. From
 * these it derives whether to show rows, a skeleton, a failure or an empty result. While either
 * loading state lasts, rows are withheld and no further page is fetched.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { SearchHit } from '#/core/records/search';
import type { TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { QVLoader } from '#/ui/status/QVLoader';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { Spinner } from '#/ui/status/Spinner';
import { Text } from '#/ui/text/Text';
import { HitRow } from './HitRow';
import { hitTarget, isDrawn } from './hits';
import { QVSearchBox } from './QVSearchBox';
import { QVSearchFilter } from './QVSearchFilter';
import type { SearchType } from './searchTypes';
import type { InstantSearch } from './useInstantSearch';

/**
 * The shortest time, in milliseconds, that the skeleton stays after a change of type, however
 * quickly the answer comes.
 */
const TYPE_CHANGE_MS = 1000;

type Props = { keyword: string; search: InstantSearch; onOpen: (target: TargetRoute) => void };

export function QVSearchResultList({ keyword, search, onOpen }: Props) {
  const { type, status, hits, latest } = search;
  const { bottom } = useSafeAreaInsets();
  // Read once on mount, by the same rule as the search box uses for its first text. Later writes
  // to the constant therefore do not change it.
  const [firstText] = useState(Constants.DEFAULT_SEARCH_VALUE || keyword);
  // Set by the search box: true on mount if there is a text, and false again after 1000 + 800 ms.
  // An empty first text leaves it untouched.
  const [isOpening, setIsOpening] = useState(false);
  const [changingTo, setChangingTo] = useState<SearchType>();

  // Choosing another type within the second clears the old timer, so the full time counts from the
  // last choice.
  useEffect(() => {
    if (!changingTo) return;
    const timer = setTimeout(() => setChangingTo(undefined), TYPE_CHANGE_MS);
    return () => clearTimeout(timer);
  }, [changingTo]);

  const changeType = (next: SearchType) => {
    setChangingTo(next);
    search.changeType(next);
  };

  const loading = isOpening || changingTo !== undefined;
  // A failure during the loading time is held back until that time is over, so it does not replace
  // the skeleton early.
  const hasFailed = !loading && status === 'failed';
  const isWaiting = loading || status === 'asking';
  const isAll = type === 'all';
  // `??` lets an applied empty query count: it hides the line, whereas `||` would bring the first
  // text back.
  const shownText = search.query ?? firstText;
  // A page may consist of hits that draw nothing. While further pages remain, the hits are still
  // given to the list, so that reaching the end can fetch more; on the last page the same hits
  // count as no result.
  const hasRows = !loading && (hits.some(isDrawn) || !search.isLastPage);

  // The index in the key keeps rows apart when two pages return the same hit. A failure is shown
  // in one of two places: over existing rows the loader offers the reload, and without rows the
  // empty component does.
  return (
    <View style={styles.screen}>
      <QVPaginatedList<SearchHit>
        staticMode
        data={hasRows ? hits : null}
        keyExtractor={(hit, index) => `${hit._index}_${hit.objectID}_${index}`}
        renderItem={({ item }) => (
          <HitRow hit={item} isAll={isAll} onPress={() => onOpen(hitTarget(item, isAll))} />
        )}
        onEndReached={() => loading || search.fetchNextPage()}
        ListHeaderComponent={
          <>
            <QVSearchBox keyword={keyword} onApply={search.applyQuery} isLoading={setIsOpening} />
            {shownText ? <QueryLine text={shownText} count={loading ? 0 : latest?.nbHits} /> : null}
            <QVSearchFilter search={search} callBack={changeType} />
          </>
        }
        ListEmptyComponent={
          <WithoutRows isWaiting={isWaiting} onRetry={hasFailed ? search.retry : undefined} />
        }
        ListFooterComponent={
          <View style={[styles.footer, { marginBottom: bottom }]}>{hasRows && isWaiting && <Spinner />}</View>
        }
      />
      <View style={{ bottom }}>
        <QVLoader visible={hasFailed && hasRows} reloadMode onReload={search.retry} />
      </View>
    </View>
  );
}

/**
 * An undefined count hides the badge, while 0 is shown, as happens during loading.
 */
function QueryLine({ text, count }: { text: string; count?: number }) {
  return (
    <View style={styles.queryLine}>
      <Text testID="searchedText" numberOfLines={2} style={styles.query}>
        {text}
      </Text>
      {count !== undefined && (
        <View style={styles.badge}>
          <Text testID="numberOfHits" style={styles.count}>
            {count}
          </Text>
        </View>
      )}
    </View>
  );
}

/** `onRetry` comes with a search that has failed. */
function WithoutRows({ isWaiting, onRetry }: { isWaiting: boolean; onRetry?: () => void }) {
  // Waiting is tested first, so a retry swaps the failure for the skeleton as soon as the search
  // is asking again.
  if (isWaiting) {
    return (
      <View style={styles.skeleton}>
        <QVPlaceholder />
      </View>
    );
  }
  return (
    <View style={styles.nothing}>
      {onRetry ? (
        <LoadFailed onRetry={onRetry} />
      ) : (
        <QVNoResult source="ic_no_result" title={t('emptySearch')} />
      )}
    </View>
  );
}

/**
 * The footer keeps its height of 72 with or without the spinner, so the rows do not jump when a
 * page starts to load.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$componentBackground' },
  queryLine: { flexDirection: 'row', alignItems: 'center', gap: 10, marginTop: 16, paddingHorizontal: 16 },
  query: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  badge: { minWidth: 32, paddingHorizontal: 10, borderRadius: 12, backgroundColor: 'white' },
  count: {
    color: '$gray2',
    fontFamily: '$fontBoldNew',
    fontSize: '$11n',
    lineHeight: 24,
    textAlign: 'center',
  },
  skeleton: { margin: 16, marginTop: 10, paddingHorizontal: 16, borderRadius: 16, backgroundColor: 'white' },
  nothing: { marginTop: 24 },
  footer: { height: 72, justifyContent: 'center' },
});
