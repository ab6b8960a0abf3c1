import { now } from '../../../local/clock';
import { bookFollowUp } from '../../../local/consultations/followUps';
import { addConsultation, linkPatient } from '../../../local/consultations/liveConsultation';
import { dayText } from '../../../local/dates';
import { asJson } from '../../../local/reply';
import { ownPhr } from '../../../local/world';
import type { Consultation } from '../../../src/core/records/consultations';
import type { Samples, Setting } from '../sample';

type Who = Pick<Setting, 'world' | 'member'>;

const sentRecord = (record: object, url: string): Consultation => JSON.parse(asJson(record, 'ar', url));

export const inDays = (days: number): string => dayText(now() + days * 86_400_000);

/** The member's newest consultation with a recommendation. */
export function recommendedOne({ world, member }: Who) {
  const [found] = world.consultations
    .filter((one) => one.member_id === member.member_id && one.recommended === 1)
    .sort((a, b) => String(b.date_added).localeCompare(String(a.date_added)));
  if (!found) throw new Error(`Member ${member.member_id} has nothing to follow up.`);
  return found;
}

export const bookedOne = (who: Who) => bookFollowUp(who.world, recommendedOne(who), `${inDays(4)} 09:00:00`);

/** A consultation of the member's own that the doctor has just begun. */
export function begunOne({ world, member }: Who, medium: 'GSM' | 'Chat') {
  const begun = addConsultation(world, member, { question: 'أشعر بصداع منذ يومين.', medium });
  const person = ownPhr(world, member);
  if (person) linkPatient(world, begun, person);
  world.doctor.hold();
  world.doctor.receive(begun);
  world.doctor.start(begun);
  return begun;
}

export const followUpSamples = {
  QVFollowUpList: {},
  QVBookFollowUp: [
    {
      params: (setting) => {
        const record = sentRecord(recommendedOne(setting), setting.url);
        return { consultationDetails: record, firstNextShift: record.location?.nextShift };
      },
    },
    {
      name: 'move',
      params: (setting) => ({ consultationDetails: sentRecord(bookedOne(setting), setting.url) }),
    },
  ],
  QVConsultAnotherDoctor: {
    params: (setting) => ({ preConsultation: sentRecord(recommendedOne(setting), setting.url) }),
  },
} satisfies Samples;

export const callSamples = {
  QVVoIPPage: {
    isOneWay: true,
    params: (setting) => ({ info: { consultationId: begunOne(setting, 'GSM').consultation_id } }),
  },
} satisfies Samples;
