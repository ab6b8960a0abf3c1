/*
 * Lays out the patient's identity, vitals, three lists of records and, where it applies,
 * pregnancy, both for reading and for editing. Two sources are combined: person is the loaded
 * record, and copy holds the member's corrections to it. Each part reports a correction through
 * onChange, and nothing here sends it to the server. For the lists this means that a removed row
 * is only noted in copy.removed and hidden, while a new entry waits in copy.lists.
 */
import { View } from 'react-native';
import { mayBePregnant } from '#/consultation/pre_questions/missingAnswers';
import { editVitals } from '#/consultation/pre_questions/QVConsultationGenericInfo';
import { QVConsultationPregnancy } from '#/consultation/pre_questions/QVConsultationPregnancy';
import { goBack, navigate, stackRoutes } from '#/core/navigation';
import type { PhrPerson, PhrRecord } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ageText } from '#/phr/shared/age';
import { isUnnamed, type NewRecord, rowIdOf, rowsOf, titleOf } from '#/phr/shared/recordLists';
import { searchList } from '#/phr/shared/searchList';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { VitalsBoxes } from './EditableInfoBox';
import { AddTagCta, Tag, TagNote, TagSection } from './tags';
import type { WorkingCopy } from './workingCopy';

/**
 * The sections appear in this order. The constant types let kind index the copy and form the
 * having_ key of the record; the remaining entries are text keys and test IDs.
 */
const lists = [
  {
    kind: 'drug',
    search: 'pre_question_drugs_placeholder',
    label: 'phr_drugs',
    none: 'phr_noAnswer_drugs_title',
    noneID: 'noDrugs',
    addID: 'addDrug',
  },
  {
    kind: 'disease',
    search: 'pre_question_diseases_placeholder',
    label: 'phr_disease',
    none: 'pre_question_no_diseases',
    noneID: 'noDiseases',
    addID: 'addDiseas',
  },
  {
    kind: 'allergy',
    search: 'pre_question_allergy_placeholder',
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
  /**
   * The caller merges the change over the copy one level deep, so a nested value such as lists has
   * to be passed whole.
   */
  onChange: (change: Partial<WorkingCopy>) => void;
};

/** What the doctor will be told about the patient. */
export function MedicalHistory(props: Props) {
  return (
    <>
      <Identity person={props.person} />
      <VitalsRow {...props} />
      {lists.map((list) => (
        <List key={list.kind} list={list} {...props} />
      ))}
      {mayBePregnant(props.person) && <Pregnancy {...props} />}
    </>
  );
}

function Identity({ person }: { person: PhrPerson }) {
  const age = ageText(person.date_of_birth);
  return (
    <View style={styles.identity}>
      <PersonPicture person={person} size={40} />
      <Text testID="username" style={styles.name}>
        {person.name}
      </Text>
      <View style={styles.details}>
        {person.gender ? (
          <Text testID="gender" style={styles.detail}>
            {t(person.gender.toLowerCase())}
          </Text>
        ) : null}
        {age ? (
          <Text testID="bday" style={styles.detail}>
            {age}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

function VitalsRow({ person, copy, isEdit, onChange }: Props) {
  const { height, weight, smoker } = copy;
  // The copy's values go over the record's, so the editor opens with corrections that are not
  // saved yet.
  const edit = () => editVitals({ ...person, height, weight, smoker }, onChange);

  // The age comes from the record and decides whether the smoking box is there.
  const boxes = <VitalsBoxes {...copy} age={person.age} isEdit={isEdit} />;
  return isEdit ? (
    <Pressable testID="editVitals" accessibilityHint={t('editKey')} onPress={edit} style={styles.vitals}>
      {boxes}
    </Pressable>
  ) : (
    <View style={styles.vitals}>{boxes}</View>
  );
}

function List({ list, person, copy, isEdit, onChange }: Props & { list: (typeof lists)[number] }) {
  const { kind, label, search, none, noneID, addID } = list;
  // Removed rows of all three lists share one array, so the list has to match as well as the id.
  const isRemoved = (row: PhrRecord) =>
    copy.removed.some((one) => one.list === kind && one.id === rowIdOf(row, kind));
  // These are the rows still standing in the record. A list that is missing counts as empty.
  const rows = (rowsOf(person, kind) ?? []).filter((row) => !isRemoved(row));
  const answer = copy.lists[kind];
  // The answer can also be 'none' or absent, and neither adds an entry.
  const added = Array.isArray(answer) ? answer : [];
  // Takes the new entries and the number of record rows that stay, and turns an emptied list into
  // 'none'. With Diabetes as the only row, removing it gives 0 + 0 and so 'none'; with one of two
  // rows left, 1 + 0 keeps the empty array. Both removed and lists go out in a single change, so
  // they cannot disagree.
  const change = (next: NewRecord[], left = rows.length, removed = copy.removed) =>
    onChange({ removed, lists: { ...copy.lists, [kind]: left + next.length > 0 ? next : 'none' } });

  const remove = (row: PhrRecord) => {
    const id = rowIdOf(row, kind);
    // A row without an id cannot be noted as removed, so pressing it changes nothing. The count is
    // lowered by one because rows still holds the row that is going.
    if (id !== undefined) change(added, rows.length - 1, [...copy.removed, { list: kind, id }]);
  };
  // Compares the objects and not their titles, so another entry of the same name stays.
  const drop = (record: NewRecord) => change(added.filter((one) => one !== record));
  const add = () => searchList(kind, { title: t(search) }, (record) => change([...added, record]));
  // Either source is enough: the record may say so already, or the member has just emptied the
  // list.
  const isDenied = person[`having_${kind}`] === 'no' || answer === 'none';
  // Shown only outside editing and when there are no tags. A denial comes first, then a record
  // that has entries without naming them, and only then the text for an open question.
  const note = isDenied ? none : isUnnamed(person, kind) ? 'listUnnamed' : 'notAnswered';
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
      {!isEdit && tags.length === 0 && <TagNote testID={noneID} text={t(note)} />}
    </TagSection>
  );
}

function Pregnancy({ person, copy, isEdit, onChange }: Props) {
  const { isPregnant } = copy;
  // A date left in the copy is not shown unless the patient is marked as pregnant.
  const lastPeriod = isPregnant && copy.lastPeriod;

  const takeDate = (date: string) => {
    // The member may have left the editor while the date was on its way.
    if (stackRoutes().at(-1)?.name === 'QVConsQuestionContainer') goBack();
    // A date implies a pregnancy, so both are set together. If editing was cancelled in the
    // meantime, the preview has no copy to merge this into and drops it.
    onChange({ isPregnant: true, lastPeriod: date });
  };
  // Serves for adding a date as well as changing one: the question is opened on its own screen and
  // answers to takeDate instead of saving.
  const editPregnancy = () =>
    navigate('QVConsQuestionContainer', {
      questionView: (
        <QVConsultationPregnancy previewMode user={{ phr_id: person.phr_id }} submitData={takeDate} />
      ),
    });
  // Sets false and not undefined, since undefined would read as a question not yet answered.
  const remove = () => onChange({ isPregnant: false, lastPeriod: undefined });

  return (
    <TagSection label="phrPregnancy">
      <Tag
        testID="pregnancy"
        title={t(
          isPregnant ? 'consValPregnant' : isPregnant === false ? 'consValNonPregnant' : 'notAnswered',
        )}
        onRemove={isEdit && isPregnant ? remove : undefined}
      />
      {lastPeriod ? (
        <View style={styles.period}>
          <TagNote testID="lastPeriod" text={`${t('preQsLastPeriodDate')}: ${dayText(lastPeriod)}`} />
          {isEdit && <TextButton testID="editPregnancy" label={t('editKey')} onPress={editPregnancy} />}
        </View>
      ) : (
        isEdit && <AddTagCta testID="addPregnancy" addsTo="phrPregnancy" onPress={editPregnancy} />
      )}
    </TagSection>
  );
}

const styles = createStyles({
  identity: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  name: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  details: { alignItems: 'flex-end' },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  vitals: { marginTop: 10, marginBottom: 4 },
  period: { maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});
