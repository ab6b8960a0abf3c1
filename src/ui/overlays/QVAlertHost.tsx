/*
 * Draws the one alert kept in `alertState` and animates it in and out. `QVAlert.show` and `hide`
 * only change that state; an effect here follows `open`, and the end of its animation either marks
 * the alert visible or calls `removeAlert`, which empties the state or brings back an alert that
 * was put aside. Buttons and custom views receive `QVAlert.hide` as their `close`, so every answer
 * goes through the same state. An alert that is away, aside or under the lock, stays mounted but
 * is not displayed.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { Animated, Easing, KeyboardAvoidingView, ScrollView, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { useIsAside } from './asides';
import { useBackButton } from './backButton';
import { LayerGuard } from './LayerGuard';
import { TitleFirst, useLayer } from './layers';
import { useIsLockInFront } from './lock';
import {
  type AlertButton,
  alertState,
  hiddenAlert,
  QVAlert,
  removeAlert,
  type ShownAlert,
  updateAlert,
} from './QVAlert';

const ANIMATION_MS = 300;
/** Of the usual "back" curve: a short move the other way first. */
const OVERSHOOT = 1.70158;

/** Draws the alert. The root view mounts it once, as its last child. */
export function QVAlertHost() {
  const { options, open, visible } = useTinyStore(alertState);
  const [appearance] = useState(() => new Animated.Value(0));
  const isUnderLock = useIsLockInFront() && !options?.isAboveLock;
  // The hook stands first, since after `||` it would be skipped on some renders, which React does
  // not allow. The 0 stands for no alert.
  const isAway = useIsAside(options?.id ?? 0) || isUnderLock;
  useLayer('alert', open && !isAway);

  // Before any other effect, so that a screen can show an alert as soon as it opens.
  useLayoutEffect(() => {
    // Starts from nothing, so alerts left from an earlier mount don't come back. `mounted` is what
    // lets `show` work at all.
    alertState.set({ ...hiddenAlert, mounted: true });
    return () => alertState.set({ ...hiddenAlert, mounted: false });
  }, []);

  useEffect(() => {
    // Nothing to animate on the first mount. The options are read from the store and are no
    // dependency: replacing an open alert leaves `open` true, so the new one takes over at once
    // without a second opening.
    if (!open && !alertState.get().options) return;
    const animation = Animated.timing(appearance, {
      toValue: open ? 1 : 0,
      duration: ANIMATION_MS,
      easing: Easing.in(Easing.back(OVERSHOOT)),
      useNativeDriver: nativeDriver,
    });
    // Stopping also calls this, with `finished` false. If an alert is shown 100 ms into the
    // closing of another, the cleanup stops that closing, and without the check `removeAlert`
    // would take the new one away. The next animation goes on from the value reached.
    animation.start(({ finished }) => {
      if (!finished) return;
      if (open) updateAlert({ visible: true });
      else removeAlert();
    });
    return () => animation.stop();
  }, [open, appearance]);

  // Unlike the layer above, this stays active while a visible alert closes, so another back press
  // then still comes here; `hide` changes nothing any more.
  useBackButton((open || visible) && !isAway, QVAlert.hide, 'alert');

  // Has to stay below all hooks, which must run on every render.
  if (!options) return null;
  // The curve leaves the range and the interpolation follows it. Halfway through the opening the
  // value is about -0.088, which gives a scale of 0.782; halfway through the closing it is 1.088,
  // a scale of 1.018.
  const scale = appearance.interpolate({ inputRange: [0, 1], outputRange: [0.8, 1] });
  // During the opening, touches go through to what lies beneath, so a quick second tap can't
  // answer an alert nobody has read. The guard inside is keyed by the alert's id: a replacement
  // mounts its content afresh instead of inheriting the state of the last one.
  return (
    <Animated.View
      accessibilityViewIsModal={!isAway}
      onAccessibilityEscape={QVAlert.hide}
      style={[
        styles.layer,
        // While it closes it holds every touch, and none of its answers counts any more.
        { opacity: appearance, pointerEvents: !visible ? 'none' : open ? 'auto' : 'box-only' },
        isAway && styles.away,
      ]}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.room}>
        <TitleFirst opening={visible && !isAway && options.id}>
          {(ref) => (
            <Animated.View
              ref={ref}
              role="alertdialog"
              aria-modal
              aria-label={options.title || options.body}
              tabIndex={-1}
              style={[styles.card, { transform: [{ scale }] }]}
            >
              <ScrollView
                bounces={false}
                persistentScrollbar
                keyboardShouldPersistTaps="handled"
                contentContainerStyle={[styles.content, options.showClose && styles.belowClose]}
              >
                <LayerGuard key={options.id} close={QVAlert.hide}>
                  <AlertContent {...options} />
                </LayerGuard>
              </ScrollView>
              {options.showClose && (
                <Pressable accessibilityLabel={t('close')} onPress={QVAlert.hide} style={styles.close}>
                  <QVImage source="ic_times" tintColor="#A2A2A8" style={styles.closeIcon} />
                </Pressable>
              )}
            </Animated.View>
          )}
        </TitleFirst>
      </KeyboardAvoidingView>
    </Animated.View>
  );
}

function AlertContent(options: ShownAlert) {
  const { title, body, buttons, verticalButtons, headerComponent } = options;
  // Three stand side by side on a small phone, as long as texts are not larger.
  const flexBasis = useGrown(88);
  // In a row the buttons share the width and wrap when their bases don't fit. With a basis of 88,
  // three need 3 × 88 + 2 × 8 = 280 points; the paddings take 72, so the screen has to be 352
  // wide. A custom view gets no press handling from here, only the function that closes.
  return (
    <>
      {headerComponent && <View style={styles.header}>{headerComponent}</View>}
      {title !== '' && (
        <Text
          testID="alertTtile"
          accessibilityRole="header"
          style={[styles.title, body === '' && styles.titleAlone]}
        >
          {title}
        </Text>
      )}
      {body !== '' && (
        <Text testID="alertBody" style={styles.body}>
          {body}
        </Text>
      )}
      <View style={verticalButtons ? styles.column : styles.row}>
        {buttons.map((button, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the buttons of a shown alert never move
          <View key={index} style={!verticalButtons && [styles.rowItem, { flexBasis }]}>
            {button.customView ? (
              button.customView(QVAlert.hide)
            ) : (
              <AlertButtonView button={button} index={index} options={options} />
            )}
          </View>
        ))}
      </View>
    </>
  );
}

type AlertButtonViewProps = { button: AlertButton; index: number; options: ShownAlert };

function AlertButtonView({ button, index, options }: AlertButtonViewProps) {
  // The first button leads even when another one is `primary`; then both are filled, unless the
  // first is `secondary`.
  const leads = button.primary || index === 0;
  // Only colours the label, and has to agree with the order of the styles below: leading fills,
  // `secondary` undoes it, `selected` fills again. A first button that is `secondary` is white
  // with a dark label; if it is also `selected`, it is filled with a white one.
  const filled = button.selected || (leads && !button.secondary);
  const filledStyle = [styles.filled, options.style];
  return (
    <Pressable
      testID={`alert_action_${index}`}
      accessibilityLabel={button.label}
      aria-selected={button.selected}
      onPress={() => button.action?.(QVAlert.hide)}
      style={styles.target}
    >
      {({ pressed }) => (
        <View
          style={[
            styles.button,
            leads && filledStyle,
            button.secondary && styles.outlined,
            button.selected && filledStyle,
            pressed && styles.pressed,
            button.style,
          ]}
        >
          <Text
            testID={`alert_action_label_${index}`}
            style={[
              styles.label,
              filled && styles.filledLabel,
              options.isAlwaysEnglish && styles.englishLabel,
            ]}
          >
            {button.label}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * `belowClose` pads by the 44 points of the close button, so that the content begins beneath it.
 * `titleAlone` brings the space above the buttons that otherwise comes from the body's margin.
 */
const styles = createStyles({
  layer: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  away: { display: 'none' },
  room: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  card: {
    width: '100%',
    maxWidth: 420,
    maxHeight: '100%',
    borderRadius: 20,
    backgroundColor: 'white',
    // A browser's own focus ring has no width to take away.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  content: { padding: 20, paddingTop: 28 },
  belowClose: { paddingTop: 44 },
  header: { marginBottom: 12 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  titleAlone: { marginBottom: 30 },
  body: {
    marginTop: 8,
    marginBottom: 24,
    color: '$gray2',
    fontSize: '$14n',
    lineHeight: 26,
    textAlign: 'center',
  },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  rowItem: { flex: 1, maxWidth: '100%' },
  column: { gap: 8 },
  // The button is 40 points high, the room that takes the touch 44.
  target: { minHeight: 44, justifyContent: 'center' },
  button: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray5',
    backgroundColor: 'white',
  },
  filled: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  outlined: { borderColor: '$gray5', backgroundColor: 'white' },
  pressed: { opacity: 0.7 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
  filledLabel: { color: 'white' },
  englishLabel: { top: 5 },
  close: {
    position: 'absolute',
    top: 0,
    start: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closeIcon: { width: 22, height: 22 },
});
