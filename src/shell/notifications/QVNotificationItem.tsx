import { useState } from 'react';
import { Image, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getNotification } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { StoredNotification } from '#/core/records/notifications';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { timeAgo } from '#/core/time/timeAgo';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { Text } from '#/ui/text/Text';
import { countNotifications } from './countNotifications';
import { handleNotification } from './handleNotification';
import { targetOf } from './storedNotification';

type Props = {
  item: StoredNotification;
  /** 1 in the list of tips, whose rows also show their body. */
  clevertapFilter?: 0 | 1;
};

/** One row of the notification centre. */
export function QVNotificationItem({ item, clevertapFilter }: Props) {
  const [seen, setSeen] = useState(item.status !== 1);
  const { message, data, date_added, isSubscribeCTA } = item;
  const age = useAsOfNow(() => (date_added ? timeAgo(date_added) : undefined));
  if (!message) return null;

  const { cta_label: action, header_image: picture } = data?.kvs ?? {};
  const title = ((action || picture) && data?.title) || message;
  const body = clevertapFilter === 1 ? data?.body : undefined;

  const open = () => {
    if (isSubscribeCTA) trackEvent('Static Notification Clicked');
    if (!seen) {
      setSeen(true);
      if (!isSubscribeCTA) markOpened(item._id);
    }
    openTarget(item);
  };

  return (
    <Pressable
      accessibilityLabel={[title, body, action ? t(action) : age].filter(Boolean).join('. ')}
      accessibilityHint={seen ? undefined : t('new')}
      onPress={open}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {picture ? (
        <Image source={{ uri: serviceUrl(picture) }} resizeMode="contain" style={styles.picture} />
      ) : null}
      <View style={styles.line}>
        <Text style={[styles.title, seen && styles.seenTitle]}>{title.trim()}</Text>
        {!seen && <View testID="notification_unseen" style={styles.dot} />}
      </View>
      {body ? <Text style={styles.body}>{body}</Text> : null}
      {action ? (
        <View style={styles.action}>
          <Text style={styles.actionLabel}>{t(action)}</Text>
        </View>
      ) : age ? (
        <Text style={styles.age}>{age}</Text>
      ) : null}
    </Pressable>
  );
}

async function markOpened(id: string): Promise<void> {
  await getNotification(null, id);
  countNotifications();
}

function openTarget(item: StoredNotification): void {
  // The main edition has no community to open.
  if (item.content_type === 'pis' && !isPregnancyApp()) return;
  const { id, kind } = targetOf(item);
  if (!kind) return;
  if (kind === 'location') {
    navigate('QVDaleelDetails', { contentId: id });
    return;
  }
  handleNotification({
    redirect_id: id,
    contentId: id,
    notificationType: kind,
    contentType: kind,
    notificationID: item._id,
    tab: pregnancyValue('QVPregnancyLifeTab', 'QVCallDoctorTab'),
    phr_id: item.phr_id ?? item.data?.phr_id ?? null,
    skipTimeouts: true,
  });
}

const styles = createStyles({
  row: { gap: 8, paddingHorizontal: 20, paddingVertical: 16, borderBottomWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  picture: { alignSelf: 'stretch', height: 150, borderRadius: 12 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  seenTitle: { color: '$gray3', fontFamily: '$fontRegularNew' },
  dot: { width: 10, height: 10, marginTop: 8, borderRadius: 5, backgroundColor: '$red4' },
  body: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  age: { color: '$gray3', fontSize: '$12n' },
  action: {
    alignSelf: 'flex-start',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$primaryColor',
  },
  actionLabel: { fontFamily: '$fontBoldNew', fontSize: '$13n' },
});
