import { type Ref, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useFollowedState } from '#/ui/hooks/followedState';
import { useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { Cover } from './Cover';
import { Spinner } from './Spinner';

export type QVLoaderHandle = {
  /** Covers the screen with a light shade, or with white, which hides its content. */
  show(blindMode?: boolean): void;
  /** Offers to try again after a failed load; the screen stays usable. */
  showReload(): void;
  hide(): void;
};

type Props = {
  ref?: Ref<QVLoaderHandle>;
  visible?: boolean;
  reloadMode?: boolean;
  onReload?: () => void;
};

/** The loading cover of a screen, which places it last in its view: `visible` while an action runs. */
export function QVLoader({ ref, visible: shown = false, reloadMode: offered = false, onReload }: Props) {
  const [visible, setVisible] = useFollowedState(shown);
  const [reloadMode, setReloadMode] = useFollowedState(offered);
  const [blindMode, setBlindMode] = useState(false);

  useImperativeHandle(ref, () => ({
    show(blind = false) {
      setVisible(true);
      setReloadMode(false);
      setBlindMode(blind);
    },
    showReload() {
      setVisible(true);
      setReloadMode(true);
    },
    hide() {
      setVisible(false);
      setReloadMode(false);
    },
  }));

  useAnnouncement(visible ? t(reloadMode ? 'connectionFailedError' : 'pleaseWait') : '');

  if (!visible) return null;
  if (reloadMode) {
    return (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${t('connectionFailedError')}. ${t('connectionFailedRetry')}`}
        onPress={onReload}
        style={({ pressed }) => [styles.bar, pressed && styles.pressedBar]}
      >
        <Text style={styles.error}>{t('connectionFailedError')}</Text>
        <Text style={styles.retry}>{t('connectionFailedRetry')}</Text>
      </Pressable>
    );
  }
  return (
    <Cover
      testID="loader"
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('pleaseWait')}
      style={[styles.cover, blindMode && styles.blind]}
    >
      <View style={styles.box}>
        <Spinner />
      </View>
    </Cover>
  );
}

const styles = createStyles({
  cover: { zIndex: 10, backgroundColor: 'rgba(0, 0, 0, 0.11)' },
  blind: { backgroundColor: '#FFFFFF' },
  box: {
    width: 100,
    height: 100,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'white',
  },
  bar: {
    position: 'absolute',
    bottom: 8,
    start: 8,
    end: 8,
    zIndex: 10,
    minHeight: 48,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 16,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: 'rgb(50, 50, 50)',
    boxShadow: '0 4px 12px rgba(23, 23, 37, 0.24)',
  },
  pressedBar: { opacity: 0.85 },
  error: { flex: 1, minWidth: 120, color: 'white', fontSize: '$14n' },
  retry: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
