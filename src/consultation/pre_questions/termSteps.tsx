/*
 * Offers one step for each of the three history lists, all drawn by TermStep, which looks up the
 * title and the analytics name by kind. ListStep collects the answer, and submitData takes it on
 * as a change to that single list.
 */
import { trackStep } from '#/consultation/patient/trackStep';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import type { PersonChange } from '#/phr/shared/changePerson';
import { ListStep } from '#/questionnaires/shared/ListStep';
import type { HistoryKind } from './missingAnswers';
import type { SubmitData } from './stepContract';

/** Their titles, and their names in the analytics. */
const steps = {
  disease: { title: 'preQsDiseases', source: 'diseases' },
  drug: { title: 'preQsMedications', source: 'drugs' },
  allergy: { title: 'preQsAllergies', source: 'allergies' },
} as const;

type Props = { userData: PhrPerson; submitData: SubmitData<PersonChange> };

export const QVConsultationDiseases = (props: Props) => <TermStep kind="disease" {...props} />;
export const QVConsultationMedications = (props: Props) => <TermStep kind="drug" {...props} />;
export const QVConsultationAllergies = (props: Props) => <TermStep kind="allergy" {...props} />;

function TermStep({ kind, userData, submitData }: Props & { kind: HistoryKind }) {
  const { title, source } = steps[kind];
  const request = useAppSelector((state) => state.consultation);
  return (
    <ListStep
      list={kind}
      title={t(title)}
      titleID={title}
      person={userData}
      onNext={async ({ suggested, picks }) => {
        // Sent before the save is tried, so an answer that fails to save is counted too, and once
        // more when it is repeated.
        trackStep('Predefined Questions Submitted', request, { source });
        // The change names this list only. It carries an array here, but the word 'none' when the
        // member has nothing to list.
        await submitData({ lists: { [kind]: [...suggested, ...picks] } });
      }}
      onNone={async () => void (await submitData({ lists: { [kind]: 'none' } }))}
    />
  );
}
