import * as api from '#/core/endpoints';
import { pass, signIn } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { changesOf, readingOf } from './ledger';

const { getDrugsReminder, getPhrList, updateDrugReminder } = api;

const LIST = 'GET drug-reminders';

beforeEach(() => signIn());

test.each([
  ['an answered', {}],
  ['a refused', status(422)],
])('%s change has what it overtook read again before anybody sees it', async (_, answer) => {
  network.answer(LIST, after(1000, [{ id: 1, name: 'old' }]), [{ id: 1, name: 'new' }]);
  network.answer('GET phrs', after(1000, []));
  network.answer('PUT drug-reminders/1', after(500, answer));
  const reading = getDrugsReminder({});
  const others = getPhrList({});
  updateDrugReminder({ id: 1, name: 'new' });
  await pass(1000);
  expect((await reading).data).toMatchObject([{ name: 'new' }]);
  await others;
  expect(network.operations()).toEqual([LIST, 'GET phrs', 'PUT drug-reminders/1', LIST]);
});

const one = { id: 2, phr_id: 2 };
const dose = { time: '08:00:00', quantity: '1' };

test.each<[string, () => unknown, (() => Promise<unknown>)[]]>([
  [
    'the record of a person',
    () => api.getPhrData(one),
    [
      () => api.setPhrData({ weight: '70' }, 2),
      () => api.createNewPhr({ name: 'Yousef' }),
      () => api.deletePhrProfile(2),
      () => api.addPhrDrugs({ phr_id: 2, drug_id: 5 }),
      () => api.deletePhrDrugs(one),
      () => api.addPhrDisease({ phr_id: 2, term_id: 5 }),
      () => api.deletePhrDisease(one),
      () => api.addPhrAllergies({ phr_id: 2, term_id: 5 }),
      () => api.deletePhrAllergies(one),
      () => api.addPhrVaccine({ phr_id: 2, qvo_vaccine_calculator_configuration_id: 5 }),
      () => api.updateVaccine(one),
      () => api.setPregnancy(one),
      () => api.pregnancyEnd(one),
      () => api.createCdmUser(one),
      () => api.dynamicRecommendationAnswer(2, {}),
    ],
  ],
  [
    'the reminders of medicines',
    () => api.getAllDrugReminders(),
    [
      () => api.createDrugReminder({ phr_id: 2, times: [dose] }),
      () => api.updateDrugReminder(one),
      () => api.deleteDrugReminder(one),
      () => api.createTimeReminder({ ...dose, qvo_drug_reminder_id: 2 }),
      () => api.updateTimeReminder(one),
      () => api.deleteTimeReminder(one),
    ],
  ],
  [
    'the feedings',
    () => api.getLactationReminder(one),
    [() => api.updateLactationReminder(one), () => api.deleteLactationReminder(one)],
  ],
  [
    'the readings',
    () => api.getPhrLabResults(one),
    [() => api.addPhrLabResults({ phr_id: 2, result: '5' }), () => api.deletePhrLabResults(one)],
  ],
  [
    'the consultations',
    () => api.getConsultationInbox({}),
    [
      () => api.createConsultation({ consultation: 'A cough' }),
      () => api.bookFollowUp({ follow_up_consultation_id: 2 }),
      () => api.cancelConference({ consultation_id: 2 }),
      () => api.deleteConsultation({ consultation_id: 2 }),
      () => api.closeOfflineChat({ consultation_id: 2 }),
    ],
  ],
  [
    'the hours that a clinic has free',
    () => api.getBookingSlots({ location_id: 2 }),
    [
      () => api.bookAppointment({ location_id: 2 }),
      () => api.cancelAppointment({ id: 2, status: 'cancelled', reason: '' }),
    ],
  ],
  [
    'the plan of a member',
    () => api.getMemberInfo({}),
    [() => api.subscribeUser({}), () => api.renewSubscription({}), () => api.subscriptionUnsubscribe({})],
  ],
])('%s: each change to it has it read again', async (_, read, changes) => {
  for (const path of ['{a}', '{a}/{b}', '{a}/{b}/{c}']) {
    network.answer(`{method} ${path}`, { id: 2 });
    network.answer(`GET ${path}`, []);
  }
  const { subjects } = readingOf(read);
  const unnoticed: unknown[] = [];
  for (const change of changes) {
    const before = changesOf(subjects);
    await change();
    if (changesOf(subjects) === before) unnoticed.push(network.operations().at(-1));
  }
  expect(unnoticed).toEqual([]);
});
