/*
 * Asks whether a page was useful and remembers the reply. The replies for all pages share one text
 * under one storage key: `storedAnswer` reads a page's reply from it by the name that `itemName`
 * builds, and `withAnswer` gives the text with a new reply put in. The stored reply fills the
 * state after the first render. A press changes the state first, then reports the event and writes
 * the text back.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { itemName, storedAnswer, type UsefulAnswer, withAnswer } from './usefulAnswers';

const KEY = 'usefulContent';

/**
 * Neither value is 'notSet', so both radios stay unchecked until there is a reply.
 */
const CHOICES = [
  { value: 'isUseful', icon: 'ic_happy_face_reskin', label: 'yes_content_useful' },
  { value: 'notUseful', icon: 'ic_sad_face', label: 'content_not_useful' },
] as const;

type Props = { contentID: number | string; contentType: string };

/** Asks whether a page was useful. The answer stays on the phone. It brings its own margins. */
export function QVIsUsefulContentCTA({ contentID, contentType }: Props) {
  const item = itemName(contentType, contentID);
  const [answer, setAnswer] = useState<UsefulAnswer>('notSet');

  // Storage answers late, and the reader may have pressed by then. The updater looks at the state
  // of that moment and lets a given reply stand, where `answer` from this closure would be out of
  // date. With nothing stored, an empty text is read.
  useEffect(() => {
    keyValue
      .get(KEY)
      .then((stored) =>
        setAnswer((given) => (given === 'notSet' ? storedAnswer(stored ?? '', item) : given)),
      );
  }, [item]);

  const choose = async (value: UsefulAnswer) => {
    // Pressing the reply that is already given sends no second event and writes nothing.
    if (value === answer) return;
    // Set before the storage is touched, so the button changes colour without waiting for it.
    setAnswer(value);
    const isUseful = value === 'isUseful';
    trackEvent('Useful Content', {
      Platform: device.os,
      'Content Name': contentType,
      'Content Id': contentID,
      Useful: isUseful,
    });
    // Read afresh, because replies for other pages may have been added since this one was mounted,
    // and writing back an old copy would drop them.
    keyValue.set(KEY, withAnswer((await keyValue.get(KEY)) ?? '', item, isUseful));
  };

  return (
    <View style={styles.box}>
      <Text style={styles.question}>{t('is_content_useful')}</Text>
      <View accessibilityRole="radiogroup" style={styles.choices}>
        {CHOICES.map(({ value, icon, label }) => {
          const isGiven = value === answer;
          return (
            <Pressable
              key={value}
              testID={`answer_${value}`}
              accessibilityRole="radio"
              aria-checked={isGiven}
              onPress={() => choose(value)}
              style={[styles.choice, isGiven && styles.given]}
            >
              <QVImage
                source={icon}
                tintColor={isGiven ? 'white' : themeValue('$primaryColor2')}
                style={styles.face}
              />
              <Text style={[styles.label, isGiven && styles.givenLabel]}>{t(label)}</Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * `given` recolours the border instead of removing it, so a choice keeps its size when it is
 * picked.
 */
const styles = createStyles({
  box: { gap: 12, padding: 20 },
  question: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  choices: { flexDirection: 'row', gap: 10 },
  choice: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  given: { borderColor: '$primaryColor2', backgroundColor: '$primaryColor2' },
  face: { width: 24, height: 24 },
  label: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$13n' },
  givenLabel: { color: 'white' },
});
