import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertToEnglishNum, typedNumber } from '#/core/utils/numbers';
import { type Aged, isGrowing } from '#/phr/shared/age';
import { isWithin, measureRange, sayRange } from '#/phr/shared/measures';
import { QVMeasureField, type QVMeasureFieldHandle } from '#/phr/shared/QVMeasureField';
import { QVSlider, type QVSliderHandle } from '#/ui/fields/QVSlider';
import { QVTextField } from '#/ui/fields/QVTextField';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/** What the sliders span. Whoever is beyond it types the figure. */
export const HEIGHT = {
  name: 'height',
  label: 'preQsHeight',
  unit: 'unit_cm',
  least: 45,
  most: 220,
} as const;
export const WEIGHT = { name: 'weight', label: 'preQsWeight', unit: 'unit_kg', least: 2, most: 200 } as const;
export type Measure = typeof HEIGHT | typeof WEIGHT;

export const isSound = (text: string, person: Aged, measure: Measure): boolean =>
  isWithin(Number(typedNumber(text)), measureRange(measure.name, person));

type Props = {
  person: Aged;
  measure: Measure;
  isOptional?: boolean;
  note?: string;
  text: string;
  onChange: (text: string) => void;
};

/**
 * One value, to type, and for an adult to slide to. A child's dose goes by some hundred grams, which no finger finds on a
 * ruler.
 */
export function SlidingMeasure({ person, measure, isOptional = false, note, text, onChange }: Props) {
  const { name, label, unit, most } = measure;
  const range = measureRange(name, person);
  // Where the ruler begins, "Continue" is open.
  const least = Math.max(measure.least, range.least);
  const field = useRef<QVMeasureFieldHandle>(null);
  const slider = useRef<QVSliderHandle>(null);
  // A number passes through values that are too small while it is typed. Grams are too many at once.
  const [hasLeft, setHasLeft] = useState(false);
  // A finger on its way to "Continue" would change a typed or recorded number: the ruler moves only its own.
  const [slidTo, setSlidTo] = useState('');
  const isStill = text !== '' && text !== slidTo;
  const isToBeSaid = hasLeft || Number(text) > range.most;
  useEffect(() => {
    // The field takes over any text but none.
    if (!text) field.current?.clear();
    slider.current?.updateValue(text);
  }, [text]);

  return (
    <View style={styles.measure}>
      <View style={styles.row}>
        <View style={styles.caption}>
          <Text style={styles.label}>
            {t(label)} <Text style={styles.unit}>{isOptional ? `${t(unit)} ${t('optional')}` : t(unit)}</Text>
          </Text>
          {note ? <Text style={styles.note}>{note}</Text> : null}
        </View>
        <QVMeasureField
          ref={field}
          testID={name}
          name={name}
          person={person}
          mandatory={!isOptional}
          onBlurValidate
          removePlaceHolder
          upperPlaceHolder={t(label)}
          value={text}
          onChangeText={(typed) => onChange(convertToEnglishNum(typed))}
          onFocus={() => setHasLeft(false)}
          onBlur={() => setHasLeft(true)}
          errorStyle={styles.hidden}
          textStyle={styles.number}
          style={styles.field}
        />
      </View>
      {!isGrowing(person) && (
        <>
          <QVSlider
            ref={slider}
            testID={`${name}_slider`}
            minimumValue={least}
            maximumValue={most}
            onValueChange={(value) => {
              setSlidTo(String(value));
              onChange(String(value));
            }}
            containerStyle={[styles.slider, isStill && styles.still]}
          />
          <View aria-hidden style={styles.row}>
            <Text style={styles.bound}>{least}</Text>
            <Text style={styles.bound}>{most}</Text>
          </View>
        </>
      )}
      {isToBeSaid && !isSound(text, person, measure) && !(isOptional && text === '') ? (
        <AnnouncedText accessibilityRole="alert" style={[QVTextField.style.errorLbl, styles.error]}>
          {sayRange({ ...range, most: `${range.most} ${t(unit)}` }, person)}
        </AnnouncedText>
      ) : null}
    </View>
  );
}

const styles = createStyles({
  measure: { marginBottom: 12 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  caption: { flex: 1 },
  note: { color: '$gray3', fontSize: '$12n', lineHeight: 22 },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  unit: { color: '$gray3', fontFamily: '$fontRegularNew' },
  field: { width: 84, marginBottom: -8 },
  number: { fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  error: { marginTop: 4, marginBottom: 0 },
  hidden: { display: 'none' },
  slider: { margin: 0 },
  still: { opacity: 0.5, pointerEvents: 'none' },
  bound: { minWidth: 30, color: '$gray3', fontSize: '$10n', textAlign: 'center' },
});
