/*
 * Draws the strip that asks for the mood: one pressable picture for each entry of the shared mood
 * list, and a cross. Pressing a mood records nothing here; it scrolls the page up and opens the
 * selection sheet with that mood handed over. The strip keeps no state of its own, so hiding it is
 * up to the parent, through onHide.
 */
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { GUTTER, look } from '#/home/look';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { homeEmojisData, type Mood } from './moods';
import { showMoodSelection } from './QVMoodSelectionPopUp';

type Props = { scrollToTop: () => void; onHide: () => void };

/** Asks how the member feels today. */
export function QVMoodHomeBanner({ scrollToTop, onHide }: Props) {
  // All stand in one row on a small phone, as long as texts are not larger.
  const flexBasis = useGrown(48);
  const choose = (selectedItem: Mood) => {
    scrollToTop();
    // The sheet calls onSubmit only after the entry is stored, so closing it without saving leaves
    // the banner in place.
    showMoodSelection('Home Banner', { selectedItem, onSubmit: onHide });
  };
  return (
    <View testID="mood_banner" style={styles.strip}>
      <View style={styles.top}>
        <Text accessibilityRole="header" style={styles.question}>
          {t('moodBannerQuestion')}
        </Text>
        <IconButton icon="ic_close_popup" label={t('close')} tintColor="white" size={26} onPress={onHide} />
      </View>
      <View style={styles.moods}>
        {homeEmojisData.map((mood) => (
          <Pressable
            key={mood.index}
            testID={`mood_${mood.cleverTapKey}`}
            accessibilityLabel={t(mood.labelKey)}
            onPress={() => choose(mood)}
            style={({ pressed }) => [styles.mood, { flexBasis }, pressed && look.pressed]}
          >
            <QVImage source={mood.imgKey} style={{ size: 36 }} />
            <Text style={styles.name}>{t(mood.labelKey)}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

/**
 * Seven moods at a basis of 48 take 336, and with the padding of 8 at both sides 352, so a strip
 * 360 wide holds them in one row. A larger basis wraps them.
 */
const styles = createStyles({
  strip: { paddingTop: 2, paddingBottom: 10, backgroundColor: '$primaryColor' },
  top: { flexDirection: 'row', alignItems: 'center', paddingStart: GUTTER, paddingEnd: 4 },
  question: { flex: 1, color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  moods: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8, paddingHorizontal: 8 },
  mood: { flex: 1, maxWidth: '100%', alignItems: 'center', gap: 4 },
  name: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20, textAlign: 'center' },
});
