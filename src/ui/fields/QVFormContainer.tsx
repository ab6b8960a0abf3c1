import {
  Children,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  Keyboard,
  LayoutAnimation,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { onKeyboardHeight } from '#/platform/views/keyboard';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { KeyboardScrollView } from './KeyboardScrollView';

export type QVFormContainerHandle = {
  /** The screen's loading cover. */
  loader(): QVLoaderHandle | null;
  /** As that of a scroll view. A form that does not scroll stays where it is. */
  scrollTo(options: { x?: number; y?: number; animated?: boolean }): void;
  scrollToFooter(): void;
  keyboardVisible(): boolean;
  /** Goes from 0 to 1 while the form is scrolled past its title, for a header that then appears. */
  animateHeader(): Animated.AnimatedInterpolation<number>;
};

type Props = {
  ref?: Ref<QVFormContainerHandle>;
  title?: ReactNode;
  subTitle?: ReactNode | (() => ReactNode);
  fields?: ReactNode[];
  /** Buttons and links. In the new design they float above the keyboard while it is open. */
  actions?: ReactNode[];
  /** Covers the form while its request runs. */
  loading?: boolean;
  newDesign?: boolean;
  /** "auto-detect" scrolls only when the content does not fit. */
  containerType?: 'scroll' | 'view' | 'auto-detect';
  marginTop?: number;
  /** What below the form already keeps free of the keyboard. */
  keyboardOffset?: number;
  scrollEventThrottle?: number;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  onLayout?: (event: LayoutChangeEvent) => void;
  onContentSizeChange?: (width: number, height: number) => void;
  onEmptyAreaTouch?: () => void;
  onReload?: () => void;
  /** For a form that is Arabic in both languages. */
  forceRTL?: boolean;
  disableMainTouchable?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
  /** Stacks the actions. */
  mobileLogin?: boolean;
  /** A tap beside the fields leaves the keyboard open. */
  permenantKeyboard?: boolean;
  /** From edge to edge. */
  consultationInbox?: boolean;
  children?: ReactNode;
};

/** Between the floating actions and the keyboard. */
const AIR = 16;

/** Where, in points scrolled, a header begins to appear and is there. */
const HEADER_RANGE = [45, 55];

/** The frame of a form's screen: title, fields, actions and loading cover, none of them under the keyboard. */
export function QVFormContainer(props: Props) {
  const { ref, title = '', subTitle = '', fields = [], newDesign = true, permenantKeyboard } = props;
  const { containerType = device.os === 'ios' ? 'auto-detect' : 'scroll', forceRTL = false } = props;
  const inset = props.consultationInbox ? 0 : newDesign ? 16 : 20;

  const scrollView = useRef<ScrollView>(null);
  const loader = useRef<QVLoaderHandle>(null);
  const [scrolled] = useState(() => new Animated.Value(0));
  const [containerHeight, setContainerHeight] = useState(0);
  const [contentHeight, setContentHeight] = useState(0);
  const [floatingHeight, setFloatingHeight] = useState(0);
  const keyboardHeight = useReservedHeight((newDesign ? AIR : 20) - (props.keyboardOffset ?? 0));

  const isUnmeasured = containerHeight === 0 || contentHeight === 0;
  const scrollMode =
    containerType === 'scroll' ||
    (containerType === 'auto-detect' && (isUnmeasured || containerHeight < contentHeight));

  useImperativeHandle(ref, () => ({
    loader: () => loader.current,
    scrollTo: (options) => scrollMode && scrollView.current?.scrollTo(options),
    scrollToFooter: () => scrollMode && scrollView.current?.scrollToEnd(),
    keyboardVisible: () => keyboardHeight !== 0,
    animateHeader: () =>
      scrolled.interpolate({ inputRange: HEADER_RANGE, outputRange: [0, 1], extrapolate: 'clamp' }),
  }));

  const onLayout = (event: LayoutChangeEvent) => {
    setContainerHeight(event.nativeEvent.layout.height);
    props.onLayout?.(event);
  };

  const takesTaps = !scrollMode && !props.disableMainTouchable;
  const touchEmptyArea = () => {
    if (!permenantKeyboard) Keyboard.dismiss();
    props.onEmptyAreaTouch?.();
  };

  const floats = newDesign && keyboardHeight > 0;
  const actions = (
    <Actions {...props} newDesign={newDesign} floats={floats} keyboardOpen={keyboardHeight > 0} />
  );
  const content = (
    <View style={[styles.content, { paddingHorizontal: inset }]}>
      <Line
        text={title}
        style={[newDesign ? styles.title : styles.oldTitle, forceRTL && styles.arabicTitle, props.titleStyle]}
      />
      <Line
        text={typeof subTitle === 'function' ? subTitle() : subTitle}
        style={[newDesign ? styles.subTitle : styles.oldSubTitle, forceRTL && styles.arabicSubTitle]}
      />
      {fields.length > 0 && (
        <View style={{ marginTop: props.marginTop ?? 16 }}>{Children.toArray(fields)}</View>
      )}
      {!floats && actions}
      {props.children}
    </View>
  );

  return (
    <View
      style={styles.screen}
      onStartShouldSetResponder={() => takesTaps}
      onResponderRelease={touchEmptyArea}
    >
      {containerType === 'view' ? (
        <View onLayout={onLayout} style={[styles.screen, { paddingHorizontal: inset }, props.containerStyle]}>
          {content}
        </View>
      ) : (
        <KeyboardScrollView
          ref={scrollView}
          scrollEnabled={scrollMode}
          floating={floats ? floatingHeight : 0}
          keyboardShouldPersistTaps={takesTaps || permenantKeyboard ? 'always' : 'handled'}
          scrollEventThrottle={props.scrollEventThrottle ?? 160}
          onScroll={(event) => {
            scrolled.setValue(event.nativeEvent.contentOffset.y);
            props.onScroll?.(event);
          }}
          onLayout={onLayout}
          onContentSizeChange={(width, height) => {
            setContentHeight(height);
            props.onContentSizeChange?.(width, height);
          }}
          contentContainerStyle={styles.scrolled}
          style={[styles.screen, props.containerStyle]}
        >
          {content}
        </KeyboardScrollView>
      )}
      {floats && (
        <View
          onLayout={(event) => setFloatingHeight(event.nativeEvent.layout.height)}
          style={[styles.floating, { bottom: keyboardHeight - AIR }]}
        >
          {actions}
        </View>
      )}
      <QVLoader ref={loader} visible={props.loading} onReload={props.onReload} />
    </View>
  );
}

/** The height kept free for the keyboard, with a little air above it; 0 while it is closed. */
function useReservedHeight(air: number): number {
  const [height, setHeight] = useState(0);
  const change = useEffectEvent((covered: number) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setHeight(covered && covered + air);
  });
  useEffect(() => onKeyboardHeight((covered) => change(covered)), []);
  return height;
}

function Line({ text, style }: { text: ReactNode; style: StyleProp<TextStyle> }) {
  return typeof text === 'string' ? text !== '' && <Text style={style}>{text}</Text> : text;
}

type ActionsProps = Pick<Props, 'actions' | 'newDesign' | 'forceRTL' | 'mobileLogin'> & {
  floats: boolean;
  keyboardOpen: boolean;
};

/** The links first, then the buttons, each in their order. */
function Actions({ actions, newDesign, forceRTL, mobileLogin, floats, keyboardOpen }: ActionsProps) {
  const all = Children.toArray(actions);
  const buttons = all.filter(isButton);
  const links = all.filter((action) => !isButton(action));
  if (all.length === 0) return null;
  if (!newDesign) return <View style={styles.column}>{keyboardOpen ? buttons : all}</View>;

  const isReversed = forceRTL && !floats && !isRTL();
  return (
    <View style={!mobileLogin && [styles.row, isReversed && styles.reversed, !floats && styles.inFlow]}>
      <View style={!mobileLogin && styles.links}>{links}</View>
      {buttons}
    </View>
  );
}

/** Buttons carry this mark. */
function isButton(action: ReactNode): action is ReactElement {
  return isValidElement(action) && typeof action.type === 'function' && 'sizeProps' in action.type;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  scrolled: { flexGrow: 1 },
  content: { flexGrow: 1, paddingBottom: 10 },
  title: { marginTop: 16, fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  subTitle: { marginTop: 4, color: '$gray3', fontSize: '$12n', lineHeight: 23 },
  oldTitle: { marginTop: 20, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  oldSubTitle: { marginTop: 8, color: '$gray2', fontSize: '$12n', lineHeight: 23 },
  arabicTitle: { fontFamily: '$fontBoldArNew', textAlign: '$forceRightAlign' },
  arabicSubTitle: { fontFamily: '$fontRegularArNew', textAlign: '$forceRightAlign' },
  column: { marginTop: 16, gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  reversed: { flexDirection: 'row-reverse' },
  inFlow: { marginTop: 16, marginBottom: 80 },
  links: { flex: 1 },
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
