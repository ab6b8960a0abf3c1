/*
 * Draws the home header for a member who is logged in: the avatar that leads to the menu tab, the
 * greeting, and below it either the plan or a chip that leads to the subscription overview. In a
 * right-to-left layout the notification button stands at the end, for subscribers with the last
 * mood beside it. That mood is read from storage once and from then on follows the
 * updateHeaderMood event, which the mood sheet emits after saving.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useEvent } from '#/core/events';
import { navigate, selectTab } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import type { MoodEntry } from '#/core/records/mood';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { getImageSrc, storedMood } from '#/home/mood/moods';
import { showMoodSelection } from '#/home/mood/QVMoodSelectionPopUp';
import { QVNotificationCenterBtn } from '#/home/shared/QVNotificationCenterBtn';
import { isRTL } from '#/platform/language';
import { consultationCount } from '#/subscriptions/shared/plans/consultationCount';
import { isSubscribed } from '#/subscriptions/shared/plans/planRules';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Avatar } from '#/ui/people/Avatar';
import { Text } from '#/ui/text/Text';

/**
 * There are three cases below the greeting: a subscriber sees the plan, others see the chip, and
 * while a record without a plan is still loading the place stays empty, so that nobody is told too
 * early that they have none. Without a first name the comma goes as well.
 */
export function MemberHeader({ member }: { member: Member }) {
  const subscribed = isSubscribed(member);
  return (
    <View style={styles.row}>
      <Pressable
        testID="home_avatar"
        accessibilityLabel={t('yourProfile')}
        onPress={() => selectTab('QVMenuTab')}
      >
        <Avatar url={member.imageLink} size={46} />
        {subscribed && (
          <QVImage source="ic_active_badge" tintColor={themeValue('$yellow2')} style={styles.badge} />
        )}
      </Pressable>
      <View style={styles.words}>
        <Text testID="home_greeting" accessibilityRole="header" numberOfLines={1} style={styles.greeting}>
          {t('welcoming_msg')}
          {member.first_name ? (isRTL() ? '، ' : ', ') : null}
          <Text style={styles.bold}>{member.first_name}</Text>
        </Text>
        {subscribed && <Plan member={member} />}
        {!subscribed && !member.loading && <NoPlan />}
      </View>
      {isRTL() && (
        <View style={styles.actions}>
          {subscribed && <MoodButton />}
          <QVNotificationCenterBtn />
        </View>
      )}
    </View>
  );
}

/**
 * Name and count are left out independently: a plan without a name in the present language still
 * shows its count, and an empty count still leaves the name.
 */
function Plan({ member: { subscription } }: { member: Member }) {
  const plan = subscription?.subscriptionPlan;
  const name = isRTL() ? plan?.arabic_name : plan?.english_name;
  // No space is set between count and total, so whatever parts them has to come with total.
  const { count, total } = consultationCount(subscription);
  // Goes before the count in a left-to-right layout and after it otherwise, with its space on the
  // side of the count.
  const label = t('consultationCountLbl');
  return (
    <View style={styles.plan}>
      {name ? (
        <View style={[styles.chip, styles.filledChip]}>
          <Text testID="home_plan" numberOfLines={2} style={styles.planName}>
            {name}
          </Text>
        </View>
      ) : null}
      {count !== '' && (
        <Text testID="home_count" style={styles.small}>
          {!isRTL() && `${label} `}
          <Text style={styles.bold}>{count}</Text>
          {total}
          {isRTL() && ` ${label}`}
        </Text>
      )}
    </View>
  );
}

function NoPlan() {
  const label = t('notSubscribed');
  return (
    <Pressable
      accessibilityLabel={label}
      onPress={() => navigate('QVSubscriptionOverview')}
      style={({ pressed }) => [styles.aroundChip, pressed && look.pressed]}
    >
      <View style={styles.chip}>
        <Text style={[styles.small, styles.bold]}>{label}</Text>
      </View>
    </Pressable>
  );
}

/** The mood that was recorded last, however long ago. */
function MoodButton() {
  const [mood, setMood] = useState<MoodEntry['moodItem']>();
  // Storage may answer after the event. If Sad is saved while an older Happy is still being read,
  // newer is already Sad and stays. The void drops the promise, as an effect may return nothing
  // but a cleanup function.
  useEffect(() => void storedMood().then((entry) => setMood((newer) => newer ?? entry?.moodItem)), []);
  // Replaces the mood whatever was there before. Without it the button would keep the old one
  // until it is mounted again, since storage is read once per mount.
  useEvent('updateHeaderMood', (moodObj) => setMood(moodObj.moodItem));

  // Before the read has ended, and for a member who has never recorded a mood, there is no button.
  if (!mood) return null;
  // The label key is taken from the entry as it stands, while the picture goes through
  // getImageSrc, which gives undefined for a name outside the list.
  return (
    <Pressable
      testID="header_mood"
      accessibilityLabel={`${t('moodSelectTitle')}: ${t(String(mood.labelKey))}`}
      onPress={() => showMoodSelection('Header Emoji')}
      style={({ pressed }) => [styles.mood, pressed && look.pressed]}
    >
      <QVImage source={getImageSrc(mood.imgKey)} style={{ width: 32, height: 32 }} />
    </Pressable>
  );
}

const styles = createStyles({
  row: { minHeight: 58, flexDirection: 'row', alignItems: 'center', gap: 10 },
  badge: { position: 'absolute', bottom: -2, end: -3, width: 18, height: 18 },
  words: { flex: 1, alignItems: 'flex-start', gap: 4 },
  greeting: { maxWidth: '100%', color: 'white', fontSize: '$18n', lineHeight: 30 },
  bold: { fontFamily: '$fontBoldNew' },
  plan: {
    maxWidth: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    rowGap: 4,
  },
  // Room for a thumb, which takes none from the band.
  aroundChip: { marginVertical: -10, paddingVertical: 10 },
  chip: { paddingHorizontal: 10, paddingVertical: 2, borderWidth: 1, borderColor: 'white', borderRadius: 12 },
  filledChip: { flexShrink: 1, backgroundColor: 'white' },
  planName: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 18 },
  small: { color: 'white', fontSize: '$11n', lineHeight: 18 },
  // The bell's disc is smaller than its button, and ends where the page's content does.
  actions: { flexDirection: 'row', marginEnd: -6 },
  mood: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
