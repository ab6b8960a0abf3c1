/*
 * Follows a server record through `withInfo` and `convertResponseToConsultation` into the request
 * that takes a consultation up again. One base record is varied by a few fields per test, to show
 * how the status, the link to a patient and the clock shape the result.
 */
import type { Consultation } from '#/core/records/consultations';
import { momentOf } from '#/core/time/moments';
import { convertResponseToConsultation, withInfo } from './consultationRecord';

/**
 * The question stands both outside and inside `info`, to show which one wins.
 */
const record: Consultation = {
  consultation_id: 5,
  phr_id: 3,
  language_id: 2,
  parent_consultation_id: 4,
  questionBody: 'outer',
  info: {
    questionBody: 'inner',
    attachments: [{ attachment_file_id: 11 }],
    patient: { phr_id: 3, name: 'Amal', date_of_birth: '1990-01-02' },
    chat: { groupId: 'room', endChatTime: 300.9 },
    voip: { callId: 'call' },
  },
};
/**
 * The fields replace those at the top before `info` is spread over them, so a field that `info`
 * also has would not come through unless `info` itself is given.
 */
const convert = (fields: Partial<Consultation>) =>
  convertResponseToConsultation(withInfo({ ...record, ...fields }));

// "open" is already with the doctors but has no room yet, although the record carries chat and
// call data; only "in_progress" opens them.
test.each([
  ['pre_question', false, false],
  ['open', true, false],
  ['in_progress', true, true],
] as const)('"%s": past the questions %s, with a room %s', (status, isPast, hasRoom) => {
  const request = convert({ status });
  expect(request).toMatchObject({ id: 5, questionBody: 'inner', reached: isPast ? 'sent' : 'checked' });
  expect([request.languageId, request.parentConsultationId]).toEqual([2, 4]);
  expect(request.attachmentList).toEqual([{ attachment_file_id: 11 }]);
  // Before the start `chat` is left out while `voip` is null; `Boolean` covers both.
  expect([Boolean(request.chat), Boolean(request.voip)]).toEqual([hasRoom, hasRoom]);
});

test('the seconds that a chat has left become the moment at which it ends', () => {
  jest.useFakeTimers({ now: 1_000_000 });
  // 300.9 seconds are cut to 300, so the end is 1,000,000 + 300 × 1000 = 1,300,000 ms.
  expect(convert({ status: 'in_progress' }).chat?.endChatTime).toBe(1_300_000);
});

test('a patient counts only once the consultation is linked', () => {
  expect(convert({})).toMatchObject({ linked: true, patient: { phrId: 3, dateOfBirth: '1990-01-02' } });
  // `info.patient` still has its own `phr_id`, but the consultation's is what decides.
  const { patient, linked } = convert({ phr_id: null });
  expect([patient, linked]).toEqual([undefined, undefined]);
});

test('a call that is taken up again has lost nothing on the way', () => {
  jest.useFakeTimers({ now: 1_000_000 });
  const city = { city_id: 4, name: 'Irbid' };
  const country = { country_id: 1, name: 'Jordan' };
  const doctor = { id: 8, location_id: 9, name: 'Dr. Rana', image: 'rana.jpg', mobile: '962790000008' };
  const patient = {
    ...{ phr_id: 3, member_id: 7, name: 'Amal', age: 36, date_of_birth: '1990-01-02', gender: 'female' },
    ...{ image: 'amal.jpg', hasMoreConsultation: 1 },
  };
  const request = convert({
    status: 'in_progress',
    medium: 'gsm',
    accepted_date: momentOf('2026-03-05 08:00:00'),
    symptoms: [{ id: 6 }],
    service_provider: 'opentok',
    pusherConnection: { channel: 'c5' },
    location: { ...doctor, specialty: { name: 'Pediatrics' }, city, country },
    info: { ...record.info, patient },
  } as object);
  // Compares the whole request, so a field that is added or lost shows up here. Several change
  // name on the way: `accepted_date` becomes `dateAdded`, `symptoms` becomes `symptom`, and the
  // doctor's `specialty` becomes `speciality`.
  expect(request).toEqual({
    id: 5,
    status: 'in_progress',
    medium: 'gsm',
    questionBody: 'inner',
    attachmentList: [{ attachment_file_id: 11 }],
    dateAdded: '2026-03-05 08:00:00',
    languageId: 2,
    parentConsultationId: 4,
    symptom: [{ id: 6 }],
    serviceProvider: 'opentok',
    pusherConnection: { channel: 'c5' },
    reached: 'sent',
    haveFollowUp: false,
    linked: true,
    patient: {
      ...{ phrId: 3, memberId: 7, name: 'Amal', age: 36, dateOfBirth: '1990-01-02', gender: 'female' },
      ...{ image: 'amal.jpg', hasMoreConsultation: 1 },
    },
    doctor: { ...doctor, speciality: { name: 'Pediatrics' }, city, country },
    chat: { groupId: 'room', chatUserId: undefined, endChatTime: 1_300_000 },
    voip: { callId: 'call' },
  });
});
