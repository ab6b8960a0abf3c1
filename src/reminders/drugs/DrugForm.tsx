/*
 * Keeps a drug entry while it is edited and draws its fields: name, frequency, doses and the end
 * of the course. Every field writes into one shared set of fields, from which withEnd derives the
 * entry to show. Saving derives it once more, points to the first field that is missing, and
 * otherwise hands the entry to onSave. The caller thus decides what saving means, and onSaved runs
 * only after it has succeeded.
 */
import { type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { hasEnded } from '#/core/medicine/course';
import { frequencies, frequencyText } from '#/core/medicine/frequency';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useFields } from '#/ui/hooks/useFields';
import { DoseRows } from './DoseRows';
import { DrugNameField } from './DrugNameField';
import { type DrugEntry, firstMissing, withEnd } from './drugEntry';
import { RequiredField } from './RequiredField';

type Props = {
  /** What the form holds at first. */
  start: () => DrugEntry;
  /**
   * The name then stands in a disabled field and cannot be changed here, so start has to supply
   * it.
   */
  isNameFixed?: boolean;
  saveLabel: string;
  /** Gets only an entry that is complete, and tells whether the server has it. */
  onSave: (entry: DrugEntry) => Promise<boolean>;
  /**
   * Runs once onSave has resolved to true. After false the form stays open with what was entered.
   */
  onSaved: () => void;
  /** Stands above the fields. */
  children: ReactNode;
};

/** A drug, how often and when it is taken, and until when. */
export function DrugForm(props: Props) {
  const { start, isNameFixed, saveLabel, onSave, onSaved, children } = props;
  const { bottom } = useSafeAreaInsets();
  // Takes either some fields to replace or a function of the last fields. The dose rows use the
  // latter.
  const [fields, change] = useFields(start);
  // Derived anew at each render and not stored, so it follows every change of the fields.
  const entry = withEnd(fields);
  // A count and not a flag, so that each press of save hands the fields a new value: 0, 1, 2. A
  // flag would stay true from the first press on.
  const [checks, setChecks] = useState(0);
  const { scrollView, placeOf, show } = useFieldPlaces();
  /** The field of the date comes last, where it would not be seen to appear. */
  const isDateNew = useRef(false);

  const [save, isSaving] = useAction(async () => {
    // Comes before the check, so that the required fields get the new count also when saving stops
    // at a missing one.
    setChecks(checks + 1);
    // An hour that was still to come may have passed since it was chosen.
    const complete = withEnd(fields);
    // The result goes to show, so it has to be a name registered through placeOf: a fixed one such
    // as 'frequency', or the key of a dose row.
    const missing = firstMissing(complete);
    if (missing) return show(missing);
    // The form says nothing about a refusal itself. Telling the user is left to onSave.
    if (!(await onSave(complete))) return;
    onSaved();
  });

  // A date that has passed is shown as an empty field, to be chosen anew. While prescribed is set,
  // the date field is keyed by the date, so a newly derived end restarts it. After a choice by
  // hand the key changes only with isOver, and the field is otherwise left alone.
  const isOver = hasEnded(entry.end_date);
  // The list reports the chosen text, not a key, so the choice is recognised by comparing it with
  // these same strings.
  const forLife = t('drugsAdd_forever_drug');
  const untilDate = t('drugsAdd_until_date');
  return (
    <View style={[styles.screen, { paddingBottom: bottom }]}>
      <KeyboardScrollView
        ref={scrollView}
        testID="DrugsEditScroll"
        roomBelowField={120}
        contentContainerStyle={styles.content}
      >
        {children}
        {isNameFixed ? (
          <QVTextField
            disabled
            placeholder={t('phr_add_drugs_name')}
            defaultValue={entry.name}
            textStyle={styles.fixedName}
          />
        ) : (
          <View {...placeOf('name')}>
            <DrugNameField name={entry.name} checks={checks} onChange={(name) => change({ name })} />
          </View>
        )}
        <View {...placeOf('frequency')}>
          <RequiredField
            type="list"
            testID="frequency"
            checks={checks}
            placeholder={t('drugsAdd_frequency_time')}
            list={frequencies.map(({ label }) => t(label))}
            defaultValue={frequencyText(entry.frequency)}
            onChangeText={(text) =>
              change({ frequency: frequencies.find(({ label }) => t(label) === text)?.key })
            }
          />
        </View>
        <DoseRows
          rows={entry.times}
          checks={checks}
          placeOf={placeOf}
          onChange={(changed) => change((last) => ({ times: changed(last.times) }))}
        />
        <QVTextField
          type="list"
          testID="stopKind"
          placeholder={t('drugsAdd_stop_drug')}
          list={[forLife, untilDate]}
          defaultValue={entry.end_date === null ? forLife : untilDate}
          onChangeText={(text) => {
            // True only on the step from "for life" to a date. Choosing the date option again,
            // with a date already there, does not move the form.
            isDateNew.current = text === untilDate && entry.end_date === null;
            // Null means for life, while an empty text means a date that is still to be chosen,
            // which keeps the date field on show. Coming from null gives '', and a date that was
            // there stays.
            change({ prescribed: null, end_date: text === forLife ? null : (entry.end_date ?? '') });
          }}
        />
        {entry.end_date !== null && (
          <View
            onLayout={(event) => {
              // This view needs a layout handler of its own, so the one from placeOf is called by
              // hand. It has to run before show, which needs the place.
              placeOf('stopDate').onLayout(event);
              if (isDateNew.current) show('stopDate');
              // Cleared after the first layout, or a later one, as when a dose row is added above,
              // would jump to the date again.
              isDateNew.current = false;
            }}
          >
            <RequiredField
              // It keeps its own text.
              key={fields.prescribed ? entry.end_date : String(isOver)}
              type="date"
              testID="stopDate"
              checks={checks}
              removePlaceHolder
              placeholder={t('drugsAdd_enter_date')}
              defaultValue={isOver ? '' : entry.end_date}
              minDate={new Date()}
              onChangeText={(end_date) => change({ end_date, prescribed: null })}
            />
          </View>
        )}
      </KeyboardScrollView>
      <QVButton label={saveLabel} loading={isSaving} onPress={save} containerStyle={styles.save} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  content: { padding: 16, paddingBottom: 0 },
  fixedName: { color: '$gray2' },
  save: { margin: 16, marginTop: 10 },
});
