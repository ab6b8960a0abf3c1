import { useState } from 'react';
import { View } from 'react-native';

import { amountText } from '#/core/medicine/course';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertTo12 } from '#/core/utils/dates';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import type { FieldPlaces } from '#/ui/fields/fieldPlaces';
import { useGrown } from '#/ui/hooks/useGrown';
import { type DoseRow, emptyRow, QUANTITIES } from './drugEntry';
import { RequiredField } from './RequiredField';

type Props = {
  rows: DoseRow[];
  checks: number;
  /** Where a row stands in the form, by its key. */
  placeOf: FieldPlaces['placeOf'];
  onChange: (change: (rows: DoseRow[]) => DoseRow[]) => void;
};

/** The doses of a day. There is always at least one row. */
export function DoseRows({ rows, checks, placeOf, onChange }: Props) {
  // What the doctor has prescribed, or the member has typed before, stays on offer: "10 ml".
  const [quantities] = useState(() => [
    ...new Set(rows.map(({ quantity }) => quantity).filter((one) => one && !QUANTITIES.includes(one))),
    ...QUANTITIES,
  ]);
  const [typedKeys, setTypedKeys] = useState<string[]>([]);
  const fill = (key: string, fields: Partial<DoseRow>) =>
    onChange((all) => all.map((row) => (row.key === key ? { ...row, ...fields } : row)));

  // With large texts the two fields of a dose stand below each other.
  const field = [styles.field, { flexBasis: useGrown(95) }];

  const add = () => {
    const row: DoseRow = { ...emptyRow(), type: 'create' };
    onChange((all) => [...all, row]);
  };

  const remove = (key: string) => {
    const fresh = emptyRow();
    onChange((all) => (all.length > 1 ? all.filter((row) => row.key !== key) : [fresh]));
  };

  const choose = (key: string, label: string) => {
    const quantity = quantities.find((one) => amountText(one) === label) ?? '';
    if (!quantity) setTypedKeys([...typedKeys, key]);
    fill(key, { quantity });
  };

  return (
    <>
      {rows.map(({ key, time, quantity }, index) => (
        <View key={key} {...placeOf(key)} testID={`item_${index}`} style={styles.row}>
          <RequiredField
            type="time"
            testID={`time_${index}`}
            checks={checks}
            placeholder={t('drugsAdd_time')}
            defaultValue={time}
            onChangeText={(chosen) => fill(key, { time: chosen })}
            style={field}
          />
          {typedKeys.includes(key) ? (
            <RequiredField
              testID={`quantity_${index}`}
              checks={checks}
              placeholder={t('doseWithUnit')}
              onChangeText={(typed) => fill(key, { quantity: convertToEnglishNum(typed.trim()) })}
              style={field}
            />
          ) : (
            <RequiredField
              type="list"
              testID={`quantity_${index}`}
              checks={checks}
              list={[...quantities.map(amountText), t('otherDose')]}
              placeholder={t('drugsAdd_quantity')}
              defaultValue={amountText(quantity)}
              onChangeText={(label) => choose(key, label)}
              style={field}
            />
          )}
          <IconButton
            isField
            icon="ic_delete_reskin"
            testID={`clearItem_${index}`}
            label={time ? t('deleteDoseAt', convertTo12(time, true)) : t('deleteDoseNumber', index + 1)}
            onPress={() => remove(key)}
            style={styles.remove}
          />
        </View>
      ))}
      <View style={styles.add}>
        <AddRow label={t('drugsAdd_add_another_time')} onPress={add} />
      </View>
    </>
  );
}

const styles = createStyles({
  add: { marginBottom: 24 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', columnGap: 8 },
  field: { flex: 1, maxWidth: '100%' },
  // Level with the fields' boxes, under their captions.
  remove: { marginTop: 29 },
});
