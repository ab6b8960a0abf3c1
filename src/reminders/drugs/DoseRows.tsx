import { useState } from 'react';
import { View } from 'react-native';

import { amountText, withUnit } from '#/core/medicine/course';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertTo12 } from '#/core/utils/dates';
import { plainNumbers } from '#/core/utils/numbers';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import type { FieldPlaces } from '#/ui/fields/fieldPlaces';
import { askToDelete } from '#/ui/overlays/askFirst';
import { type DoseRow, emptyRow } from './drugEntry';
import { RequiredField } from './RequiredField';

/** Of tablets. Others are called by their brand alone, and two puffs would be two tablets to the next doctor. */
const PIECES = ['0.25', '0.5', '1', '1.5', '2', '2.5', '3', '1 puff', '2 puffs', '1 injection', '1 sachet'];
/**
 * Whatever tells an amount in words: "a thin layer", "by reading". Without its unit, 20 could be tablets, and "1x3" would ring
 * once.
 */
const DOSE = /(?!x)\p{L}/iu;

const labelOf = (quantity: string) => amountText(withUnit(quantity));

type Props = {
  /** Else a number alone counts tablets, which are offered. */
  needsUnit: boolean;
  rows: DoseRow[];
  /** To choose from, beside those of the rows. */
  quantities?: string[];
  checks: number;
  /** Where a row stands in the form, by its key. */
  placeOf: FieldPlaces['placeOf'];
  onChange: (change: (rows: DoseRow[]) => DoseRow[]) => void;
};

/** The doses of a day. There is always at least one row. */
export function DoseRows({ needsUnit, rows, quantities = [], checks, placeOf, onChange }: Props) {
  // What the doctor has prescribed, or the member has typed before, stays on offer: "10 ml".
  const [known] = useState(() => [
    ...new Set([...rows.map(({ quantity }) => quantity), ...quantities].filter(Boolean)),
  ]);
  const isOther = (quantity: string) => !PIECES.some((one) => labelOf(one) === labelOf(quantity));
  const offered = needsUnit ? known.filter((one) => !Number(one)) : [...known.filter(isOther), ...PIECES];
  const [typedKeys, setTypedKeys] = useState<string[]>([]);
  /** It stands above the button that has added it, where nobody who hears the form would look for it. */
  const [addedKey, setAddedKey] = useState<string>();
  const fill = (key: string, fields: Partial<DoseRow>) =>
    onChange((all) => all.map((row) => (row.key === key ? { ...row, ...fields } : row)));

  const add = () => {
    const row: DoseRow = { ...emptyRow(), type: 'create' };
    setAddedKey(row.key);
    onChange((all) => [...all, row]);
  };

  const remove = (key: string) => {
    const fresh = emptyRow();
    onChange((all) => (all.length > 1 ? all.filter((row) => row.key !== key) : [fresh]));
  };
  /** The bin lies beside the fields, and an alarm that is gone rings for nobody. */
  const askToRemove = (dose: string, key: string) => askToDelete(dose, () => remove(key));

  const choose = (key: string, label: string) => {
    const quantity = offered.find((one) => labelOf(one) === label) ?? '';
    if (!quantity) setTypedKeys([...typedKeys, key]);
    fill(key, { quantity });
  };

  return (
    <>
      {rows.map(({ key, time, quantity, qvo_drug_reminder_time_id: isSaved }, index) => (
        <View key={key} {...placeOf(key)} testID={`item_${index}`} style={styles.row}>
          <RequiredField
            type="time"
            autoFocus={key === addedKey}
            testID={`time_${index}`}
            checks={checks}
            placeholder={rows.length > 1 ? t('timeOfDose', index + 1) : t('drugsAdd_time')}
            defaultValue={time}
            onChangeText={(chosen) => fill(key, { time: chosen })}
            style={styles.field}
          />
          {typedKeys.includes(key) || offered.length === 0 ? (
            <RequiredField
              // Without a key of its own it would take over the text of the list.
              key="typed"
              // Else it comes while the name is being typed.
              autoFocus={typedKeys.includes(key)}
              testID={`quantity_${index}`}
              checks={checks}
              placeholder={rows.length > 1 ? t('quantityOfDose', index + 1) : t('doseEachTime')}
              regex={[{ regex: DOSE, msg: t('numberThenUnit') }]}
              onChangeText={(typed) => fill(key, { quantity: DOSE.test(typed) ? plainNumbers(typed) : '' })}
              style={styles.field}
            />
          ) : (
            <RequiredField
              type="list"
              testID={`quantity_${index}`}
              checks={checks}
              list={[...offered.map(labelOf), t('otherDose')]}
              placeholder={rows.length > 1 ? t('quantityOfDose', index + 1) : t('drugsAdd_quantity')}
              defaultValue={needsUnit && Number(quantity) ? '' : labelOf(quantity)}
              onChangeText={(label) => choose(key, label)}
              style={styles.field}
            />
          )}
          <IconButton
            isField
            icon="ic_delete_reskin"
            testID={`clearItem_${index}`}
            label={time ? t('deleteDoseAt', convertTo12(time, true)) : t('deleteDoseNumber', index + 1)}
            onPress={() =>
              isSaved ? askToRemove(doseText(convertTo12(time, true), labelOf(quantity)), key) : remove(key)
            }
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
  // With large texts the two fields of a dose stand below each other.
  field: { growsFrom: 95 },
  // Level with the fields' boxes, under their captions.
  remove: { marginTop: 29 },
});
