import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, LayoutAnimation, type StyleProp, View, type ViewStyle } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { onKeyboardHeight } from '#/platform/views/keyboard';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { KeyboardScrollView } from './KeyboardScrollView';

type Props = {
  title?: string;
  subTitle?: string;
  fields?: ReactNode;
  /** Buttons, which float above the keyboard while it is open. */
  actions?: ReactNode;
  /** Covers the form while its request runs. */
  loading?: boolean;
  /** "auto-detect" scrolls only when the content does not fit. */
  containerType?: 'scroll' | 'auto-detect';
  containerStyle?: StyleProp<ViewStyle>;
  /** A tap beside the fields leaves the keyboard open. */
  permenantKeyboard?: boolean;
  children?: ReactNode;
};

/** Between the floating actions and the keyboard. */
const AIR = 16;

/** The frame of a form's screen: title, fields, actions and loading cover, none of them under the keyboard. */
export function QVFormContainer(props: Props) {
  const { title, subTitle, fields, permenantKeyboard } = props;
  const { containerType = device.os === 'ios' ? 'auto-detect' : 'scroll' } = props;
  const [containerHeight, setContainerHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [floatingHeight, setFloatingHeight] = useState(0);
  const keyboardHeight = useEasedKeyboard();

  const isUnmeasured = containerHeight === 0 || contentHeight === 0;
  const scrolls = containerType === 'scroll' || isUnmeasured || containerHeight < contentHeight;

  const floats = keyboardHeight > 0;
  const actions = <View>{props.actions}</View>;
  return (
    <View
      style={styles.screen}
      onStartShouldSetResponder={() => !scrolls}
      onResponderRelease={permenantKeyboard ? undefined : Keyboard.dismiss}
    >
      <KeyboardScrollView
        scrollEnabled={scrolls}
        floating={floats ? floatingHeight : 0}
        keyboardShouldPersistTaps={!scrolls || permenantKeyboard ? 'always' : 'handled'}
        onLayout={(event) => setContainerHeight(event.nativeEvent.layout.height)}
        onContentSizeChange={(_, height) => setContentHeight(height)}
        contentContainerStyle={styles.scrolled}
        style={[styles.screen, props.containerStyle]}
      >
        <View style={styles.content}>
          {title ? <Text style={styles.title}>{title}</Text> : null}
          {subTitle ? <Text style={styles.subTitle}>{subTitle}</Text> : null}
          {fields && <View style={styles.fields}>{fields}</View>}
          {!floats && actions}
          {props.children}
        </View>
      </KeyboardScrollView>
      {floats && (
        <View
          onLayout={(event) => setFloatingHeight(event.nativeEvent.layout.height)}
          style={[styles.floating, { bottom: keyboardHeight }]}
        >
          {actions}
        </View>
      )}
      <QVLoader visible={props.loading} />
    </View>
  );
}

/** What the keyboard covers. The form moves to its new place with it. */
function useEasedKeyboard(): number {
  const [height, setHeight] = useState(0);
  const change = useEffectEvent((covered: number) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setHeight(covered);
  });
  useEffect(() => onKeyboardHeight((covered) => change(covered)), []);
  return height;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  scrolled: { flexGrow: 1 },
  content: { flexGrow: 1, paddingHorizontal: 16, paddingBottom: 10 },
  title: { marginTop: 16, fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  subTitle: { marginTop: 4, color: '$gray3', fontSize: '$12n', lineHeight: 23 },
  fields: { marginTop: 16 },
  floating: {
    position: 'absolute',
    start: 0,
    end: 0,
    paddingTop: 8,
    paddingBottom: AIR,
    paddingHorizontal: 16,
    backgroundColor: 'white',
  },
});
