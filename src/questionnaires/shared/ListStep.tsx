import { useState } from 'react';
import { LayoutAnimation, View } from 'react-native';

import type { PhrId, PhrPerson, PhrRecord } from '#/core/records/health';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { isListed, labelOf, type NewRecord, rowIdOf, rowsOf, titleOf } from '#/phr/shared/recordLists';
import { searchList } from '#/phr/shared/searchList';
import { useRemoval } from '#/phr/shared/useRemoval';
import { unlisted } from '#/reminders/shared/medicinesNow';
import {
  askWhetherGone,
  askWhichGoes,
  formersOf,
  keptByAlarm,
  offerToDeleteRecord,
} from '#/reminders/shared/stopMedicine';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { askWhich } from '#/ui/overlays/askFirst';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { StepButton } from '../steps/StepButton';
import { commonEntries, type HistoryKind, type ListLabels, listLabels } from './commonEntries';

type Props = {
  list: HistoryKind;
  title: string;
  titleID?: string;
  labels?: ListLabels;
  /** Common entries, to tick. */
  suggestions?: NewRecord[];
  /** Whose list it is. Without anybody the answer goes elsewhere, and starts empty. */
  person?: PhrPerson;
  /** Chosen from the start. */
  start?: NewRecord[];
  /** "None" was the answer before the member came back to the step. */
  wasDenied?: boolean;
  /** Hears of each choice, for a host that keeps them while the step is closed. */
  onChoose?: (chosen: NewRecord[]) => void;
  /** "Next" answers without a choice too. */
  isOptional?: boolean;
  isCdm?: boolean;
  /** Gets what is new, each in the order in which it was chosen. */
  onNext: (chosen: { suggested: NewRecord[]; picks: NewRecord[] }) => Promise<void> | void;
  onNone: () => Promise<void> | void;
  /** Of whom it is told, where the answer doesn't go into their record. */
  phrId?: PhrId;
};

const isSame = (one: NewRecord, other: NewRecord) =>
  one.id || other.id ? isSameId(one.id, other.id) : one.title === other.title;

/**
 * Asks for one list of a medical history. What is on record stands there, and goes only by its own button. Common
 * entries can be ticked, others are searched, and what the search doesn't know is taken in words. "None" is ticked like
 * them: a button would lie where the step before had its own, and a second press there would answer for the patient.
 */
export function ListStep(props: Props) {
  const { list, title, labels = listLabels[list], person = {}, isOptional, isCdm, onNext, onNone } = props;
  const [chosen, setChosen] = useState(props.start ?? []);
  const [shown, setShown] = useState(chosen);
  const [isDenied, setIsDenied] = useState(props.wasDenied ?? false);
  const { isLeft, remove, askToRemove } = useRemoval(list, person.phr_id);

  const rows = (rowsOf(person, list) ?? []).filter(isLeft);
  const suggestions = (props.suggestions ?? commonEntries(list)).filter((one) => !isListed(rows, list, one));
  const isChosen = (record: NewRecord) => chosen.some((one) => isSame(one, record));
  const isSuggested = (record: NewRecord) => suggestions.some((one) => isSame(one, record));
  const picks = chosen.filter((one) => !isSuggested(one));
  const hasAny = rows.length > 0 || chosen.length > 0;
  // It may have been recorded since.
  const isNone = isDenied && !hasAny;
  // A bare "yes" on record may be left of a row that was deleted.
  const isAnswered = isNone || hasAny || isOptional;

  const choose = (records: NewRecord[]) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setChosen(records);
    // What is unticked keeps its place: else "None" would come there, and whoever ticks it again would deny it.
    setShown([...shown, ...records.filter((one) => !shown.some((other) => isSame(one, other)))]);
    props.onChoose?.(records);
    setIsDenied(false);
  };
  const toggle = (record: NewRecord) =>
    choose(isChosen(record) ? chosen.filter((one) => !isSame(one, record)) : [...chosen, record]);
  const search = () =>
    searchList(list, { title: t(labels.search), isCdm, person }, (record) => {
      if (!isListed(rows, list, record) && !isChosen(record)) choose([...chosen, record]);
      announce(`${t('doneAdd')} ${record.title}`);
    });

  const [answer, isSaving] = useAction(async (hasNothing: boolean) =>
    hasNothing ? onNone() : onNext({ suggested: chosen.filter(isSuggested), picks }),
  );
  // Of a medicine that somebody takes by all that is known, or an allergy that a doctor has found, an open box says nothing.
  const unsaid = (list === 'drug' ? suggestions : unlisted(person, list)).filter((one) => !isChosen(one));
  const toldAnew = (row: PhrRecord) => chosen.find((one) => formersOf([row], one).length > 0);
  const former = list === 'drug' ? rows.filter(toldAnew) : [];
  const next = async () => {
    if (unsaid.length === 0) return void settle(former);
    // None of the answers leads: "all" would put whatever was ever prescribed before the doctor. A plain "no" would also come
    // from whoever has stopped one of several.
    const taken = await askWhich<'some' | 'all' | 'none'>(
      t(list === 'drug' ? 'stillTaken' : 'notedByDoctor'),
      unsaid.length === 1
        ? [
            [t('yes'), 'all'],
            [t('no'), 'none'],
          ]
        : [
            [t('someOfThem'), 'some'],
            [t('allOfThem'), 'all'],
            [t('noneOfThese'), 'none'],
          ],
      unsaid.map(labelOf).join('\n'),
    );
    if (taken === 'all') choose([...chosen, ...unsaid]);
    if (taken === 'none') deny();
  };
  const [deny, isDenying] = useAction(
    async () => {
      // What goes on ringing is taken, and a doctor has to know of it.
      const whose = props.phrId ?? person.phr_id;
      const kept = list === 'drug' && whose ? await keptByAlarm(whose, unsaid) : [];
      if (kept?.length) choose([...chosen, ...kept]);
      if (kept?.length !== 0) return;
      if (props.phrId) offerToDeleteRecord(props.phrId, { names: unsaid.map((one) => one.title) });
      settle([...unsaid.flatMap(({ replaces }) => replaces ?? []).filter(isLeft), ...former]);
    },
    { isAside: true },
  );
  /**
   * Whoever denies a medicine in the dose of today may have stopped it, and its former one would stay on record. So would that of
   * another strength.
   */
  const settle = async ([row, ...more]: PhrRecord[], left = rows.length): Promise<void> => {
    if (!row) return void answer(hasAny ? left + chosen.length === 0 : isNone);
    const told = toldAnew(row);
    const gone = await (told ? askWhichGoes([row], told) : askWhetherGone(row));
    if (gone === false) settle(more, left);
    if (gone) remove(row, titleOf(row, list), () => settle(more, left - 1), told);
  };

  return (
    <StepFrame
      title={title}
      titleID={props.titleID}
      actions={
        <StepButton
          isCdm={isCdm}
          label={t('next')}
          disabled={!isAnswered}
          loading={isSaving || isDenying}
          onPress={next}
        />
      }
    >
      {rows.map((row, place) => {
        const name = titleOf(row, list);
        return (
          <View key={rowIdOf(row, list) ?? place} testID={`recorded_${place}`} style={styles.recorded}>
            <Text style={styles.name}>{asWritten(name)}</Text>
            <IconButton
              icon="ic_delete_reskin"
              label={`${t('delete')}, ${name}`}
              onPress={() => askToRemove(row)}
            />
          </View>
        );
      })}
      {[...suggestions, ...shown.filter((one) => !isSuggested(one))].map((record) => (
        <TickRow
          key={record.id ?? record.title}
          label={labelOf(record)}
          isCdm={isCdm}
          isTicked={isChosen(record)}
          onPress={() => toggle(record)}
        />
      ))}
      {!hasAny && (
        <TickRow
          label={t(labels.none)}
          isCdm={isCdm}
          isTicked={isNone}
          onPress={() => setIsDenied(!isNone)}
        />
      )}
      <AddRow label={t(labels.add)} isCdm={isCdm} onPress={search} />
    </StepFrame>
  );
}

const styles = createStyles({
  recorded: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 10,
    paddingStart: 14,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: '$borderColor',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  name: { flex: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
