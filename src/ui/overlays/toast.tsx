import { useEffect } from 'react';
import { View } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import Toast, { type ToastConfigParams } from 'react-native-toast-message';
import { Constants } from '#/core/settings/constants';
import { createStyles } from '#/core/theme/styles';
import { useIsScreenReaderOn } from '#/platform/views/screenReader';
import { Pressable } from '#/ui/buttons/Pressable';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { type Lock, lock } from './lock';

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

/** Draws the toasts. The root view mounts it once, over everything else. */
export function ToastHost() {
  const topOffset = (initialWindowMetrics?.insets.top ?? 0) + BELOW_HEADER;
  return (
    <Toast type="notice" config={{ notice: Notice }} topOffset={topOffset} visibilityTime={useNoticeTime()} />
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
        <View style={styles.texts}>
          {text1 ? <Text style={styles.title}>{text1}</Text> : null}
          {text2 ? (
            <Text numberOfLines={3} style={styles.body}>
              {text2}
            </Text>
          ) : null}
        </View>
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
  pressed: { backgroundColor: '$gray8' },
  mark: { width: 4, alignSelf: 'stretch', borderRadius: 2, backgroundColor: '$primaryColor' },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  body: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
