/*
 * Shows four slides that change every three seconds, each a button with the same onPress. The
 * index in `current` is moved both by a timer and by the user's swipe, and the timer is armed only
 * while nothing asks the slides to stand still. With a screen reader on, the first slide stays in
 * place and its label carries the text of all four.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { useIsMotionReduced, useIsScreenReaderOn } from '#/platform/views/screenReader';
import { Pressable } from '#/ui/buttons/Pressable';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useSteps } from '#/ui/hooks/useSteps';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { SnapList } from '#/ui/lists/SnapList';
import { Text } from '#/ui/text/Text';
import { isUncovered } from './laterParts';

/**
 * Counted from the last change of slide, whether the timer or a swipe made it.
 */
const SLIDE_MS = 3000;

const slides = [
  { description: 'homeJoinSliderDesc_1', picture: 'join_slider_img_1' },
  { description: 'homeJoinSliderDesc_2', picture: 'join_slider_img_2' },
  { description: 'homeJoinSliderDesc_3', picture: 'join_slider_img_3' },
  { description: 'homeJoinSliderDesc_4', picture: 'join_slider_img_4' },
] as const;

/** Who can't see the slides hears all of them at once, and first what the one in sight says. */
function allSteps(shown: number): string {
  // Numbers are given before the filter, so each step keeps its own. With shown = 1 the label
  // reads: title, step 2, the call to start, then steps 1, 3 and 4.
  const steps = slides.map(({ description }, place) => `${place + 1}: ${t(description)}`);
  const others = steps.filter((_, place) => place !== shown);
  return [t('homeJoinSliderTitle'), steps[shown], t('startNow'), ...others].join(', ');
}

/** The four steps to a doctor, one after the other. They stand still for whoever is busy with them. */
export function QVJoinSlider({ onPress }: { onPress: () => void }) {
  const { width } = useWindowDimensions();
  const isFocused = useIsFocused();
  const [current, setCurrent] = useState(0);
  const isSeen = useTinyStore(isUncovered);
  const isHeard = useIsScreenReaderOn();
  // Pins the list to the first slide for a screen reader, whatever `current` has reached by then.
  const shown = isHeard ? 0 : current;
  // The app's first picture needs only the first, and so does who hears them all at once.
  const drawn = useSteps(isSeen && !isHeard ? slides.length : 1, 1);

  const isCalm = useIsMotionReduced();
  const [isHeld, setIsHeld] = useState(false);
  // Any one reason is enough: the splash still covers the page, another screen has the focus, a
  // screen reader is on, motion is reduced, or a touch or the keyboard focus is on the slides.
  const standsStill = !isSeen || !isFocused || isHeard || isCalm || isHeld;
  // A single timeout, armed again by each change of `current`, so a swipe gives the new slide its
  // full time. After the last slide (3 + 1) % 4 leads back to 0. The cleanup drops the running
  // timeout on a hold or on unmounting.
  useEffect(() => {
    if (standsStill) return;
    const timer = setTimeout(() => setCurrent((current + 1) % slides.length), SLIDE_MS);
    return () => clearTimeout(timer);
  }, [current, standsStill]);

  // Shared by touch and focus. The release is also bound to onTouchCancel, because a touch that is
  // taken over ends without onTouchEnd and would otherwise hold the slides for good.
  const hold = () => setIsHeld(true);
  const release = () => setIsHeld(false);
  return (
    <View testID="join_slider" onTouchStart={hold} onTouchEnd={release} onTouchCancel={release}>
      <SnapList
        items={slides.slice(0, drawn)}
        index={shown}
        onChange={setCurrent}
        slideWidth={width}
        neighbourScale={1}
        renderItem={({ description, picture }, place) => (
          <Pressable
            accessibilityLabel={allSteps(place)}
            aria-hidden={place !== shown}
            tabIndex={place === shown ? 0 : -1}
            onPress={onPress}
            onFocus={hold}
            onBlur={release}
            style={[look.inset, styles.slide]}
          >
            <View style={styles.words}>
              <Text style={look.note}>{t('homeJoinSliderTitle')}</Text>
              <View style={styles.step}>
                <Text style={styles.number}>{place + 1}</Text>
                <Text style={[look.name, look.grow]}>{t(description)}</Text>
              </View>
              <View style={styles.call}>
                <Text style={styles.callLabel}>{t('startNow')}</Text>
                <ForwardArrow color={themeValue('$blue1')} size={18} />
              </View>
            </View>
            <QVImage source={picture} style={{ size: 96 }} />
          </Pressable>
        )}
      />
    </View>
  );
}

const styles = createStyles({
  slide: {
    flexGrow: 1,
    minHeight: 150,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingStart: 16,
    paddingEnd: 8,
    paddingVertical: 14,
    borderRadius: 16,
    backgroundColor: 'white',
  },
  words: { flex: 1, alignSelf: 'stretch', justifyContent: 'space-between' },
  step: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  number: { top: 4, color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: 44, lineHeight: 52 },
  call: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  callLabel: { color: '$blue1', fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 22 },
});
