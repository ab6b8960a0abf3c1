import { useLayoutEffect } from 'react';
import { LayoutAnimation, ScrollView, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { WhiteNoiseTrack } from '#/core/records/pregnancy';
import type { ScreenProps } from '#/core/routes';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { ProgressRing } from '#/ui/status/ProgressRing';
import { Text } from '#/ui/text/Text';
import { usePlayer } from './usePlayer';

/** In minutes. The first has no end. */
const DURATIONS = [undefined, 15, 30, 60];
const RING = 135;

export function QVWhiteNoisePlayer({ navigation, route }: ScreenProps<{ item: WhiteNoiseTrack }>) {
  const { item } = route.params;
  const { canPlay, isPlaying, minutes, share, toggle, choose } = usePlayer(item);
  useLayoutEffect(() => navigation.setOptions({ title: item.title }), [navigation, item.title]);

  const press = () => {
    trackEvent('White Noise  Action', { audioStarted: isPlaying });
    toggle();
  };

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <View style={styles.stage}>
        <Pressable
          testID="play_pause"
          accessibilityLabel={t(isPlaying ? 'pauseSound' : 'playSound')}
          {...disabledState(!canPlay)}
          onPress={() => canPlay && press()}
          style={({ pressed }) => [styles.button, (pressed || !canPlay) && styles.faint]}
        >
          <QVImage source="ic_OvalOne" tintColor={themeValue('$primaryColor')} style={styles.disc} />
          {minutes && (
            <View style={styles.layer}>
              <ProgressRing
                testID="countdown"
                size={RING}
                thickness={9.5}
                share={share}
                color={themeValue('$secondaryColor')}
                trackColor={themeValue('$lightPink')}
              />
            </View>
          )}
          <View style={styles.layer}>
            <QVImage
              source={isPlaying ? 'ic_puseButton' : 'ic_playButton'}
              tintColor="white"
              style={styles.sign}
            />
          </View>
        </Pressable>
        {!canPlay && <Text style={styles.label}>{t('soundUnavailable')}</Text>}
      </View>

      <View accessibilityRole="radiogroup" style={styles.choices}>
        {DURATIONS.map((duration) => {
          const isChosen = duration === minutes;
          return (
            <Pressable
              key={String(duration)}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => {
                LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
                choose(duration);
              }}
              style={[styles.choice, isChosen && styles.chosen]}
            >
              {isChosen ? (
                <QVImage source="ic_radio_checked_new_preg" style={styles.mark} />
              ) : (
                <View style={[styles.mark, styles.emptyMark]} />
              )}
              <Text style={[styles.label, isChosen && styles.chosenLabel]}>
                {duration ? counted('minutesCounted', duration) : t('continuousText')}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </ScrollView>
  );
}

const styles = createStyles({
  content: { flexGrow: 1, padding: 16, paddingBottom: 40 },
  stage: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, paddingVertical: 32 },
  button: { width: RING, height: RING, alignItems: 'center', justifyContent: 'center' },
  faint: { opacity: 0.5 },
  disc: { width: 112, height: 112 },
  layer: { position: 'absolute' },
  sign: { width: 48, height: 48 },
  choices: { gap: 12 },
  choice: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 12,
  },
  chosen: { borderColor: '$primaryColor' },
  mark: { width: 24, height: 24 },
  emptyMark: { borderWidth: 1, borderColor: '$gray4', borderRadius: 12 },
  label: { color: '$gray3', fontSize: '$14n' },
  chosenLabel: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
});
