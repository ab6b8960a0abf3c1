import dayjs, { type Dayjs } from 'dayjs';
import { useEffect, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, View } from 'react-native';

import { events } from '#/core/events';
import { atLogout } from '#/core/session/atLogout';
import { asWritten } from '#/core/text/asWritten';
import { counted } from '#/core/text/counted';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { recentTime } from '#/core/utils/dates';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { noteMove } from '#/ui/buttons/underFinger';
import { useKeyboard } from '#/ui/fields/keyboard';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { useIsInFront } from '#/ui/hooks/useIsInFront';
import { usePinned } from '#/ui/hooks/usePinned';
import { useNow } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { useAnnouncement } from '#/ui/text/announcements';
import { beforeHour, inReadingOrder } from '#/ui/text/leftToRight';
import { isClosed, lock } from './lock';
import { NoticeLines, noticeStyles, wordsOf } from './NoticeLines';
import { ringAlarm } from './ringAlarm';

/** The `hour` is that of what it tells. Without one, it is when it was sent. */
type Words = { text: string; body?: string; hour?: string };

/** `kind` and `id` name what it tells of, for `endAlarms`. What it says may change while it stands there. */
type Alarm = {
  kind: string;
  id?: unknown;
  /** A line that was away brings it late: "tomorrow at nine" is today by then. */
  sentAt?: number;
  say: (now: Dayjs) => Words;
  onPress: () => void;
  /** Once somebody has pressed or closed it. */
  onClose?: () => void;
  /** Whether a press may lead nowhere: then it stands there until `endAlarms`. */
  staysPressed?: () => boolean;
  /** Of what has passed, which is silent: whoever opens the app looks at it. This is what several of them say in one notice. */
  ofSeveral?: string;
  /** For whoever has just pressed something, and looks at it. */
  isSilent?: boolean;
};

type ShownAlarm = Alarm & { ring: number; shownAt: Dayjs };

let rings = 0;

/** Nobody takes a medicine by a notice that is older. */
const ALARM_STAYS_MS = 4 * 60 * 60 * 1000;

const alarms = tinyStore<readonly ShownAlarm[]>([]);
const endAll = () => alarms.set([]);
atLogout(endAll);
// Some came after a session had run out.
events.on('anotherSignsIn', endAll);

const keepAlarms = (stays: (alarm: ShownAlarm) => boolean) => alarms.set(alarms.get().filter(stays));

/**
 * A notice that is heard, and stays on all screens until it is pressed or closed, or what it tells of is done. Several
 * stand below each other.
 */
export function showAlarm(alarm: Alarm): void {
  rings += 1;
  const shown = { ...alarm, ring: rings, shownAt: dayjs() };
  const firstWords = ({ say, shownAt }: ShownAlarm) => wordsOf(say(shownAt).text, say(shownAt).body);
  // The next one of the same that begins with the same words takes its place.
  keepAlarms((other) => String(other.id) !== String(alarm.id) || firstWords(other) !== firstWords(shown));
  alarms.set([...alarms.get(), shown]);
  // Headers make room for it.
  if (silent.get() === 0) noteMove();
  // The unanswered doses of one start stand in one notice, and would be read out anew when one of them ends.
  const isOfSameStart = (one: ShownAlarm) =>
    Boolean(alarm.ofSeveral && one.ofSeveral) && one.shownAt.diff(shown.shownAt, 'minute') === 0;
  setTimeout(() => keepAlarms((one) => one !== shown && !isOfSameStart(one)), ALARM_STAYS_MS);
  if (alarm.ofSeveral || alarm.isSilent) return;
  // Over the doctor's words it would sound like another call.
  if (silent.get() > 0) ringsLater = true;
  else ringAlarm();
}

const silent = tinyStore(0);
let ringsLater = false;

/**
 * For the screen of a call, where they would lie over the button that answers the doctor, and for a short one without a header,
 * where they would hide what is asked. They come when it has closed.
 */
export function useNoAlarms(): void {
  useEffect(() => {
    silent.set(silent.get() + 1);
    return () => {
      silent.set(silent.get() - 1);
      if (silent.get() > 0 || !ringsLater) return;
      ringsLater = false;
      if (alarms.get().length > 0) ringAlarm();
    };
  }, []);
}

type Subject = Pick<Alarm, 'kind' | 'id'>;

/** Without an `id`, either stands for all of its kind: a message may name none. */
const isOf = (alarm: Subject, { kind, id }: Subject): boolean =>
  alarm.kind === kind && (!id || !alarm.id || String(alarm.id) === String(id));

/** What they tell of was answered or read. */
export const endAlarms = (kind: string, id?: unknown): void =>
  keepAlarms((alarm) => !isOf(alarm, { kind, id }));

const hidden = tinyStore<readonly Subject[]>([]);

/** For a page that says the same. They are there again once the returned function was called. */
export function hideAlarms(kind: string, ids: readonly string[]): () => void {
  const own: Subject[] = ids.map((id) => ({ kind, id }));
  hidden.set([...hidden.get(), ...own]);
  return () => hidden.set(hidden.get().filter((one) => !own.includes(one)));
}

function useShownAlarms(): readonly ShownAlarm[] {
  const all = useTinyStore(alarms);
  const read = useTinyStore(hidden);
  const isSilent = useTinyStore(silent) > 0;
  if (isClosed(useTinyStore(lock)) || isSilent) return [];
  return all.filter((alarm) => !read.some((one) => isOf(alarm, one)));
}

const height = tinyStore(0);
/** They begin a little lower than a header ends. */
const ROOM = 16;

/** How much they cover below a header, which makes room for them: a question would be answered by what hides it. */
export function useAlarmsHeight(): number {
  const covered = useTinyStore(height);
  return useShownAlarms().length > 0 ? covered + ROOM : 0;
}

/** A header of one line, which grows with its texts. */
export const HEADER = 56;
/** By how much the headers in front are higher. */
const higher = tinyStore<readonly { by: number }[]>([]);

/** For the `onLayout` of what a header holds: the notices begin below it. */
export function useLowerAlarms(): (event: LayoutChangeEvent) => void {
  const isInFront = useIsInFront();
  const [by, setBy] = useState(0);
  useEffect(() => {
    if (!isInFront || by === 0) return;
    const own = { by };
    higher.set([...higher.get(), own]);
    return () => higher.set(higher.get().filter((one) => one !== own));
  }, [isInFront, by]);
  return ({ nativeEvent }) => setBy(Math.max(0, nativeEvent.layout.height - HEADER));
}

/** The unanswered doses of a family would hide what was opened. */
function inOneNotice(past: ShownAlarm[]): ShownAlarm[] {
  const [first, ...more] = past;
  if (!first || more.length === 0) return past;
  const say = (now: Dayjs) => {
    const said = past.map((one) => one.say(now));
    // Else "Concor 5 8:00" would be one line with the next medicine.
    const doses = asWritten(said.map(({ text, hour }) => doseText(beforeHour(text), hour)).join('\n'));
    // In large letters there is room for the question alone.
    return { text: first.ofSeveral ?? '', body: doses, hour: '' };
  };
  // It opens the first one's page. Who has two people's doses to answer finds the other's there afterwards.
  return [{ ...first, say, staysPressed: () => true }];
}

/** Draws them over everything else, for the host of the toasts. */
export function AlarmNotices({ top }: { top: number }) {
  const isPinned = usePinned();
  const all = useShownAlarms();
  const lower = Math.max(0, ...useTinyStore(higher).map(({ by }) => by));
  if (all.length === 0) return null;
  const past = all.filter(({ ofSeveral }) => ofSeveral);
  const others = all.filter((one) => !past.includes(one));
  const chats = others.filter(({ kind }) => kind === 'chat');
  // What is due now comes before what is only asked about, and before an older one.
  const isDose = ({ kind }: ShownAlarm) => kind === 'drugReminder';
  const due = others.filter(isDose).sort((one, other) => other.shownAt.diff(one.shownAt, 'minute'));
  const inOrder = [
    // A doctor may write of the very medicine that is due, and what comes below the edge is unseen. Older messages wait.
    ...chats.slice(-1),
    ...due,
    ...inOneNotice(past),
    ...chats.slice(0, -1),
    ...others.filter((one) => !chats.includes(one) && !isDose(one)),
  ];
  const close = (alarm: ShownAlarm) => {
    keepAlarms((one) => one !== alarm && !(alarm.ofSeveral && past.includes(one)));
    alarm.onClose?.();
  };
  return (
    <ScrollView
      testID="alarm_notices"
      onLayout={({ nativeEvent }) => height.set(nativeEvent.layout.height)}
      style={[styles.alarms, !isPinned && styles.low, { top: top + lower }]}
      contentContainerStyle={[noticeStyles.room, styles.list]}
    >
      {inOrder.map((alarm) => (
        <AlarmNotice
          key={alarm.ring}
          {...alarm}
          dosesFromHere={alarm === due[0] ? due.length : 1}
          close={() => close(alarm)}
        />
      ))}
    </ScrollView>
  );
}

function AlarmNotice(props: ShownAlarm & { dosesFromHere: number; close: () => void }) {
  const { kind, say, shownAt, sentAt, onPress, staysPressed, dosesFromHere, close } = props;
  const now = useNow();
  const { text, body, hour = recentTime(dayjs(sentAt || shownAt), now) } = say(now);
  useAnnouncement(wordsOf(text, body));
  // In large letters nothing else tells the eye that there are more below.
  const title = doseText(dosesFromHere > 1 && counted('medicinesCounted', dosesFromHere), text);
  // Beside a keyboard they would leave no room for what is asked or typed. Only a doctor's words can't wait for its end.
  const [isTyping] = useKeyboard();
  const isAside = isTyping && kind !== 'chat';
  return (
    <View testID="alarm_notice" style={[noticeStyles.notice, styles.tall, isAside && styles.aside]}>
      <Pressable
        accessibilityLabel={wordsOf(text, body, hour)}
        onPress={() => {
          if (!staysPressed?.()) close();
          onPress();
        }}
        style={({ pressed }) => [styles.opener, pressed && noticeStyles.pressed]}
      >
        <QVImage source="ic_bell_new" tintColor={themeValue('$primaryColor')} style={{ size: 22 }} />
        {/* They often begin with a medicine's Latin name. */}
        <NoticeLines
          text={inReadingOrder(title)}
          body={[body && inReadingOrder(body), hour].filter(Boolean).join('\n')}
        />
      </Pressable>
      <IconButton icon="ic_close" label={`${t('close')}: ${text}`} onPress={close} />
    </View>
  );
}

const styles = createStyles({
  alarms: { position: 'absolute', width: '100%', maxHeight: '40%' },
  // In the largest letters a page needs the room: what is further down is scrolled up.
  low: { maxHeight: '25%' },
  list: { gap: 8 },
  // The way to close it is in sight, however many lines it has.
  tall: { alignItems: 'flex-start' },
  aside: { display: 'none' },
  opener: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
});
