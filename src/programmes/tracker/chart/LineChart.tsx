/*
 * Draws a line chart whose value axis stays in place while the days scroll sideways. axisMarks
 * sets the scale, heightOf turns each value into a distance from the top, and the same function
 * places grid lines, dots and labels, so they agree. Drawing lies beneath a row of pressable day
 * columns, and both use dayWidth, which keeps each dot in the middle of its column. The width is
 * known only after layout, so the first render uses the narrowest day.
 */
import { useId, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import Svg, { Circle, Defs, Line, LinearGradient, Path, Stop } from 'react-native-svg';
import { createStyles, themeValue } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { dayOf } from '#/core/time/days';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { axisMarks, type ChartPoint, type Spot, smoothLine } from './chartPoints';

/**
 * The whole height in points. The lower day label starts at 204 + 12 + 16 = 232 and ends at 248,
 * so it just fits; a change to BASE or LABEL_HEIGHT has to keep that sum within this height.
 */
const HEIGHT = 250;
/** The value axis runs between these: above it stands the highest point's value, below it the days. */
const TOP = 30;
const BASE = 204;
const LABEL_HEIGHT = 16;
const DOT_RADIUS = 7;
/**
 * The grid lines stop this far short of the right edge.
 */
const GRID_INSET = 10;
/** A finger's width. A period that needs more room than there is scrolls sideways. */
const NARROWEST_DAY = 44;

type Props = { points: ChartPoint[]; unit: string; onPress: (point: ChartPoint) => void };

/** Values over days. Time runs from left to right in both languages. */
export function LineChart({ points, unit, onPress }: Props) {
  const [room, setRoom] = useState(0);
  const days = useRef<ScrollView>(null);
  // With 320 points of room, 7 days get 45 each and fill it, while 10 days would get 32, are held
  // at 44 and scroll over 440. There must be at least one point, since the division has no answer
  // for none.
  const dayWidth = Math.max(NARROWEST_DAY, Math.floor(room / points.length));
  const marks = axisMarks(points.map(({ value }) => value));
  // The vertical axis points down, so a higher value gives a smaller number. With marks up to 200,
  // the value 100 lands at 204 - 0.5 * 174 = 117, 200 at 30 and 0 at 204. The highest mark is
  // never 0, because axisMarks goes up to 5 when there is nothing above 0.
  const heightOf = (value: number) => BASE - (value / Math.max(...marks)) * (BASE - TOP);
  // React Native mirrors a plain row in a right-to-left layout; reversing it there brings back
  // left to right.
  const fromLeft = isRTL() ? styles.reversedRow : styles.row;

  return (
    <View style={fromLeft}>
      <View aria-hidden style={styles.axis}>
        {marks.map((mark) => (
          <Label key={mark} text={mark} top={heightOf(mark) - LABEL_HEIGHT / 2} />
        ))}
      </View>
      <ScrollView
        ref={days}
        horizontal
        bounces={false}
        onLayout={(event) => setRoom(event.nativeEvent.layout.width)}
        // It opens at the newest day, where an Arabic list begins anyway.
        onContentSizeChange={() => !isRTL() && days.current?.scrollToEnd({ animated: false })}
      >
        <View style={fromLeft}>
          <Drawing
            width={dayWidth * points.length}
            levels={marks.map(heightOf)}
            spots={points.map(({ value }, place) => ({ x: (place + 0.5) * dayWidth, y: heightOf(value) }))}
          />
          {points.map((point) => {
            const day = dayOf(point.date).locale('en');
            // The whole column is the target, not just the dot. The date can be the key because
            // chartPoints gives one point a day.
            return (
              <Pressable
                key={point.date}
                testID="chart_point"
                accessibilityLabel={`${point.date}: ${point.value} ${unit}`}
                onPress={() => onPress(point)}
                style={({ pressed }) => [{ width: dayWidth, height: HEIGHT }, pressed && styles.pressed]}
              >
                <Label isStrong text={point.value} top={heightOf(point.value) - TOP} />
                <Label text={formatDate(day, 'ddd')} top={BASE + 12} />
                <Label text={day.date()} top={BASE + 12 + LABEL_HEIGHT} />
              </Pressable>
            );
          })}
        </View>
      </ScrollView>
    </View>
  );
}

function Drawing({ width, levels, spots }: { width: number; levels: number[]; spots: Spot[] }) {
  // The fill finds its gradient by id, so each drawing needs one of its own when several charts
  // are mounted.
  const shade = useId();
  // Used twice: as the stroke, and as the upper edge of the shaded area, which then drops to BASE,
  // runs back to the first spot's x and closes.
  const line = smoothLine(spots);
  return (
    <View aria-hidden style={styles.drawing}>
      <Svg width={width} height={HEIGHT}>
        <Defs>
          <LinearGradient id={shade} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={themeValue('$gray2')} stopOpacity={0.1} />
            <Stop offset="1" stopColor={themeValue('$gray2')} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        {levels.map((y) => (
          <Line
            key={y}
            x1={0}
            x2={width - GRID_INSET}
            y1={y}
            y2={y}
            stroke={themeValue('$gray6')}
            strokeDasharray="4 4"
          />
        ))}
        <Path d={`${line} V ${BASE} H ${spots[0]?.x} Z`} fill={`url(#${shade})`} />
        <Path d={line} fill="none" stroke={themeValue('$gray5')} strokeWidth={4} />
        {spots.map(({ x, y }) => (
          <Circle
            key={x}
            cx={x}
            cy={y}
            r={DOT_RADIUS}
            fill="white"
            stroke={themeValue('$primaryColor')}
            strokeWidth={3}
          />
        ))}
      </Svg>
    </View>
  );
}

/** Its place is fixed, so it does not grow with the phone's text size. A press on its day shows the same in full. */
function Label({ text, top, isStrong }: { text: string | number; top: number; isStrong?: boolean }) {
  // Centred across its parent, which is the axis or one day's column. top is the upper edge of the
  // text, so an axis mark subtracts half a line to sit level with its grid line.
  return (
    <Text
      accessible={false}
      allowFontScaling={false}
      style={[styles.label, isStrong && styles.value, { top }]}
    >
      {text}
    </Text>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row' },
  reversedRow: { flexDirection: 'row-reverse' },
  axis: { width: 26, marginHorizontal: 1 },
  drawing: { position: 'absolute', top: 0, start: 0 },
  pressed: { opacity: 0.5 },
  label: {
    position: 'absolute',
    width: '100%',
    color: '$gray3',
    fontSize: '$10n',
    lineHeight: LABEL_HEIGHT,
    textAlign: 'center',
  },
  value: { color: '$gray1', fontFamily: '$fontBoldNew' },
});
