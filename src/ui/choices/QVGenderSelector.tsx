import { type Ref, useImperativeHandle, useState } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { RoundMark } from './RoundMark';

export type Gender = 'male' | 'female';

export type QVGenderSelectorHandle = {
  /** Empty while nothing is chosen. */
  value(): Gender | '';
  /** False while nothing is chosen; then it says so below the choices, unless `show` is off. */
  validate(show?: boolean): boolean;
  showErrorMsg(text: string): void;
  selectMale(): void;
  selectFemale(): void;
};

type Props = {
  ref?: Ref<QVGenderSelectorHandle>;
  /** The choice at the start. */
  selected?: Gender | '' | null;
  onChoose?: (gender: Gender) => void;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  errorStyle?: StyleProp<TextStyle>;
};

export function QVGenderSelector(props: Props) {
  const { ref, selected, onChoose, disabled = false, style, errorStyle } = props;
  const [gender, setGender] = useState<Gender | ''>(selected ?? '');
  const [error, setError] = useState('');

  const choose = (chosen: Gender) => {
    setGender(chosen);
    setError('');
    onChoose?.(chosen);
  };

  useImperativeHandle(ref, () => ({
    value: () => gender,
    validate(show = true) {
      if (gender || show) setError(gender ? '' : t('requiredField'));
      return gender !== '';
    },
    showErrorMsg: setError,
    selectMale: () => choose('male'),
    selectFemale: () => choose('female'),
  }));

  return (
    <View>
      <View accessibilityRole="radiogroup" style={[styles.row, style]}>
        {(['female', 'male'] as const).map((choice) => (
          <Choice
            key={choice}
            choice={choice}
            selected={gender === choice}
            disabled={disabled}
            onPress={() => choose(choice)}
          />
        ))}
      </View>
      {error !== '' && (
        <AnnouncedText accessibilityRole="alert" style={[styles.error, errorStyle]}>
          {error}
        </AnnouncedText>
      )}
    </View>
  );
}

type ChoiceProps = { choice: Gender; selected: boolean; disabled: boolean; onPress: () => void };

function Choice({ choice, selected, disabled, onPress }: ChoiceProps) {
  return (
    <Pressable
      testID={`${choice}Btn`}
      accessibilityRole="radio"
      accessibilityLabel={t(choice)}
      aria-checked={selected}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.choice, pressed && styles.pressed]}
    >
      <RoundMark
        testID={`${choice}Checked`}
        selected={selected}
        icon="ic_gray_check"
        size={28}
        color={themeValue('$gray5')}
      />
      <Text style={[styles.label, selected && styles.labelOn]}>{t(choice)}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 20, marginTop: 10 },
  choice: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  pressed: { opacity: 0.6 },
  label: { fontSize: 14 },
  labelOn: { color: '$gray2', fontFamily: '$fontBoldNew' },
  error: { flexShrink: 1, marginTop: 2, color: '$red1', fontSize: '$12n' },
});
