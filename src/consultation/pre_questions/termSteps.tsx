import { trackStep } from '#/consultation/patient/trackStep';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import type { PersonChange } from '#/phr/shared/changePerson';
import type { ListAnswers, NewRecord } from '#/phr/shared/recordLists';
import { commonEntries, type HistoryKind } from '#/questionnaires/shared/commonEntries';
import { ListStep } from '#/questionnaires/shared/ListStep';
import { unlisted } from '#/reminders/shared/medicinesNow';
import { offerToDeleteAllergic } from '#/reminders/shared/stopMedicine';
import { useDraft } from '#/ui/hooks/useDraft';
import type { SubmitData } from './stepContract';

/** Their titles, and their names in the analytics. */
const steps = {
  disease: { title: 'preQsDiseases', source: 'diseases' },
  drug: { title: 'preQsMedications', source: 'drugs' },
  allergy: { title: 'preQsAllergies', source: 'allergies' },
} as const;

type Props = {
  userData: PhrPerson;
  submitData: SubmitData<PersonChange>;
  /** What was answered before the member came back. */
  given: ListAnswers;
};

export const QVConsultationDiseases = (props: Props) => <TermStep kind="disease" {...props} />;
export const QVConsultationMedications = (props: Props) => <TermStep kind="drug" {...props} />;
export const QVConsultationAllergies = (props: Props) => <TermStep kind="allergy" {...props} />;

function TermStep({ kind, userData, submitData, given }: Props & { kind: HistoryKind }) {
  const { title, source } = steps[kind];
  const request = useAppSelector((state) => state.consultation);
  const found = unlisted(userData, kind);
  const { draft, change, drop } = useDraft('history', `${kind}/${request?.id}/${userData.phr_id}`, {
    chosen: [] as NewRecord[],
  });
  return (
    <ListStep
      list={kind}
      title={t(title)}
      titleID={title}
      person={userData}
      suggestions={[...found, ...commonEntries(kind).filter(({ id }) => !found.some((one) => one.id === id))]}
      start={draft.chosen}
      wasDenied={found.length === 0 && given[kind] === 'none'}
      onChoose={(chosen) => change({ chosen })}
      onNext={async ({ suggested, picks }) => {
        trackStep('Predefined Questions Submitted', request, { source });
        const told = [...suggested, ...picks];
        await submitData({ lists: { [kind]: told } }, async () => {
          drop();
          if (kind === 'allergy') await offerToDeleteAllergic(userData.phr_id, told);
        });
      }}
      onNone={async () => void (await submitData({ lists: { [kind]: 'none' } }))}
    />
  );
}
