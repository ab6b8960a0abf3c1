import { type ReactNode, type Ref, use, useEffect, useLayoutEffect, useState } from 'react';
import {
  Animated,
  Easing,
  KeyboardAvoidingView,
  ScrollView,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { forgetTyping, isHalfFilled, keyInFront } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useIsAside } from './asides';
import { useBackButton } from './backButton';
import { LayerGuard } from './LayerGuard';
import { TitleFirst, useLayer, useModal } from './layers';
import {
  type ActionSheetItem,
  noSheet,
  QVActionSheet,
  QVActionSheetContext,
  removeSheet,
  sheetState,
} from './QVActionSheet';
import { QVActionSheetButton } from './QVActionSheetButton';
import { HANDLE_HEIGHT, SheetCard, SheetRows } from './QVActionSheetThemes';
import { useSheetDrag } from './sheetDrag';

const OPENING_MS = 500;
const CLOSING_MS = 200;
/** What stays free above a tall sheet, to see the screen and to tap it away. */
const FREE_ROOM = 50;
const bottomInset = initialWindowMetrics?.insets.bottom ?? 0;

/** Draws the action sheet. The root view mounts it once, just before the alert. */
export function QVActionSheetHost() {
  const { below, ...top } = useTinyStore(sheetState);
  const isAside = useIsAside(top.id);
  useLayer('sheet', top.open && !isAside);

  // Before any other effect, so that a screen can show a sheet as soon as it opens.
  useLayoutEffect(() => {
    sheetState.set({ ...noSheet, mounted: true });
    return () => sheetState.set({ ...noSheet, mounted: false });
  }, []);

  return [...below, top].map(
    ({ id, sheet, open }) =>
      sheet && (
        <QVActionSheetContext key={id} value={sheet}>
          <LayerGuard close={() => QVActionSheet.hide(true)}>
            <Sheet open={open} isAside={isAside || id !== top.id} />
          </LayerGuard>
        </QVActionSheetContext>
      ),
  );
}

function Sheet({ open, isAside }: { open: boolean; isAside: boolean }) {
  const { disableScroll, transparentBg, innerClose } = use(QVActionSheetContext);
  const [appearance] = useState(() => new Animated.Value(0));
  const [height, setHeight] = useState(0);
  const screenHeight = useWindowDimensions().height;
  // Less than the screen while the keyboard is up.
  const [room, setRoom] = useState(screenHeight);
  const drag = useSheetDrag();
  const modal = useModal('alert', isAside);

  useEffect(() => {
    const animation = Animated.timing(appearance, {
      toValue: open ? 1 : 0,
      duration: open && !disableScroll ? OPENING_MS : CLOSING_MS,
      easing: open ? Easing.out(Easing.cubic) : Easing.in(Easing.quad),
      useNativeDriver: nativeDriver,
    });
    animation.start(({ finished }) => {
      if (finished && !open) removeSheet();
    });
    return () => animation.stop();
  }, [open, appearance, disableScroll]);

  // A screen is not half filled for what was typed into a sheet.
  useEffect(() => {
    const screen = keyInFront();
    return isHalfFilled() ? undefined : () => forgetTyping(screen);
  }, []);

  // Also while it closes: a second press would close the screen behind it.
  useBackButton(!isAside, QVActionSheet.hide, 'sheet');

  const slide = appearance.interpolate({ inputRange: [0, 1], outputRange: [height || screenHeight, 0] });
  const panel = (
    <Animated.View
      onLayout={(event) => setHeight(event.nativeEvent.layout.height)}
      style={
        disableScroll
          ? [styles.pinned, { opacity: appearance, transform: [{ translateY: drag.offset }] }]
          : { transform: [{ translateY: Animated.add(slide, drag.offset) }] }
      }
    >
      <Panel isInReach={modal.accessibilityViewIsModal}>
        {!innerClose && (
          <View {...drag.handlers} style={styles.handleArea}>
            <View style={styles.handle} />
          </View>
        )}
      </Panel>
    </Animated.View>
  );

  return (
    <View
      onAccessibilityEscape={() => QVActionSheet.hide()}
      {...modal}
      style={[styles.layer, !open && styles.closing, isAside && styles.away]}
    >
      <Animated.View style={[styles.layer, !transparentBg && styles.dim, { opacity: appearance }]} />
      <KeyboardAvoidingView behavior="padding" style={styles.whole}>
        {disableScroll ? (
          <View style={styles.bottom}>
            <Backdrop style={styles.layer} />
            {panel}
          </View>
        ) : (
          <ScrollView
            bounces={false}
            onLayout={(event) => setRoom(event.nativeEvent.layout.height)}
            scrollEnabled={height + FREE_ROOM > room}
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={styles.fullHeight}
          >
            <Backdrop style={styles.strip} />
            {panel}
          </ScrollView>
        )}
      </KeyboardAvoidingView>
    </View>
  );
}

/** The white card with the theme's view; its children lie over its top edge. */
function Panel({ isInReach, children }: { isInReach: boolean; children: ReactNode }) {
  const { theme, title, showCancel } = use(QVActionSheetContext);
  const cancel: ActionSheetItem = {
    label: t('cancel'),
    testID: 'cancelBtn',
    action: (close) => close(),
  };

  const card = (ref: Ref<View>) => (
    <View
      ref={ref}
      role="dialog"
      aria-modal
      aria-label={title || t('sheetOfChoices')}
      tabIndex={-1}
      style={[styles.panel, { paddingBottom: bottomInset }]}
    >
      {theme ? <SheetCard /> : <SheetRows />}
      {showCancel && (
        <QVActionSheetButton item={cancel} textStyle={styles.cancelLabel} containerStyle={styles.cancel} />
      )}
      {children}
    </View>
  );
  return <TitleFirst opening={isInReach && 'sheet'}>{card}</TitleFirst>;
}

/** The part of the dimmed screen beside the panel: a tap there closes the sheet. */
function Backdrop({ style }: { style: StyleProp<ViewStyle> }) {
  const { innerClose } = use(QVActionSheetContext);
  return (
    <Pressable
      testID="hide_action"
      accessibilityLabel={t('close')}
      accessible={!innerClose}
      tabIndex={-1}
      onPress={() => {
        if (!innerClose) QVActionSheet.hide(true);
      }}
      style={style}
    />
  );
}

const styles = createStyles({
  layer: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  // It holds a second tap, which would reach what lies under it.
  closing: { pointerEvents: 'box-only' },
  away: { display: 'none' },
  dim: { backgroundColor: '#000a' },
  whole: { flex: 1 },
  bottom: { flex: 1, justifyContent: 'flex-end', paddingTop: FREE_ROOM },
  pinned: { flexShrink: 1 },
  fullHeight: { flexGrow: 1 },
  strip: { flex: 1, minHeight: FREE_ROOM },
  panel: {
    flexShrink: 1,
    paddingTop: HANDLE_HEIGHT,
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    overflow: 'hidden',
    backgroundColor: 'white',
    // A browser's own focus ring has no width to take away.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  handleArea: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: 32,
    alignItems: 'center',
    paddingTop: 8,
  },
  handle: { width: 36, height: 4, borderRadius: 2, backgroundColor: '$gray5' },
  cancel: { borderTopWidth: 1 },
  cancelLabel: { fontFamily: '$fontBoldNew', textAlign: 'center' },
});
