import { useState } from 'react';
import { trackStep } from '#/consultation/patient/trackStep';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import type { PersonChange } from '#/phr/shared/changePerson';
import { StepFrame } from '#/ui/frame/StepFrame';
import { type Chip, chipsOf, listAnswer } from './historyLists';
import type { HistoryKind } from './missingAnswers';
import type { SubmitData } from './stepContract';
import { TermPicker } from './TermPicker';
import { TermsActionsView, TermsAddAction, TermsAutoCompleteItems, TermsStaticList } from './termParts';

type Step = {
  title: TextKey;
  add: TextKey;
  none: TextKey;
  /** The step's name in the analytics. */
  source: string;
  common: [termId: number, name: TextKey][];
};

const steps: Record<HistoryKind, Step> = {
  disease: {
    title: 'preQsDiseases',
    add: 'preQsAddDiseaseCta',
    none: 'consNoDiseaseCta',
    source: 'diseases',
    common: [
      [9622, 'staticDiseaseChronicRespiratory'],
      [34026, 'staticDiseaseKidneyDisease'],
      [13889, 'staticDiseaseHeartAndVein'],
      [20699, 'staticDiseaseDiabetic'],
    ],
  },
  drug: {
    title: 'preQsMedications',
    add: 'preQsAddMedsCta',
    none: 'consNoMedsCta',
    source: 'drugs',
    common: [],
  },
  allergy: {
    title: 'preQsAllergies',
    add: 'preQsAddAllergyCta',
    none: 'consNoAllergyCta',
    source: 'allergies',
    common: [
      [23862, 'staticAllergyNose'],
      [9623, 'staticAllergyAsthma'],
      [2719, 'staticAllergyEczema'],
      [45558, 'staticAllergyShellfishDelicacy'],
      [45552, 'staticAllergyPeanut'],
    ],
  },
};

type Props = { userData: PhrPerson; submitData: SubmitData<PersonChange> };

export const QVConsultationDiseases = (props: Props) => <TermStep kind="disease" {...props} />;
export const QVConsultationMedications = (props: Props) => <TermStep kind="drug" {...props} />;
export const QVConsultationAllergies = (props: Props) => <TermStep kind="allergy" {...props} />;

/** Asks for one list of the medical history. It starts from the record, and its answer is the whole list. */
function TermStep({ kind, userData, submitData }: Props & { kind: HistoryKind }) {
  const { title, add, none, source, common } = steps[kind];
  const request = useAppSelector((state) => state.consultation);
  const recorded = chipsOf(userData, kind);
  const [selection, setSelection] = useState(recorded.map(({ id }) => id));
  const [chips, setChips] = useState(recorded.filter(({ id }) => !common.some(([termId]) => termId === id)));

  const select = (id: number) => setSelection((ids) => (ids.includes(id) ? ids : [...ids, id]));
  const unselect = (id: number) => setSelection((ids) => ids.filter((other) => other !== id));

  const addChip = (pick: Chip) => {
    setChips((shown) => (shown.some(({ id }) => id === pick.id) ? shown : [...shown, pick]));
    select(pick.id);
  };
  const removeChip = (id: number) => {
    setChips(chips.filter((chip) => chip.id !== id));
    unselect(id);
  };

  const submit = () => {
    trackStep('Predefined Questions Submitted', request, { source });
    return submitData(listAnswer(kind, recorded, selection));
  };

  return (
    <StepFrame
      title={t(title)}
      titleID={title}
      actions={
        <TermsActionsView
          itemsList={selection}
          nonLabel={none}
          onSubmit={submit}
          onNonPress={() => submitData(listAnswer(kind, recorded, []))}
        />
      }
    >
      <TermsStaticList
        staticList={common.map(([term_id, name]) => ({ term_id, name: t(name) }))}
        selectedList={selection}
        onPress={(id) => (selection.includes(id) ? unselect(id) : select(id))}
      />
      <TermsAutoCompleteItems itemsList={chips} removeItem={removeChip} />
      <TermsAddAction label={add} customView={<TermPicker kind={kind} onPick={addChip} />} />
    </StepFrame>
  );
}
