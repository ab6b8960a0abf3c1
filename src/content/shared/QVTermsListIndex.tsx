import { ScrollView } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const ARABIC = [...'ابتثجحخدذرزسشصضطظعغفقكلمنهوي'];
const LATIN = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];

type Props = { selectedLetter?: string; onChange?: (letter: string) => void };

/** The alphabet in a column beside a list. */
export function QVTermsListIndex({ selectedLetter = '', onChange }: Props) {
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.column}
    >
      {(isRTL() ? ARABIC : LATIN).map((letter) => {
        const isChosen = letter === selectedLetter;
        return (
          <Pressable
            key={letter}
            testID={`letter_${letter}`}
            accessibilityRole="radio"
            accessibilityLabel={letter}
            aria-checked={isChosen}
            onPress={() => onChange?.(letter)}
            style={styles.button}
          >
            {isChosen && (
              <QVImage source="letter_bg" tintColor={themeValue('$primaryColor')} style={styles.disc} />
            )}
            <Text maxFontSizeMultiplier={1.3} style={[styles.letter, isChosen && styles.chosen]}>
              {letter}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = createStyles({
  column: { width: 45, flexGrow: 0, flexShrink: 0, borderStartWidth: 1, borderColor: '$primaryColor' },
  button: { height: 44, alignItems: 'center', justifyContent: 'center' },
  disc: { position: 'absolute', width: 36, height: 36 },
  letter: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
  chosen: { color: 'white' },
});
