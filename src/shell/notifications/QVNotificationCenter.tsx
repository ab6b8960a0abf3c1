import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getNotification } from '#/core/endpoints';
import type { StoredNotification } from '#/core/records/notifications';
import type { Navigation } from '#/core/routes';
import { updateNotificationCenterCount } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { setBadge } from '#/platform/badge';
import { isRTL } from '#/platform/language';
import { Tabs } from '#/ui/choices/Tabs';
import { TitleBar } from '#/ui/frame/TitleBar';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList, type QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { QVNotificationItem } from './QVNotificationItem';

const PAGE_SIZE = 20;
const TIP = 'clevertap_notification';

/** 0 holds what concerns the user's own consultations and questions, 1 the general tips. */
type Filter = 0 | 1;

/** The notifications that the service has kept for the user. */
export function QVNotificationCenter({ navigation }: { navigation: Navigation }) {
  const dispatch = useAppDispatch();
  const isSubscribed = useAppSelector((state) => Boolean(state.loggedUser?.subscription));
  const list = useRef<QVPaginatedListHandle<StoredNotification>>(null);
  const [filter, setFilter] = useState<Filter>(0);
  const [total, setTotal] = useState(0);

  const unseen = useAppSelector((state) => state.general.notificationCenterCount ?? 0);
  const isInView = useIsFocused();
  const isOpening = useRef(true);

  const markAllSeen = useEffectEvent(async () => {
    await getNotification(null, 'seen', 'POST');
    dispatch(updateNotificationCenterCount(0));
    setBadge(0);
  });
  useEffect(() => {
    trackEvent('notification Center Viewed');
    markAllSeen();
  }, []);
  // One may come while the list is in view, and as a tab the screen stays when it is left.
  useEffect(() => {
    if (isInView && unseen > 0 && !isOpening.current) markAllSeen();
    isOpening.current = false;
  }, [isInView, unseen]);

  const choose = (next: Filter) => {
    if (next === filter) return;
    setFilter(next);
    list.current?.reloadData(next);
  };

  const fetchPage = async (offset: number, chosen?: unknown) => {
    // A reload asks before the new filter has been drawn.
    const asked = (chosen ?? filter) as Filter;
    const response = await getNotification({
      sort: '-_id',
      page: pageAt(offset, PAGE_SIZE),
      ...(isRTL() && { filter: { type: { [asked === 1 ? 'eq' : 'neq']: TIP } } }),
    });
    const count = Number.parseInt(response.responseHeaders?.['x-pagination-total-count'] ?? '', 10);
    if (asked === 0 && !Number.isNaN(count)) setTotal(count);
    return response;
  };

  const offer = filter === 0 && !isSubscribed ? <QVNotificationItem item={subscribeOffer()} /> : null;

  return (
    <View style={styles.screen}>
      {navigation.getState().type !== 'stack' && <TitleBar title={t('notificationsTab')} />}
      {isRTL() && (
        <Tabs
          tabs={[
            { id: 0, label: t('notification_filter_consultation'), count: total + (isSubscribed ? 0 : 1) },
            { id: 1, label: t('notification_filter_tips') },
          ]}
          selected={filter}
          onSelect={choose}
        />
      )}
      <QVPaginatedList<StoredNotification>
        ref={list}
        idField="_id"
        enablePullToRefresh
        requestCapacity={PAGE_SIZE}
        fetchData={fetchPage}
        keyExtractor={({ _id }) => _id}
        renderItem={({ item }) => <QVNotificationItem item={item} clevertapFilter={filter} />}
        ListHeaderComponent={offer}
        emptyView={offer ? null : <QVNoResult source="ic_newNotification" title={t('emptyNotification')} />}
        contentContainerStyle={styles.content}
      />
    </View>
  );
}

function subscribeOffer(): StoredNotification {
  return {
    _id: '112312',
    status: 1,
    message: t('notification_center_fake_subscribe_item_title'),
    content: { content_type: 'openSubscribe' },
    isSubscribeCTA: true,
  };
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { paddingBottom: 24 },
});
