import { type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { takesTurns, tellsOtherwise } from '#/core/medicine/byDay';
import { daysOf, hasEnded, needsUnit } from '#/core/medicine/course';
import { frequencies, frequencyText, isOnlyForNeed } from '#/core/medicine/frequency';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate, isoDay, namedDay } from '#/core/utils/dates';
import { untilTold } from '#/home/shared/confirmed';
import { QVButton } from '#/ui/buttons/QVButton';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { useNow } from '#/ui/hooks/useToday';
import { askToGoOn, askWhether } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { AnnouncedText } from '#/ui/text/announcements';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { isAlike } from '../shared/sameMedicine';
import { alarmsNeed } from '../shared/tellOfSilence';
import { askTaker } from './askTaker';
import { DoseRows } from './DoseRows';
import { DrugNameField } from './DrugNameField';
import {
  closeHours,
  courseOf,
  type DrugEntry,
  dayToAwait,
  firstMissing,
  givenTo,
  hourChosenTwice,
  hourInOtherPart,
  mayHaveBegun,
  possibleBegins,
  willRing,
  withEnd,
} from './drugEntry';
import { RequiredField } from './RequiredField';
import { reminderEditor, reminderOf } from './saveReminder';
import { sayAlarm } from './sayAlarm';
import { isWanted } from './secondAlarm';

type Props = {
  /** Which reminder it is: what was begun for another stays with that. */
  subject: string | number;
  /** Who takes the medicine. */
  phrId?: PhrId;
  /** What the form holds at first. */
  start: () => DrugEntry;
  isNameFixed?: boolean;
  /** What the server has of it. */
  known?: DrugReminder;
  /** Whether another alarm is meant to ring beside this one. */
  isChosen?: (other: DrugReminder) => boolean;
  saveLabel: string;
  /** Gets only an entry that is complete, with who takes it, and tells whether the server has it. */
  onSave: (entry: DrugEntry, phrId?: PhrId) => Promise<boolean>;
  onSaved: () => void;
  /** Stands above the fields. */
  children: ReactNode;
};

/** A drug, how often and when it is taken, and until when. */
export function DrugForm(props: Props) {
  const { subject, phrId, start, isNameFixed, known, isChosen, saveLabel, onSave, onSaved, children } = props;
  const { bottom } = useSafeAreaInsets();
  const [first] = useState(start);
  const { draft, change, drop, writtenAt } = useFormDraft('reminder', subject, first);
  // An alarm that is set around midnight falls on the next day by then.
  const now = useNow();
  const entry = withEnd(draft);
  /** With what was never saved, if there was any. */
  const [opened] = useState(draft);
  const [checks, setChecks] = useState(0);
  const { scrollView, placeOf, show } = useFieldPlaces();
  /** The field of the date comes last, where it would not be seen to appear. */
  const isDateNew = useRef(false);

  /**
   * What the member has agreed to, and how the alarm is changed in whose place it comes. A new one may be there since, where
   * only the answer was lost: it is no second one.
   */
  const wanted = useRef<{ asked?: string; edit?: typeof onSave }>({});

  const [save, isSaving] = useAction(async () => {
    setChecks(checks + 1);
    // An hour that was still to come may have passed since it was chosen.
    const typed = withEnd(draft);
    const missing = firstMissing(typed, phrId);
    if (missing) return show(missing);
    if (!known && !willRing(typed)) return QVAlert.show({ title: t('lastDoseHasPassed') });
    const twice = hourChosenTwice(typed);
    if (twice) return QVAlert.show({ title: t('twoDosesAtOnce', twice) });
    const close = closeHours(typed);
    const isNew = String(close) !== String(closeHours(first));
    const answers = { yes: t('goByThisOne'), no: t('back') };
    if (close && isNew && !(await askWhether({ title: t('dosesAreClose', ...close), ...answers }))) return;
    const other = hourInOtherPart(typed);
    if (other && !(await askWhether({ title: t('doseIsForOtherHour', ...other), ...answers }))) return;
    // Of a medicine that the form has opened with, that is settled.
    const takerId = first.name ? phrId : await askTaker(phrId);
    if (phrId && !takerId) return;
    const complete = givenTo(typed, takerId, phrId);
    const { name, frequency } = complete;
    const next = frequency !== known?.frequency && dayToAwait(complete);
    const alarm = reminderOf(complete, { qvo_drug_reminder_id: 0, ...known, name, phr_id: takerId });
    const ringing = { ...courseOf(complete, isoDay(), known), lastDay: complete.end_date };
    // Many copy the whole label into the name.
    const typedIn = [name, ...ringing.doses.map(({ quantity }) => quantity)];
    const isBegun = opened.end_date || opened.times.some(({ quantity }) => quantity);
    const isForOther =
      !known && isBegun && opened.name && !isAlike({ names: [opened.name] }, { names: [name] });
    const advice = [
      isForOther && t('alarmBegunForOther', leftToRight(opened.name)),
      typedIn.some((one) => tellsOtherwise(one, ringing)) &&
        t(typedIn.some(takesTurns) ? 'alarmForEachAmount' : 'alarmGoesByFields'),
      !first.name && typedIn.some(isOnlyForNeed) && t('alarmRingsAnyway'),
    ].filter(Boolean);
    const caution = next
      ? ([t('nextDoseIsOn', namedDay(next)), t('alarmWouldRingBefore')] as const)
      : advice.length > 0 &&
        ([sayAlarm({ ...alarm, next_reminder: ringing.nextDay }, name), advice.join('\n\n')] as const);
    if (caution && !(await askToGoOn(...caution, saveLabel))) return;
    const text = sayAlarm(alarm, name);
    const confirmed = {
      kind: 'alarm',
      sent: { ...alarm, times: complete.times },
      text,
      begin: { name: 'QVPhrDrugs', params: { phrId } },
      draft: { key: `reminder/${subject}`, writtenAt },
    } as const;
    const isSaved = await untilTold(confirmed, async () => {
      const asked = known ? text : `${takerId} ${name}`;
      if (wanted.current.asked !== asked) {
        const answer = await isWanted(complete, takerId, known, isChosen);
        if (!answer) return false;
        const askAgain = () => {
          wanted.current = {};
        };
        wanted.current = { asked, edit: answer === true ? undefined : reminderEditor(answer, askAgain) };
      }
      return (wanted.current.edit ?? onSave)(complete, takerId);
    });
    if (!isSaved) return;
    drop();
    onSaved();
  });

  const isOver = hasEnded(entry.end_date);
  const { prescribed } = draft;
  const endsOnDay = typeof entry.end_date === 'string';
  const begins = prescribed && mayHaveBegun(draft) ? possibleBegins(prescribed) : [];
  const sayBegun = (at: number) => t('medicineBegan', formatDate(at, 'D MMMM'));
  const beginsNow = t('medicineBeginsNow');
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
        <Text style={styles.hint}>{alarmsNeed('drugReminders')}</Text>
        {isNameFixed ? (
          <QVTextField
            disabled
            placeholder={t('phr_add_drugs_name')}
            defaultValue={entry.name}
            textStyle={styles.fixedName}
          />
        ) : (
          <View {...placeOf('name')}>
            <DrugNameField name={entry.name} drugId={entry.drugId} checks={checks} onChange={change} />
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
          {entry.frequency !== '' && entry.frequency !== 'daily' && (
            <AnnouncedText style={styles.hint}>{daysText(entry, isoDay(now), known)}</AnnouncedText>
          )}
        </View>
        <DoseRows
          needsUnit={needsUnit(entry.name, phrId)}
          rows={entry.times}
          quantities={entry.quantities}
          checks={checks}
          placeOf={placeOf}
          onChange={(changed) => change((last) => ({ times: changed(last.times) }))}
        />
        <View {...placeOf('stopKind')}>
          <RequiredField
            type="list"
            testID="stopKind"
            checks={checks}
            placeholder={t('drugsAdd_stop_drug')}
            list={[forLife, untilDate]}
            defaultValue={endsOnDay ? untilDate : entry.end_date === null ? forLife : ''}
            onChangeText={(text) => {
              isDateNew.current = text === untilDate && !endsOnDay;
              change({ prescribed: null, end_date: text === forLife ? null : (entry.end_date ?? '') });
            }}
          />
        </View>
        {endsOnDay && (
          <View
            onLayout={(event) => {
              placeOf('stopDate').onLayout(event);
              if (isDateNew.current) show('stopDate');
              isDateNew.current = false;
            }}
          >
            {prescribed && begins.length > 0 && (
              <RequiredField
                type="list"
                testID="hasBegun"
                checks={checks}
                placeholder={t('hasMedicineBegun')}
                list={[beginsNow, ...begins.map(sayBegun)]}
                defaultValue={
                  prescribed.hasBegun
                    ? sayBegun(prescribed.since ?? prescribed.at)
                    : prescribed.hasBegun === false
                      ? beginsNow
                      : ''
                }
                onChangeText={(text) => {
                  const since = begins.find((at) => sayBegun(at) === text);
                  change({ prescribed: { ...prescribed, hasBegun: since !== undefined, since } });
                }}
              />
            )}
            {(begins.length === 0 || prescribed?.hasBegun !== undefined) && (
              <RequiredField
                // It keeps its own text.
                key={prescribed ? entry.end_date : String(isOver)}
                type="date"
                testID="stopDate"
                checks={checks}
                placeholder={t('drugsAdd_enter_date')}
                defaultValue={isOver ? '' : (entry.end_date ?? '')}
                isAhead
                onChangeText={(end_date) => change({ end_date, prescribed: null })}
              />
            )}
          </View>
        )}
      </KeyboardScrollView>
      <QVButton label={saveLabel} loading={isSaving} onPress={save} containerStyle={styles.save} />
    </View>
  );
}

function daysText(entry: DrugEntry, today: string, known?: DrugReminder): string {
  const days = daysOf(courseOf(entry, today, known));
  const which = days === frequencyText(entry.frequency) ? t('dayAfterSaving') : `${days}.`;
  return `${which} ${t(known ? 'otherDayAnew' : 'otherAlarmDay')}`;
}

const styles = createStyles({
  screen: { flex: 1 },
  content: { padding: 16, paddingBottom: 0 },
  hint: { marginBottom: 16, color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  fixedName: { color: '$gray2' },
  save: { margin: 16, marginTop: 10 },
});
