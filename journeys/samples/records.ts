import { consultation } from '../../local/data/consultations';
import { ownPhr } from '../../local/world';
import { doNothing, type Samples, type Setting, sentPerson } from './sample';

/** The first of the member's consultations. */
const recommended = ({ world, member }: Setting) => ({
  consultationId: world.consultations.find((one) => one.member_id === member.member_id)?.consultation_id ?? 0,
});

/** Makes the member's last consultation one about herself that no doctor took. */
export function breakOffLast(setting: Setting): void {
  const { phr, phrId } = sentPerson(setting);
  setting.world.consultations.push(
    consultation({
      consultation_id: 3050,
      member_id: setting.member.member_id,
      phr_id: phrId,
      patientName: phr.name,
      doctorId: null,
      question: 'ألم في أسفل الظهر منذ يومين.',
      days: 1,
      call_completed: 0,
      callCompleted: 0,
    }),
  );
}

const toComplete = (setting: Setting) => ({ phr_id: sentPerson(setting).phrId, onDone: doNothing });

export const recordSamples = {
  QVConsultationInbox: [
    { name: 'own', params: sentPerson },
    { name: 'unfinished', prepare: breakOffLast, params: sentPerson },
    { name: 'empty', as: 'lina', params: sentPerson },
  ],
  QVConsultationDetails: [
    { name: 'recommended', params: recommended },
    { name: 'referred', as: 'sara', params: () => ({ consultationId: 2996 }) },
    { name: 'awaited', as: 'sara', params: () => ({ consultationId: 2998 }) },
    { name: 'unfinished', as: 'sara', params: () => ({ consultationId: 2997 }) },
  ],
  QVCompletePhrInfo: [
    { as: 'lina', params: toComplete },
    {
      name: 'complete',
      as: 'lina',
      prepare({ world, member }) {
        const missing = {
          weight: 61,
          nationality_id: 45,
          national_no: '1000000000',
          address: 'شارع العليا 4',
        };
        Object.assign(ownPhr(world, member) ?? {}, missing);
      },
      params: toComplete,
    },
  ],
} satisfies Samples;
