import { useWindowDimensions, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { generateStringArray } from '#/core/utils/lists';
import { WheelPicker } from '#/platform/pickers/wheelPicker';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { look } from '../ToolPage';
import { type Activity, activityLevels, type CalorieAnswers } from './calories';

type Question<Value> = { title: string; value?: Value; onValue: (value: Value) => void };

const WHEEL_ROW = 60;
/** A lower window has room for five rows of the wheel, not seven. */
const TALL_WINDOW = 780;

type NumberProps = Required<Question<number>> & { hint: string; min: number; max: number };

export function NumberQuestion({ title, hint, min, max, value, onValue }: NumberProps) {
  const rows = useWindowDimensions().height >= TALL_WINDOW ? 7 : 5;
  const items = generateStringArray(min, max).map((label) => ({ label, value: Number(label) }));
  return (
    <View style={[look.row, { minHeight: rows * WHEEL_ROW }]}>
      <Text style={[look.grow, styles.hint]}>{hint}</Text>
      <View style={styles.wheel}>
        <WheelPicker
          label={title}
          items={items}
          value={value}
          onChange={onValue}
          itemHeight={WHEEL_ROW}
          visibleItems={rows}
          textStyle={styles.number}
          chosenColor={themeValue('$primaryColor')}
        />
      </View>
      <View style={look.grow} />
    </View>
  );
}

export function PickGender({ title, value, onValue }: Question<CalorieAnswers['gender']>) {
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={title} style={styles.genders}>
      {(['male', 'female'] as const).map((gender) => (
        <Pressable
          key={gender}
          accessibilityRole="radio"
          accessibilityLabel={t(gender)}
          aria-checked={gender === value}
          onPress={() => onValue(gender)}
        >
          <View style={[styles.tile, gender === value && styles.chosenTile]}>
            <QVImage
              source={`ic_gender_${gender}`}
              tintColor={gender === value ? 'white' : themeValue('$gray1')}
              style={styles.genderIcon}
            />
          </View>
          <Text style={[look.title, look.centred]}>{t(gender)}</Text>
        </Pressable>
      ))}
    </View>
  );
}

export function ActivityList({ value, onValue }: Omit<Question<Activity>, 'title'>) {
  const rows = Object.entries(activityLevels).map(([level, { title, subtitle }]) => ({
    value: Number(level) as Activity,
    label: `${t(title)}, ${t(subtitle)}`,
    textBox: (
      <View style={styles.activity}>
        <Text style={look.title}>{t(title)}</Text>
        <Text style={look.note}>{t(subtitle)}</Text>
      </View>
    ),
  }));
  return (
    <QVRadioList
      mode="icon"
      data={rows}
      defaultValue={value}
      onValueChange={onValue}
      style={look.choice}
      containerStyle={look.choices}
    />
  );
}

const styles = createStyles({
  hint: { color: '$gray3', fontSize: '$26n', textAlign: 'center' },
  wheel: { width: 120, minHeight: 72, flexDirection: 'row' },
  number: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: 30 },
  genders: { flexDirection: 'row', justifyContent: 'center', gap: 24, marginTop: 24 },
  tile: {
    width: 132,
    height: 132,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 8,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 15,
    backgroundColor: 'white',
  },
  chosenTile: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  genderIcon: { width: 64, height: 64 },
  activity: { flex: 1, paddingHorizontal: 12, paddingVertical: 8 },
});
