import { type Ref, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';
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
};

type Props = {
  ref?: Ref<QVGenderSelectorHandle>;
  /** The choice at the start. */
  selected?: Gender | '' | null;
  onChoose?: (gender: Gender) => void;
};

export function QVGenderSelector({ ref, selected, onChoose }: Props) {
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
  }));

  return (
    <View>
      <View accessibilityRole="radiogroup" style={styles.row}>
        {(['female', 'male'] as const).map((choice) => (
          <Choice key={choice} choice={choice} selected={gender === choice} onPress={() => choose(choice)} />
        ))}
      </View>
      {error !== '' && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {error}
        </AnnouncedText>
      )}
    </View>
  );
}

type ChoiceProps = { choice: Gender; selected: boolean; onPress: () => void };

function Choice({ choice, selected, onPress }: ChoiceProps) {
  return (
    <Pressable
      testID={`${choice}Btn`}
      accessibilityRole="radio"
      accessibilityLabel={t(choice)}
      aria-checked={selected}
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
