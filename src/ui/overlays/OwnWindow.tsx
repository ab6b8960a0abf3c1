import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { type ReactNode, use, useEffect, useLayoutEffect, useState } from 'react';
import { Animated } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { nextOpened, useIsAside } from './asides';
import { useBackButton } from './backButton';
import { LayerGuard } from './LayerGuard';
import { TitleFirst, useLayer, useModal } from './layers';

const FADE_MS = 200;

type Props = {
  /** What a screen reader calls it. */
  label?: string;
  /** For the phone's back button. */
  onClose: () => void;
  children: ReactNode;
};
type Opened = Props & { id: number };

const windows = tinyStore<readonly Opened[]>([]);

/** Shows its children over the whole screen, for as long as it is drawn itself. */
export function OwnWindow({ label, onClose, children }: Props): null {
  const [id] = useState(nextOpened);
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);

  useLayoutEffect(() => {
    const content = (
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
      </NavigationContext>
    );
    const own = { id, label, onClose, children: content };
    const open = windows.get();
    const isOpen = open.some((one) => one.id === id);
    windows.set(isOpen ? open.map((one) => (one.id === id ? own : one)) : [...open, own]);
  }, [id, label, onClose, children, navigation, route]);
  useLayoutEffect(() => () => windows.set(windows.get().filter((one) => one.id !== id)), [id]);
  return null;
}

/** Draws the windows. The root view mounts it once, under the sheet. */
export function WindowHost() {
  return useTinyStore(windows).map((one) => <Window key={one.id} {...one} />);
}

function Window({ id, label, onClose, children }: Opened) {
  const [appearance] = useState(() => new Animated.Value(0));
  const isAside = useIsAside(id);
  const modal = useModal('sheet', isAside);
  useLayer('window', !isAside);
  useBackButton(!isAside, onClose, 'window');
  useEffect(() => {
    Animated.timing(appearance, { toValue: 1, duration: FADE_MS, useNativeDriver: nativeDriver }).start();
  }, [appearance]);

  return (
    <TitleFirst opening={modal.accessibilityViewIsModal && id}>
      {(ref) => (
        <Animated.View
          ref={ref}
          role="dialog"
          aria-modal={modal.accessibilityViewIsModal}
          aria-label={label}
          tabIndex={-1}
          onAccessibilityEscape={onClose}
          {...modal}
          style={[styles.whole, { opacity: appearance }, isAside && styles.away]}
        >
          <LayerGuard close={onClose}>{children}</LayerGuard>
        </Animated.View>
      )}
    </TitleFirst>
  );
}

const styles = createStyles({
  whole: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  away: { display: 'none' },
});
