/*
 * Drives the list of patients and the form for a new one through a simulated network and the real
 * store, and checks requests, stored consultation and open screens. `open` signs in a member with
 * two persons and puts consultation 9 in the store; each test then sets its own answers. Time is
 * moved on with `pass`, so slow links and retries run without real waiting.
 */
import { act, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';

import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { popToTop } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { clearConsultation, keptQuestion, updateUserInfo } from '#/core/store/actions';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { fill, press, pressBack, showScreen } from '#/testing/screen';
import { DateSheet } from '#/ui/fields/DateSheet';
import { QVConsultationAddPHR } from './QVConsultationAddPHR';
import { QVConsultationPHRList } from './QVConsultationPHRList';

const LINK = 'PUT consultations/9/link-with-phr';
/**
 * Counted back from today, so the expected ages hold on whatever day the tests run.
 */
const born = (months: number) => dayjs().subtract(months, 'month').format('YYYY-MM-DD');
/**
 * Both ages lie just below a limit: 34 * 12 + 11 is 419 months, one short of 35 years, and 23
 * months is one short of two years.
 */
const phrs = () => [
  { phr_id: 1, name: 'Amal', phr_relation_type_id: 5, gender: 'female', date_of_birth: born(34 * 12 + 11) },
  { phr_id: 2, name: 'Zaid', phr_relation_type_id: 6, gender: 'male', date_of_birth: born(23) },
];
/**
 * A consultation that has gone all the way with Amal. Whatever of it survives a change of patient
 * would show up in the tests that start from here.
 */
const doneForAmal = { patient: { phrId: 1 }, linked: true, reached: 'answered' as const };

/**
 * `more` goes into the store only, while the screen's params keep the plain request. A test that
 * passes it therefore also relies on the store winning over the params.
 */
async function open(more: ConsultationRequest = {}) {
  const checked = { reached: 'checked' as const, haveFollowUp: false };
  const request = { id: 9, medium: 'Chat', questionBody: 'A cough', ...checked };
  await signIn({ canAccessService: true, phone_verified: true, phrs: phrs() });
  startWith({ consultation: { ...request, ...more } });
  network.answer('GET phrs/{id}', { gender: 'male', age: 1 });
  await showScreen(QVConsultationPHRList, request, { QVConsultationAddPHR });
}

test('ages are never rounded up, and under two years they are told in months', async () => {
  await open();
  expect(screen.getByTestId('age_0')).toHaveTextContent('34 years');
  expect(screen.getByTestId('age_1')).toHaveTextContent('23 months');
});

// Only the first answer is a success. In the second the server says that a person is linked
// already, but the record staged below names person 1 and not Zaid's 2, so it must not count as
// his link. In all four cases the member still moves on.
test.each([
  [{}, true],
  [status(403, { message: 'Consultation already has phr_id' }), undefined],
  [status(403, { message: 'Not yours' }), undefined],
  [offline, undefined],
])(
  'a second patient inherits nothing from the first, and is linked by the answer %#',
  async (answer, linked) => {
    await open(doneForAmal);
    network.answer(LINK, answer);
    network.answer('GET consultations/9', { phr_id: 1 });
    await press('Zaid');
    expect(store.getState().consultation).toMatchObject({
      screen: 'QVConsultationPreQ',
      patient: { phrId: 2 },
    });
    // Checked apart from the object above, because `toBe(undefined)` also passes when the key is
    // absent.
    expect(store.getState().consultation?.linked).toBe(linked);
  },
);

test('without anybody on record there is the way to add somebody', async () => {
  network.answer('GET members/current-info', { member_id: 7 });
  await open();
  // `open` signs in with two persons, so the list is emptied afterwards, through the store.
  act(() => void store.dispatch(updateUserInfo({ phrs: [] })));
  await press('Add another person');
  expect(openScreens().at(-1)?.name).toBe('QVConsultationAddPHR');
});

// The first cancel fails with 500 and the second succeeds, while the server keeps reporting the
// consultation as 'pre_question'. That is the time in which the app alone knows that it was given
// up.
test('while a link runs no other row counts, and going back cancels all but the question', async () => {
  await open();
  network.answer(LINK, after(3000, {}));
  network.answer('PUT consultations/9/cancel', status(500), { consultation_id: 9 });
  network.answer('GET consultations/9', { consultation_id: 9, status: 'pre_question' });
  network.answer('GET consultations/last', { consultation_id: 9, status: 'pre_question' });
  await press('Zaid');
  await press('Amal');
  await pressBack();
  // Lets the link's answer arrive after the screen was left; it must not lead anywhere.
  await pass(3000);
  expect(network.sent(LINK)).toMatchObject([{ phr_id: 2 }]);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('A cough');
  expect(store.getState().consultation?.id).toBeUndefined();
  expect(openScreens()).toMatchObject([{ name: 'QVConsultationForm', params: { questionBody: 'A cough' } }]);

  // Who then leaves the form, too, is not led back while the server has yet to hear of it.
  store.dispatch(clearConsultation());
  // With no screen left and the server still naming consultation 9 as the last one, `checkPopUp`
  // would have a reason to reopen it. Within the next minute the failed cancel is sent again,
  // which makes two.
  act(popToTop);
  await checkPopUp();
  expect(openScreens()).toEqual([]);
  await pass(60_000);
  expect(network.sent('PUT consultations/9/cancel')).toHaveLength(2);
});

// Only "Other" leaves the gender open, so only that row presses an answer for it.
test.each([
  ['Mother', undefined, { phr_relation_type_id: 2, gender: 'female' }],
  ['Uncle', undefined, { phr_relation_type_id: 12, gender: 'male' }],
  ['Other', 'Female', { phr_relation_type_id: 7, gender: 'female' }],
])('somebody who is added (%s) becomes the patient, still to be linked', async (relation, gender, sent) => {
  await open(doneForAmal);
  // "Other" comes first here, so that finding it last among the radios proves the sorting.
  const types = Object.entries({ Other: 7, Mother: 2, Uncle: 12 });
  network.answer('GET members/current-info', {
    member_id: 7,
    phrRelationTypes: types.map(([name, phr_relation_type_id]) => ({ name, phr_relation_type_id })),
  });
  // Raised before use, so the first person added gets 4, clear of the ids 1 and 2 on record.
  let lastId = 3;
  network.answer('POST phrs', ({ data }) => ({ ...data, phr_id: ++lastId }));

  await press('Add another person');
  await fill('name', 'Noor Al Ali');
  await press('birthdayPlaceholder');
  // Saves through the date sheet's own callback, without turning its wheels. 600 months make the
  // age of 50 expected below.
  act(() => screen.UNSAFE_getByType(DateSheet).props.onSave(dayjs(born(600)).toDate()));
  await press('phr_relationType');
  expect(screen.getAllByRole('radio').at(-1)).toHaveAccessibleName('Other');
  await press(relation);
  if (gender) await press(`option_${gender.toLowerCase()}`);
  await press('Add');

  expect(network.sent('POST phrs')).toEqual([
    { first_name: 'Noor Al Ali', last_name: '', date_of_birth: born(600), ...sent },
  ]);
  const request = store.getState().consultation;
  expect(request).toMatchObject({
    screen: 'QVConsultationPreQ',
    newPhr: true,
    patient: { phrId: 4, age: 50 },
  });
  // The test began with `linked` true for Amal, so this shows that the mark was dropped with her.
  expect(request?.linked).toBeUndefined();

  // The form is done with, and begins anew for somebody else.
  await pressBack();
  await press('Add another person');
  expect(screen.getByRole('button', { name: 'Add' })).toBeDisabled();
});
