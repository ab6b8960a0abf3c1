import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { useWaysText } from '#/consultation/shared/offeredMediums';
import { type TextKey, t } from '#/core/text/translate';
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

const SLIDE_MS = 3000;

type Slide = { description: TextKey; picture: `join_slider_img_${1 | 2 | 3 | 4}` };

const slides: Slide[] = [
  { description: 'homeJoinSliderDesc_1', picture: 'join_slider_img_1' },
  { description: 'homeJoinSliderDesc_2', picture: 'join_slider_img_2' },
  { description: 'homeJoinSliderDesc_3', picture: 'join_slider_img_3' },
];

/** Who can't see the slides hears all of them at once, and first what the one in sight says. */
function allSteps(ofUser: Slide[], shown: number): string {
  const steps = ofUser.map(({ description }, place) => `${place + 1}: ${t(description)}`);
  const others = steps.filter((_, place) => place !== shown);
  return [t('homeJoinSliderTitle'), steps[shown], t('startNow'), ...others].join(', ');
}

type Props = { isMember: boolean; onPress: () => void };

/**
 * The steps to a doctor, one after the other. They stand still for whoever is busy with them. Who has an account is not
 * asked for another, where the family's records would be missing.
 */
export function QVJoinSlider({ isMember, onPress }: Props) {
  const last: Slide = { description: useWaysText('homeJoinSliderDesc_4'), picture: 'join_slider_img_4' };
  const steps = [...(isMember ? slides.slice(1) : slides), last];
  const { width } = useWindowDimensions();
  const isFocused = useIsFocused();
  const [current, setCurrent] = useState(0);
  const isSeen = useTinyStore(isUncovered);
  const isHeard = useIsScreenReaderOn();
  const shown = isHeard ? 0 : current;
  // The app's first picture needs only the first, and so does who hears them all at once.
  const drawn = useSteps(isSeen && !isHeard ? steps.length : 1, 1);

  const isCalm = useIsMotionReduced();
  const [isHeld, setIsHeld] = useState(false);
  const standsStill = !isSeen || !isFocused || isHeard || isCalm || isHeld;
  useEffect(() => {
    if (standsStill) return;
    const timer = setTimeout(() => setCurrent((current + 1) % steps.length), SLIDE_MS);
    return () => clearTimeout(timer);
  }, [current, standsStill, steps.length]);

  const hold = () => setIsHeld(true);
  const release = () => setIsHeld(false);
  return (
    <View testID="join_slider" onTouchStart={hold} onTouchEnd={release} onTouchCancel={release}>
      <SnapList
        items={steps.slice(0, drawn)}
        index={shown}
        onChange={setCurrent}
        slideWidth={width}
        neighbourScale={1}
        renderItem={({ description, picture }, place) => (
          <Pressable
            accessibilityLabel={allSteps(steps, place)}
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
                <Text style={[look.name, look.fill]}>{t(description)}</Text>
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
