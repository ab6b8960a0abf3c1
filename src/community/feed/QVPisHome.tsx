import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AskToJoinGroup, useIsJoined } from '#/community/group/membership';
import type { AsMember } from '#/community/post/postActions';
import { useLeftConsultation } from '#/consultation/shared/running';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { QVMediaViewer, type ViewedMedium } from '#/ui/attachments/QVMediaViewer';
import { IconButton } from '#/ui/buttons/IconButton';
import { useToday } from '#/ui/hooks/useToday';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { EmptySection } from '#/ui/status/EmptySection';
import { CommunityHeader } from './CommunityHeader';
import { FeedItem, shapeOf } from './FeedItem';
import { FilterChips } from './FilterChips';
import {
  ACTIVITY,
  type ActivityFilter,
  askPage,
  type FeedRow,
  keyOf,
  type ListId,
  PAGE_SIZE,
  POSTS,
  pisTabs,
} from './lists';
import { PostComposer } from './PostComposer';
import { QVSwiper } from './QVSwiper';
import { useGroup } from './useGroup';
import { heldPost, useListEvents } from './useListEvents';

/** Of the window's height. */
const EMPTY_SHARE = 0.4;

/** The group with its posts, and for its members their own activity and what they have saved. */
export function QVPisHome() {
  const loggedUser = useAppSelector((state) => state.loggedUser);
  const isWaiting = useLeftConsultation() !== null;
  const isJoined = useIsJoined();
  const { top } = useSafeAreaInsets();
  const { height } = useWindowDimensions();

  const feed = useRef<QVPaginatedListHandle<FeedRow>>(null);
  const [list, setList] = useState<ListId>(POSTS);
  const [filter, setFilter] = useState<ActivityFilter>(0);
  const [isLoading, setIsLoading] = useState(true);
  const [isRefreshing, setIsRefreshing] = useState(false);
  const [pulls, setPulls] = useState(0);
  const [viewed, setViewed] = useState<ViewedMedium>();
  if (!isJoined && list !== POSTS) setList(POSTS);

  const counts = useGroup(`${isJoined} ${pulls}`);
  useListEvents(feed, list);
  // Among the saved she would not see that it is there.
  useEvent('addItemListener', () => setList(POSTS));
  useFirstShowing(isJoined);

  useChange(`${list} ${filter}`, () => feed.current?.reloadData());
  // Likes and votes are the member's. A guest who signs in keeps her place in the list; nothing stays of one who left.
  useChange(loggedUser?.userId, () => {
    if (loggedUser && list === POSTS && !isLoading) feed.current?.handleFetchData(true);
    else feed.current?.reloadData();
  });
  // The app may have been away since yesterday.
  useChange(useToday(), () => {
    if (list === POSTS && !isLoading) feed.current?.handleFetchData(true);
  });

  const asMember: AsMember = (post, step) => {
    const go = () => step(heldPost(feed.current, post.post_id) ?? post);
    if (isJoined) go();
    else AskToJoinGroup(go);
  };
  const addPost = () => (isJoined ? openComposer() : AskToJoinGroup(openComposer));

  const { empty } = pisTabs[list];
  return (
    <View style={styles.screen}>
      <View style={[styles.statusBar, { height: top }]} />
      {isWaiting && (
        <View style={styles.waiting}>
          <QVWaitingDoctorBanner />
        </View>
      )}
      <QVPaginatedList
        ref={feed}
        fetchData={(loaded) => askPage(list, filter, loaded)}
        requestCapacity={PAGE_SIZE}
        idField={list === ACTIVITY ? 'key' : 'post_id'}
        enablePullToRefresh={list === POSTS}
        isLoading={setIsLoading}
        isRefreshing={(flag) => {
          setIsRefreshing(flag);
          if (flag) setPulls(pulls + 1);
        }}
        keyExtractor={keyOf}
        getItemType={shapeOf}
        renderItem={({ item, index }) => (
          <FeedItem
            item={item}
            index={index}
            loggedUser={loggedUser}
            asMember={asMember}
            setImage={setViewed}
          />
        )}
        hasTallHeader
        ListHeaderComponent={
          <>
            <CommunityHeader isJoined={isJoined} counts={counts} addPost={addPost} />
            {isJoined ? (
              <QVSwiper selected={list} onSelect={setList} isEnabled={!isLoading && !isRefreshing} />
            ) : (
              <View style={styles.divider} />
            )}
            {list === POSTS && <PostComposer member={isJoined ? loggedUser : null} onPress={addPost} />}
            <QVQelvoraMPU zone_name="community_pinned_post" disableGoogleAds showCaption style={styles.ad} />
            {list === ACTIVITY && <FilterChips selected={filter} onSelect={setFilter} />}
          </>
        }
        emptyView={
          <View style={{ minHeight: height * EMPTY_SHARE }}>
            <EmptySection icon={empty.icon} title={t(empty.text)} />
          </View>
        }
        contentContainerStyle={styles.rows}
      />
      <IconButton
        testID="addPostButton"
        icon="ic_posts"
        label={t('PisCreatePost')}
        tintColor="white"
        size={28}
        onPress={addPost}
        style={styles.floating}
      />
      <QVMediaViewer showMedia={viewed} onClose={() => setViewed(undefined)} />
    </View>
  );
}

const openComposer = () => navigate('QVPISCreatePost');

/** Not at first, and before the screen shows the new value with the old rows. */
function useChange(value: unknown, onChange: () => void): void {
  const last = useRef(value);
  const run = useEffectEvent(onChange);
  useLayoutEffect(() => {
    if (last.current !== value) run();
    last.current = value;
  }, [value]);
}

function useFirstShowing(isJoined: boolean): void {
  const track = useEffectEvent(() => {
    trackEvent('Screen Presented', { page: 'Community', 'Is Member': isJoined ? 'Yes' : 'No' });
  });
  useEffect(() => {
    track();
    // The navigator opens nothing before this screen stands.
    const timer = setTimeout(openPostOfNotice);
    return () => clearTimeout(timer);
  }, []);
}

function openPostOfNotice(): void {
  const post_id = Constants.redirect_post_id;
  Constants.redirect_post_id = null;
  if (post_id) navigate('QVPostDetails', { post_id });
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  statusBar: { backgroundColor: '$primaryColor' },
  waiting: { padding: 12 },
  divider: { height: 8, backgroundColor: '$gray7' },
  ad: { width: '100%', height: 210, margin: 0 },
  // The floating button must not cover the last row.
  rows: { paddingBottom: 96 },
  floating: {
    position: 'absolute',
    bottom: 20,
    end: 16,
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: '$primaryColor',
    boxShadow: '0 4px 12px rgba(23, 23, 37, 0.24)',
  },
});
