/*
 * Draws the doses of a day as rows of a time, a quantity and a delete button, with a button under
 * them that adds a row. The rows themselves are kept by the parent. Each change goes up as a
 * function from the old list to the new one, so it does not rest on the list that was last drawn.
 * Changes find their row by its key, while the position serves only labels and test ids.
 */
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { convertTo12 } from '#/core/time/dates';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import type { FieldPlaces } from '#/ui/fields/fieldPlaces';
import { useGrown } from '#/ui/hooks/useGrown';
import { type DoseRow, emptyRow, QUANTITIES } from './drugEntry';
import { RequiredField } from './RequiredField';

type Props = {
  rows: DoseRow[];
  /**
   * Handed on to both fields of each row. DrugForm raises it by one at every press of its save
   * button.
   */
  checks: number;
  /** Where a row stands in the form, by its key. */
  placeOf: FieldPlaces['placeOf'];
  onChange: (change: (rows: DoseRow[]) => DoseRow[]) => void;
};

/** The doses of a day. There is always at least one row. */
export function DoseRows({ rows, checks, placeOf, onChange }: Props) {
  // Merges the given fields into one row and leaves the others as they are. A key that is no
  // longer in the list changes nothing.
  const fill = (key: string, fields: Partial<DoseRow>) =>
    onChange((all) => all.map((row) => (row.key === key ? { ...row, ...fields } : row)));

  // With large texts the two fields of a dose stand below each other.
  const field = [styles.field, { flexBasis: useGrown(95) }];

  const add = () => {
    // The type stands after the spread, so it wins over one that emptyRow might set.
    const row: DoseRow = { ...emptyRow(), type: 'create' };
    onChange((all) => [...all, row]);
  };

  const remove = (key: string) => {
    // Made outside the function passed up, so that running that function twice would still give
    // the same row.
    const fresh = emptyRow();
    // Of two rows the filter leaves one. A single row is replaced by the fresh one, so the list
    // cannot become empty here.
    onChange((all) => (all.length > 1 ? all.filter((row) => row.key !== key) : [fresh]));
  };

  // A row without a time is named by its number for screen readers, counted from one: index 0 is
  // dose 1.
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
          <RequiredField
            type="list"
            testID={`quantity_${index}`}
            checks={checks}
            list={QUANTITIES}
            placeholder={t('drugsAdd_quantity')}
            defaultValue={quantity}
            onChangeText={(chosen) => fill(key, { quantity: chosen })}
            style={field}
          />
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
