import { View } from 'react-native';
import { mayBePregnant } from '#/consultation/pre_questions/missingAnswers';
import { editVitals } from '#/consultation/pre_questions/QVConsultationGenericInfo';
import { QVConsultationPregnancy } from '#/consultation/pre_questions/QVConsultationPregnancy';
import { getPregnancyHistory } from '#/core/endpoints';
import { goBack, navigate, stackRoutes } from '#/core/navigation';
import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { hasBeenBorn } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { emptyListText, type NewRecord, rowIdOf, rowsOf, titleOf } from '#/phr/shared/recordLists';
import { searchList } from '#/phr/shared/searchList';
import { sayRemoval } from '#/phr/shared/useRemoval';
import {
  isJustOver,
  mayBeBreastfed,
  saidMaybe,
  untoldEnds,
  withItsChild,
} from '#/pregnancy/shared/isPregnant';
import { countedSince, hasGoneOn, pregnancyLines } from '#/pregnancy/shared/pregnancyLines';
import { latestWeight } from '#/programmes/shared/weight';
import { listLabels } from '#/questionnaires/shared/commonEntries';
import { askWhichGoes } from '#/reminders/shared/stopMedicine';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { askFirst, askToDelete } from '#/ui/overlays/askFirst';
import { announce } from '#/ui/text/announcements';
import { VitalsBoxes } from './EditableInfoBox';
import { AddTagCta, Tag, TagNote, TagSection } from './tags';
import type { WorkingCopy } from './workingCopy';

const lists = [
  {
    kind: 'drug',
    label: 'phr_drugs',
    none: 'phr_noAnswer_drugs_title',
    noneID: 'noDrugs',
    addID: 'addDrug',
  },
  {
    kind: 'disease',
    label: 'phr_disease',
    none: 'pre_question_no_diseases',
    noneID: 'noDiseases',
    addID: 'addDiseas',
  },
  {
    kind: 'allergy',
    label: 'phr_allergy',
    none: 'phr_noAnswer_allergies_title',
    noneID: 'noAllergies',
    addID: 'addALlergy',
  },
] as const;

type Props = {
  /** As it was loaded: it decides which parts apply. */
  person: PhrPerson;
  copy: WorkingCopy;
  isEdit: boolean;
  onChange: (change: Partial<WorkingCopy>) => void;
};

/** What the doctor will be told about the patient. */
export function MedicalHistory(props: Props) {
  return (
    <>
      <VitalsRow {...props} />
      {props.person.phr_id && <LatestWeight phrId={props.person.phr_id} />}
      {lists.map((list) => (
        <List key={list.kind} list={list} {...props} />
      ))}
      {mayBePregnant(props.person) && <Pregnancy {...props} />}
    </>
  );
}

function VitalsRow({ person, copy, isEdit, onChange }: Props) {
  const { height, weight, smoker } = copy;
  const edit = () =>
    editVitals({ ...person, height, weight, smoker }, (vitals) => {
      onChange(vitals);
      return true;
    });

  const boxes = <VitalsBoxes {...copy} phr_id={person.phr_id} age={person.age} isEdit={isEdit} />;
  return isEdit ? (
    <Pressable testID="editVitals" accessibilityHint={t('editKey')} onPress={edit} style={styles.vitals}>
      {boxes}
    </Pressable>
  ) : (
    <View style={styles.vitals}>{boxes}</View>
  );
}

/** The record says no day for its weight, and may hold an old one. */
function LatestWeight({ phrId }: { phrId: number }) {
  const { data } = useReply(() => latestWeight(phrId), phrId);
  return data ? <TagNote testID="latest_weight" text={data} /> : null;
}

function List({ list, person, copy, isEdit, onChange }: Props & { list: (typeof lists)[number] }) {
  const { kind, label, none, noneID, addID } = list;
  const { removed } = copy;
  const isLeft = (row: PhrRecord) =>
    !removed.some((one) => one.list === kind && rowIdOf(one.row, kind) === rowIdOf(row, kind));
  const rows = (rowsOf(person, kind) ?? []).filter(isLeft);
  const added = copy.added[kind] ?? [];
  const change = (next: NewRecord[]) => onChange({ added: { ...copy.added, [kind]: next } });

  const takeOut = (row: PhrRecord, told?: NewRecord) => {
    onChange({ removed: [...removed, { list: kind, row, told }] });
    announce(t('deletedThis', titleOf(row, kind)));
  };
  const remove = (row: PhrRecord) =>
    askToDelete(sayRemoval(titleOf(row, kind), person.phr_id), () => takeOut(row));
  const drop = (record: NewRecord) => change(added.filter((one) => one !== record));
  const add = () =>
    searchList(kind, { title: t(listLabels[kind].search), person }, async (record) => {
      change([...added, record]);
      announce(`${t('doneAdd')} ${record.title}`);
      const former = kind === 'drug' && (await askWhichGoes(rows, record));
      if (former) takeOut(former, record);
    });
  const tags = [
    ...rows.map((row) => ({ title: titleOf(row, kind), onRemove: () => remove(row) })),
    ...added.map((record) => ({ title: record.title, onRemove: () => drop(record) })),
  ];

  return (
    <TagSection label={label}>
      {tags.map(({ title, onRemove }, index) => (
        <Tag
          // biome-ignore lint/suspicious/noArrayIndexKey: a list can hold an entry twice
          key={`${title} ${index}`}
          testID={`${kind}_${index}`}
          title={title}
          onRemove={isEdit ? onRemove : undefined}
        />
      ))}
      {isEdit && <AddTagCta testID={addID} addsTo={label} onPress={add} />}
      {!isEdit && tags.length === 0 && (
        <TagNote testID={noneID} text={t(emptyListText(person, kind, none))} />
      )}
    </TagSection>
  );
}

function Pregnancy({ person, copy, isEdit, onChange }: Props) {
  const { isPregnant } = copy;
  const lastPeriod = isPregnant && copy.lastPeriod;
  // Also of a pregnancy that was counted before: it may be over.
  const isMaybe = isPregnant && saidMaybe.has(person.phr_id);

  const takeDate = (date: string) => {
    // The member may have left the editor while the date was on its way.
    if (stackRoutes().at(-1)?.name === 'QVConsQuestionContainer') goBack();
    onChange({ isPregnant: true, lastPeriod: date });
  };
  const { phr_id, phrPregnancy } = person;
  const editPregnancy = () =>
    navigate('QVConsQuestionContainer', {
      questionView: (
        <QVConsultationPregnancy previewMode user={{ phr_id, phrPregnancy }} submitData={takeDate} />
      ),
    });
  const remove = () => onChange({ isPregnant: false, lastPeriod: undefined });

  return (
    <TagSection label="phrPregnancy">
      <Tag
        testID="pregnancy"
        title={t(
          isPregnant
            ? isMaybe
              ? 'maybe'
              : 'consValPregnant'
            : isPregnant === false
              ? 'consValNonPregnant'
              : 'notAnswered',
        )}
        onRemove={isEdit && isPregnant ? remove : undefined}
      />
      {isMaybe && <TagNote testID="maybePregnant" text={t('recordLacksThis')} />}
      {person.phr_id && <LastPregnancies person={person} />}
      {lastPeriod ? (
        <View style={styles.period}>
          <TagNote testID="lastPeriod" text={countedSince(lastPeriod)} />
          {isEdit && <TextButton testID="editPregnancy" label={t('editKey')} onPress={editPregnancy} />}
        </View>
      ) : (
        isEdit &&
        (isPregnant ? (
          <TextButton testID="editPregnancy" label={t('preQsLastPeriodDate')} onPress={editPregnancy} />
        ) : (
          <AddTagCta
            testID="addPregnancy"
            addsTo="phrPregnancy"
            onPress={() =>
              askFirst({ title: t('preQsAreYouPregnant'), isFact: true }, () =>
                onChange({ isPregnant: true }),
              )
            }
          />
        ))
      )}
    </TagSection>
  );
}

/** The weeks after a loss matter to a doctor as much as a pregnancy, and after a birth the time of breastfeeding. */
function LastPregnancies({ person }: Pick<Props, 'person'>) {
  const { phr_id } = person;
  const { data } = useReply(() => getPregnancyHistory({ phr_id, 'per-page': 50 }), phr_id);
  const untold = data ? untoldEnds(person, data) : [];
  const told = data?.filter((one) =>
    hasBeenBorn(one) ? mayBeBreastfed(one.end_date) : one.miscarriage && isJustOver(one.end_date),
  );
  return [...untold, ...(told ?? [])].map((one) => {
    const { end_date, childbirth, miscarriage } = withItsChild(one, person);
    const lines = pregnancyLines({ end_date, childbirth, miscarriage });
    const isRecorded = !untold.includes(one) && lines.at(-1) === pregnancyLines(one).at(-1);
    const text = [
      ...lines,
      hasGoneOn(one, data ?? []) && t('samePregnancyWentOn'),
      !isRecorded && t('recordLacksThis'),
    ]
      .filter(Boolean)
      .join('\n');
    return <TagNote key={text} testID="lastPregnancy" text={text} />;
  });
}

const styles = createStyles({
  vitals: { marginTop: 10, marginBottom: 4 },
  period: { maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});
