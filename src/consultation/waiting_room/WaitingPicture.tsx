/*
 * Draws the animated picture at the head of the waiting room. One animated value, running from 0
 * to 1 in a loop, drives both rings and the disc, so they cannot drift apart. The drawing on the
 * disc changes with hasDoctor, while the rings and the running breath carry on. It is decoration
 * and hidden from screen readers.
 */
import { useEffect, useState } from 'react';
import { AccessibilityInfo, Animated, View } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';

import { createStyles, themeValue } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';

/** In and out, at the pace of calm breathing. */
const BREATH_MS = 8000;
/**
 * Equals the side of the viewBox, so one unit in the drawings is one unit on the screen.
 */
const DISC = 150;
/**
 * The larger ring is fainter and shrinks further: from 236 down to about 203, the smaller from 194
 * to about 175. The sizes also serve as keys and must differ.
 */
const RINGS = [
  { size: 236, opacity: 0.07, least: 0.86 },
  { size: 194, opacity: 0.12, least: 0.9 },
];

/** Rings that breathe around the patient's file, and around the doctor once there is one. */
export function WaitingPicture({ hasDoctor }: { hasDoctor: boolean }) {
  const breath = useBreath();
  // Goes from one value to the other and back within one run, so the loop's jump from 1 to 0 is
  // not seen. For the larger ring a breath of 0.25 gives 0.93, halfway between 0.86 and 1.
  const swell = (from: number, to: number) =>
    breath.interpolate({ inputRange: [0, 0.5, 1], outputRange: [from, to, from] });

  return (
    <View
      aria-hidden
      testID={hasDoctor ? 'new_doctor_gif_accept' : 'new_waiting_room'}
      style={[styles.picture, { height: hasDoctor ? 243 : 270 }]}
    >
      {RINGS.map(({ size, opacity, least }) => (
        <Animated.View
          key={size}
          style={[
            styles.ring,
            { width: size, height: size, opacity, transform: [{ scale: swell(least, 1) }] },
          ]}
        />
      ))}
      <Animated.View style={{ transform: [{ translateY: swell(2, -2) }] }}>
        <Svg width={DISC} height={DISC} viewBox="0 0 150 150" fill="none">
          <Circle cx={75} cy={75} r={75} fill="white" />
          <G
            stroke={themeValue('$primaryColor')}
            strokeWidth={3}
            strokeLinecap="round"
            strokeLinejoin="round"
          >
            {hasDoctor ? <DoctorDrawing /> : <FileDrawing />}
          </G>
        </Svg>
      </Animated.View>
    </View>
  );
}

/** Runs from 0 to 1 again and again. It rests for those who have asked their phone for less motion. */
function useBreath(): Animated.Value {
  // The initialiser runs once, so each render gets the same value and the animation is not lost.
  const [breath] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // Slows down at both turns: at the start and in the middle.
    const easing = (time: number) => time - Math.sin(4 * Math.PI * time) / (4 * Math.PI);
    // The easing's slope is 1 - cos(4πt): zero at 0, 0.5 and 1, and 2 at a quarter. At an eighth
    // of the time the breath has come only to about 0.045.
    const once = { toValue: 1, duration: BREATH_MS, easing, useNativeDriver: nativeDriver };
    const breathing = Animated.loop(Animated.timing(breath, once));
    let isShown = true;
    // The answer comes later, perhaps after unmounting; isShown then keeps the loop from starting
    // with nobody left to stop it. With reduced motion the value stays at 0, the rings at their
    // smallest.
    AccessibilityInfo.isReduceMotionEnabled().then((isReduced) => isShown && !isReduced && breathing.start());
    return () => {
      isShown = false;
      breathing.stop();
    };
  }, [breath]);
  return breath;
}

/**
 * Sets only what differs from the group around it, which supplies the stroke's colour, width and
 * round ends. The dots switch the stroke off.
 */
function FileDrawing() {
  const color = themeValue('$primaryColor');
  return (
    <>
      <Rect x={44} y={36} width={62} height={82} rx={10} fill={color} fillOpacity={0.08} />
      <Rect x={61} y={29} width={28} height={14} rx={6} fill="white" />
      <Path d="M75 82L62.5 69.5a8.4 8.4 0 0 1 12.5-11.2a8.4 8.4 0 0 1 12.5 11.2z" fill={color} />
      <Path d="M58 94h34M65 104h20" opacity={0.5} />
      <Path d="M119 56h9M123.5 51.5v9M23 88h7M26.5 84.5v7" opacity={0.4} />
      <Circle cx={29} cy={58} r={2.5} fill={color} stroke="none" opacity={0.3} />
      <Circle cx={121} cy={94} r={2.5} fill={color} stroke="none" opacity={0.3} />
    </>
  );
}

/**
 * Order matters here: the face is painted over the collar, the hair over the face, and the white
 * tick over its filled badge.
 */
function DoctorDrawing() {
  const color = themeValue('$primaryColor');
  return (
    <>
      <Path d="M38 120v-6c0-17 12-27 26-29l11 15l11-15c14 2 26 12 26 29v6z" fill={color} fillOpacity={0.08} />
      <Path d="M64 85l11 15l11-15" fill={color} fillOpacity={0.35} />
      <Circle cx={75} cy={55} r={22} fill="white" />
      <Path d="M53 53a22 22 0 0 1 44 0c-10 0-20-3-27-10c-3 6-9 9-17 10z" fill={color} />
      <Path d="M69 66q6 5 12 0M67 57v1M83 57v1" />
      <Path d="M57 88v13M93 88v10M87 111v-7a6 6 0 0 1 12 0v7" />
      <Circle cx={57} cy={106} r={4.5} fill="white" />
      <Circle cx={120} cy={50} r={12} fill={color} stroke="none" />
      <Path d="M114.5 50.5l4 4l7-8" stroke="white" />
    </>
  );
}

/**
 * Centring also places the absolute rings, so they share the disc's middle.
 */
const styles = createStyles({
  picture: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  ring: { position: 'absolute', borderRadius: 999, backgroundColor: '$primaryColor' },
});
