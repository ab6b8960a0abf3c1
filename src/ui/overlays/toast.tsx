import dayjs from 'dayjs';
import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import Toast, { type ToastConfigParams } from 'react-native-toast-message';
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { timeOfDay } from '#/core/utils/dates';
import { useIsScreenReaderOn } from '#/platform/views/screenReader';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { announce, useAnnouncement } from '#/ui/text/announcements';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { type Lock, lock } from './lock';
import { ringAlarm } from './ringAlarm';

type ToastOptions = {
  /** The second line. */
  body?: string;
  onPress?: () => void;
};

/** Leaves the header and its way back free. */
const BELOW_HEADER = 68;

const SEEN_MS = 4000;
/** For a screen reader to finish the notice, and for a finger to find it. */
const HEARD_MS = 15_000;

/** How long a notice stays that leaves by itself. */
export const useNoticeTime = (): number => (useIsScreenReaderOn() ? HEARD_MS : SEEN_MS);

/** A short notice below the header, which leaves by itself, or with its screen. */
export function showToast(text: string, options: ToastOptions = {}): void {
  if (isClosed(lock.get())) showOnceOpen(text, options);
  else show(text, options);
}

function show(text: string, { body, onPress }: ToastOptions): void {
  announce(wordsOf(text, body));
  Toast.show({
    text1: text,
    text2: body,
    onPress: () => {
      Toast.hide();
      onPress?.();
    },
  });
}

const isClosed = (state: Lock) => state === 'locked' || state === 'left';

/** Whoever holds a locked phone neither reads a message nor hears it. */
function showOnceOpen(text: string, options: ToastOptions): void {
  const stop = lock.subscribe(() => {
    if (lock.get() !== 'open') return;
    stop();
    showToast(text, options);
  });
}

/** `kind` and `id` name what it tells of, for `endAlarms`. */
type Alarm = { kind: string; id?: unknown; text: string; body?: string; onPress: () => void };
type ShownAlarm = Alarm & { hour: string };

/** Nobody takes a medicine by a notice that is older. */
const ALARM_STAYS_MS = 4 * 60 * 60 * 1000;

const alarms = tinyStore<readonly ShownAlarm[]>([]);
atLogout(() => alarms.set([]));

const keepAlarms = (stays: (alarm: ShownAlarm) => boolean) => alarms.set(alarms.get().filter(stays));

/**
 * A notice that is heard, and stays on all screens until it is pressed or closed, or what it tells of is done. Several
 * stand below each other.
 */
export function showAlarm(alarm: Alarm): void {
  const shown = { ...alarm, hour: timeOfDay(dayjs()) };
  keepAlarms(({ text, body }) => wordsOf(text, body) !== wordsOf(alarm.text, alarm.body));
  alarms.set([...alarms.get(), shown]);
  setTimeout(() => keepAlarms((one) => one !== shown), ALARM_STAYS_MS);
  ringAlarm();
}

/** What they tell of was answered or read. Without an `id`, that of every one of its kind was. */
export function endAlarms(kind: string, id?: unknown): void {
  const isOther = (alarm: Alarm) => id && alarm.id && String(alarm.id) !== String(id);
  keepAlarms((alarm) => alarm.kind !== kind || Boolean(isOther(alarm)));
}

/** Draws the toasts. The root view mounts it once, over everything else. */
export function ToastHost() {
  const topOffset = (initialWindowMetrics?.insets.top ?? 0) + BELOW_HEADER;
  return (
    <>
      <AlarmNotices top={topOffset} />
      <Toast
        type="notice"
        config={{ notice: Notice }}
        topOffset={topOffset}
        visibilityTime={useNoticeTime()}
      />
    </>
  );
}

function AlarmNotices({ top }: { top: number }) {
  const all = useTinyStore(alarms);
  if (isClosed(useTinyStore(lock))) return null;
  return (
    <ScrollView style={[styles.alarms, { top }]} contentContainerStyle={[styles.room, styles.alarmList]}>
      {all.map((alarm) => (
        <AlarmNotice
          key={wordsOf(alarm.text, alarm.body)}
          {...alarm}
          close={() => keepAlarms((one) => one !== alarm)}
        />
      ))}
    </ScrollView>
  );
}

function AlarmNotice({ text, body, hour, onPress, close }: ShownAlarm & { close: () => void }) {
  useAnnouncement(wordsOf(text, body));
  return (
    <View testID="alarm_notice" style={styles.notice}>
      <Pressable
        accessibilityLabel={wordsOf(text, body, hour)}
        onPress={() => {
          close();
          onPress();
        }}
        style={({ pressed }) => [styles.opener, pressed && styles.pressed]}
      >
        <QVImage source="ic_bell_new" tintColor={themeValue('$primaryColor')} style={{ size: 22 }} />
        {/* They often begin with a medicine's Latin name. */}
        <Lines text={text && inReadingOrder(text)} body={body && inReadingOrder(body)} />
        <Text style={styles.body}>{hour}</Text>
      </Pressable>
      <IconButton icon="ic_close" label={`${t('close')}: ${text}`} onPress={close} />
    </View>
  );
}

function Lines({ text, body }: { text?: string; body?: string }) {
  return (
    <View style={styles.texts}>
      {text ? <Text style={styles.title}>{text}</Text> : null}
      {body ? (
        <Text numberOfLines={3} style={styles.body}>
          {body}
        </Text>
      ) : null}
    </View>
  );
}

function Notice({ isVisible, text1, text2, onPress }: ToastConfigParams<undefined>) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: each toast has an `onPress` of its own
  useEffect(() => (isVisible ? hideWithScreen() : undefined), [isVisible, onPress]);

  // It would stand above the lock, and in the phone's list of recent apps.
  if (isClosed(useTinyStore(lock))) return null;
  return (
    // A toast that has left stays in its place, unseen.
    <View aria-hidden={!isVisible} style={styles.room}>
      <Pressable
        tabIndex={isVisible ? 0 : -1}
        testID="toast"
        accessibilityRole="alert"
        accessibilityLiveRegion="none"
        accessibilityLabel={wordsOf(text1, text2)}
        onPress={onPress}
        style={({ pressed }) => [styles.notice, pressed && styles.pressed]}
      >
        <View style={styles.mark} />
        <Lines text={text1} body={text2} />
      </Pressable>
    </View>
  );
}

const wordsOf = (...lines: (string | undefined)[]) => lines.filter(Boolean).join('. ');

/** A screen that says something as it closes has gone when the toast is drawn: it stays with the one below. */
function hideWithScreen(): (() => void) | undefined {
  const { navigator } = Constants;
  const screenKey = navigator?.getCurrentRoute()?.key;
  return navigator?.addListener('state', () => {
    if (navigator.getCurrentRoute()?.key !== screenKey) Toast.hide();
  });
}

const styles = createStyles({
  room: { width: '100%', paddingHorizontal: 16 },
  notice: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0 6px 24px rgba(23, 23, 37, 0.16)',
  },
  alarms: { position: 'absolute', width: '100%', maxHeight: '60%' },
  alarmList: { gap: 8 },
  opener: { flex: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { backgroundColor: '$gray8' },
  mark: { width: 4, alignSelf: 'stretch', borderRadius: 2, backgroundColor: '$primaryColor' },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  body: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
