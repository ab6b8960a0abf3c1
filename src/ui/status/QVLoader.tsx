import { type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useFollowedState } from '#/ui/hooks/followedState';
import { useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { Cover } from './Cover';
import { Spinner } from './Spinner';

export type QVLoaderHandle = { show(): void; hide(): void };

type Props = {
  ref?: Ref<QVLoaderHandle>;
  visible?: boolean;
  /** Offers to try again after a failed load, in place of the cover. The screen stays usable. */
  reloadMode?: boolean;
  onReload?: () => void;
};

/** The loading cover of a screen, which places it last in its view: `visible` while an action runs. */
export function QVLoader({ ref, visible: shown = false, reloadMode = false, onReload }: Props) {
  const [visible, setVisible] = useFollowedState(shown);
  useImperativeHandle(ref, () => ({ show: () => setVisible(true), hide: () => setVisible(false) }));
  useAnnouncement(visible ? t(reloadMode ? 'connectionFailedError' : 'pleaseWait') : '');

  if (!visible) return null;
  if (reloadMode) {
    return (
      <Pressable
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
      style={styles.cover}
    >
      <View style={styles.box}>
        <Spinner />
      </View>
    </Cover>
  );
}

const styles = createStyles({
  cover: { zIndex: 10, backgroundColor: 'rgba(0, 0, 0, 0.11)' },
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
