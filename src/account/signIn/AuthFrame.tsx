import { type ReactNode, useState } from 'react';
import {
  Animated,
  Image,
  type ImageSourcePropType,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';

type Props = {
  picture: ImageSourcePropType;
  /** The least height of the picture, with the status bar on it. */
  pictureHeight: number;
  /** Stays in place while the form scrolls, so that the way back is always there. */
  bar: ReactNode;
  heading: ReactNode;
  roomBelowField?: number;
  panelStyle?: StyleProp<ViewStyle>;
  /** The form. */
  children: ReactNode;
};

const BAR_HEIGHT = 44;
/** How far the panel reaches up over the picture. */
const OVERLAP = 54;
/** Scrolled so far, the heading is gone: the bar would cut through its letters. */
const FADED = 28;

/** A picture with the way back and a heading, and a white panel with a form that scrolls up over it. */
export function AuthFrame(props: Props) {
  const { top } = useSafeAreaInsets();
  const [headingHeight, setHeadingHeight] = useState(0);
  const [scrolled] = useState(() => new Animated.Value(0));
  const opacity = scrolled.interpolate({ inputRange: [0, FADED], outputRange: [1, 0], extrapolate: 'clamp' });
  const aboveHeading = top + BAR_HEIGHT;
  const leastHeading = props.pictureHeight - aboveHeading - OVERLAP;
  // Large letters make the heading higher, and the picture with it.
  const pictureHeight = aboveHeading + Math.max(headingHeight, leastHeading) + OVERLAP;

  return (
    <View style={styles.screen}>
      <Image source={props.picture} resizeMode="cover" style={[styles.picture, { height: pictureHeight }]} />
      <View style={[styles.bar, { paddingTop: top }]}>{props.bar}</View>
      <KeyboardScrollView
        roomBelowField={props.roomBelowField}
        showsVerticalScrollIndicator={false}
        bounces={false}
        overScrollMode="never"
        onScroll={({ nativeEvent }) => scrolled.setValue(nativeEvent.contentOffset.y)}
        contentContainerStyle={styles.content}
        style={styles.scroll}
      >
        <Animated.View
          onLayout={(event) => setHeadingHeight(event.nativeEvent.layout.height)}
          style={[styles.heading, { minHeight: leastHeading, opacity }]}
        >
          {props.heading}
        </Animated.View>
        <View style={[styles.panel, props.panelStyle]}>{props.children}</View>
      </KeyboardScrollView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  picture: { position: 'absolute', top: 0, start: 0, end: 0, width: '100%' },
  bar: { flexDirection: 'row', justifyContent: 'space-between' },
  scroll: { flex: 1 },
  content: { flexGrow: 1 },
  heading: { paddingHorizontal: 20, paddingBottom: 16 },
  panel: {
    flexGrow: 1,
    paddingTop: 24,
    paddingHorizontal: 20,
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    backgroundColor: 'white',
  },
});
