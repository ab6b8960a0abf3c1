/*
 * Lets a member turn two wheels, year and month, and confirm the pair. Each turn goes to local
 * state and to the caller at once, while `onDone` hands over a date only when the button is
 * pressed.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { WheelPicker } from '#/platform/pickers/wheelPicker';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { type Expiry, hasExpired, MONTHS, yearsFrom } from './cardRules';

type Props = {
  /**
   * Decides both which years are offered and whether a choice has expired.
   */
  today: Date;
  /** Where the wheels stand at first. */
  selection: Expiry;
  /**
   * Also told of dates that have expired, so this is a position and not yet a choice.
   */
  onTurn: (selection: Expiry) => void;
  onDone: (expiry: Expiry) => void;
};

export function ExpirySheet({ today, selection, onTurn, onDone }: Props) {
  // Read at mount only. After that the sheet moves its own wheels and does not wait for a new
  // `selection`.
  const [expiry, setExpiry] = useState(selection);
  const wheels = [
    { name: 'year', label: t('year'), values: yearsFrom(today) },
    { name: 'month', label: t('monthly-single'), values: MONTHS },
  ] as const;

  const turn = (next: Expiry) => {
    setExpiry(next);
    onTurn(next);
  };

  return (
    <View style={styles.panel}>
      <Text style={styles.title}>{t('creditCardExpDate')}</Text>
      <View style={styles.wheels}>
        {wheels.map(({ name, label, values }) => (
          <WheelPicker
            key={name}
            label={label}
            items={values.map((value) => ({ value, label: value }))}
            value={expiry[name]}
            onChange={(value) => turn({ ...expiry, [name]: value })}
            textStyle={styles.item}
          />
        ))}
      </View>
      <QVButton
        testID="expiry_done"
        label={t('done')}
        disabled={hasExpired(expiry, today)}
        onPress={() => onDone(expiry)}
      />
    </View>
  );
}

const styles = createStyles({
  panel: { gap: 16, paddingHorizontal: 20, paddingBottom: 32 },
  title: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  wheels: { flexDirection: 'row', gap: 12 },
  item: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
});
