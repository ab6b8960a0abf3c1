/*
 * Drives the questions before a consultation through the rendered screen, against a simulated
 * network and simulated time. `walk` starts from a record with nothing left to ask, and each test
 * overrides just the fields that should raise a question. The checks then look at three things:
 * the requests sent, what is on screen, and which screens are open. An answer set later for the
 * same request replaces the earlier one, which is how refusals and slow replies are brought in
 * halfway.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';

import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { openScreens, pass, signIn, startWith, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import { DateSheet } from '#/ui/fields/DateSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVConsultationPregnancy } from './QVConsultationPregnancy';
import { QVConsultationPreQ } from './QVConsultationPreQ';

// Jest lifts this above the imports, so the screens already load with the stub.
jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));

const READ = 'GET phrs/3';
const SAVE = 'PUT phrs/3';
/**
 * Its message is what the alert must show, so "Not now" in a test proves that the server's refusal
 * reached the member.
 */
const refusal = status(422, [{ message: 'Not now' }]);
const diabetes = { term_id: 20699, disease_name: 'Diabetes' };
/**
 * Leaves no question open for a Chat consultation. The empty lists matter as much as the "no"
 * answers, since a listed entry counts as an answer of its own.
 */
const complete: PhrPerson = {
  phr_id: 3,
  phr_relation_type_id: 1,
  gender: 'male',
  age: 40,
  height: 170,
  weight: 70,
  smoker: 'no',
  having_disease: 'no',
  having_drug: 'no',
  having_allergy: 'no',
  phrDiseases: [],
  phrDrugs: [],
  phrAllergies: [],
};

/**
 * The member's own record is 1 and the patient's is 3, so the ids differ throughout. The store and
 * the network answers have to be in place before the screen is shown, because it reads the patient
 * straight away.
 */
async function walk(fields: PhrPerson, more: ConsultationRequest = {}) {
  const request = {
    id: 9,
    medium: 'Chat',
    questionBody: 'A cough',
    reached: 'checked' as const,
    haveFollowUp: false,
    patient: { phrId: 3 },
    ...more,
  };
  await signIn({
    canAccessService: true,
    phone_verified: true,
    country_id: 111,
    phone: '962790000001',
    myPhr: { phr_id: 1 },
  });
  startWith({ consultation: request });
  network.answer(READ, { ...complete, ...fields });
  network.answer(SAVE, {});
  network.answer('POST phr-diseases', { phr_disease_id: 5 });
  await showScreen(QVConsultationPreQ, request);
}

const topScreen = () => openScreens().at(-1)?.name;
const closeAlert = () => act(() => QVAlert.hide());

/**
 * Calls the sheet's `onSave` directly instead of operating a date picker, and returns the day in
 * the format in which the server is expected to get it.
 */
async function chooseDaysAgo(days: number) {
  await press('preQsLastPeriodDate');
  const date = dayjs().subtract(days, 'day');
  act(() => screen.UNSAFE_getByType(DateSheet).props.onSave(date.toDate()));
  await pass(500);
  return date.format('YYYY-MM-DD');
}

// 250 lies beyond the slider's 220 but within the record's range, so it stays; a weight of 1 is
// blanked. An empty height, 44 and 271 all leave the button without effect, and 45, typed in
// Arabic digits, is accepted. The unset smoker goes out as "no".
test('a value that the health record takes is sent, and one beyond it is asked for again', async () => {
  await walk({ height: 250, weight: 1, smoker: null });
  expect(screen.getByTestId('height')).toHaveDisplayValue('250');
  expect(screen.getByTestId('weight')).toHaveDisplayValue('');

  for (const height of ['', '44', '271']) {
    await fill('height', height);
    await press('Continue');
  }
  expect(network.sent(SAVE)).toEqual([]);
  await fill('height', '٤٥');
  fireEvent(screen.getByTestId('weight_slider', { includeHiddenElements: true }), 'valueChange', 64);
  await press('Continue');
  expect(network.sent(SAVE)).toEqual([{ height: '45', weight: '64', smoker: 'no' }]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

// Two steps are open, the height and the medicines, and the name is read on both. For the member's
// own record the element is absent, so both readings are undefined.
test.each([
  ['a relative', 1, ['Amal Saleh', 'Amal Saleh']],
  ['the member', 5, [undefined, undefined]],
])('the steps about %s say whom they are about', async (_, phr_relation_type_id, names) => {
  await walk({ phr_relation_type_id, name: 'Amal Saleh', height: null, having_drug: null });
  const whose = () => screen.queryByTestId('whose')?.props.children;
  const seen = [whose()];
  await fill('height', '170');
  await press('Continue');
  expect(screen.getByTestId('preQsMedications')).toBeTruthy();
  expect([...seen, whose()]).toEqual(names);
});

// The first Next leaves the checklist, where the recorded diseases are ticked already. The save is
// then refused once and accepted once. A single POST in total shows two things: the refused
// attempt added no disease, and the two entries on record are not posted again.
test('a refused answer stays, and what is sent again is added to what stands there', async () => {
  await walk(
    { phrDiseases: [{ term_id: '20699' }, { term_id: null, disease_name: 'Gout' }] },
    { newPhr: true },
  );
  await press('Next');
  network.answer(SAVE, refusal, {});
  await press('Kidney Diseases');
  await press('Next');
  expect([alertText(), topScreen()]).toEqual(['Not now', 'QVConsultationPreQ']);
  closeAlert();
  await press('Next');
  expect(network.sent(SAVE).at(-1)).toEqual({ having_disease: 'yes' });
  expect(network.sent('POST phr-diseases')).toEqual([
    { phr_id: 3, term_id: 34026, disease_name: 'Kidney Diseases' },
  ]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

// A tap on the name sends nothing, and the delete button only raises the question; the request
// follows the confirmation. Its path ends in 9, the `phr_drug_id` of the entry, not in 7, the id
// of the drug.
test('what is on record goes only by its own button, after a question', async () => {
  const phrDrugs = [
    { phr_drug_id: 8, drug_id: 1, drug_name: 'Panda' },
    { phr_drug_id: 9, drug_id: 7, drug_name: 'Folina' },
  ];
  await walk({ phrDrugs }, { newPhr: true });
  await press('Next');
  network.answer('DELETE phr-drugs/9', status(204));
  await press('Folina');
  await press('Delete, Folina');
  expect(network.sent('DELETE phr-drugs/9')).toEqual([]);
  await press('alert_action_0');
  await pass(1000);
  expect(screen.queryByText('Folina')).toBeNull();
  expect(screen.getByText('Panda')).toBeOnTheScreen();
  expect(network.sent('DELETE phr-drugs/9')).toHaveLength(1);
});

// The read is swapped inside the POST's answer, so the first read still gets the old record and
// only a read after the save meets the slow or refused one. Going back must then not offer "No
// chronic diseases" from the old record. The retry button is pressed only if it is there, and the
// 5000 ms cover the slow reply.
test.each([
  ['slow', () => after(5000, { ...complete, phrDiseases: [diabetes] })],
  ['refused', () => refusal],
])('a step that is shown again never starts from the old record: a %s read', async (_, reread) => {
  await walk({ smoker: null, having_disease: null, having_drug: null });
  for (const answer of ['option_no', 'Continue']) await press(answer);
  network.answer('POST phr-diseases', () => {
    network.answer(READ, reread());
    return { phr_disease_id: 5 };
  });
  await press('Diabetes');
  await press('Next');
  closeAlert();
  await pass(500);
  expect(screen.getByText('No medicines at the moment')).toBeOnTheScreen();
  await pressBack();
  expect(screen.queryByText('No chronic diseases')).toBeNull();

  network.answer(READ, { ...complete, phrDiseases: [diabetes] });
  if (screen.queryByTestId('btn_connectionFailedRetry')) await press('btn_connectionFailedRetry');
  await pass(5000);
  expect(screen.getByLabelText('Delete, Diabetes')).toBeOnTheScreen();
});

// The save at index 0 is that of the height, so the checklist's own is at index 1. Nothing is
// listed, so just the two tapped kinds apply and the allergy alone is denied. Diseases come first
// although medicines were tapped first, and one Back from there closes the walk.
test('the checklist saves what does not apply, and leaves only the ticked lists', async () => {
  await walk({ height: null }, { newPhr: true });
  await fill('height', '170');
  await press('Continue');
  await press('Medicines taken now');
  await press('A chronic disease');
  await press('Next');
  expect(network.sent(SAVE)[1]).toEqual({ having_allergy: 'no' });
  expect(tracked('Predefined Questions Submitted')).toMatchObject([
    { 'consultation-id': 9, 'member-id': 7, country: 111, medium: 'Chat', source: 'condition menu' },
  ]);
  expect(screen.getByTestId('preQsDiseases')).toBeOnTheScreen();
  await pressBack();
  expect(openScreens()).toEqual([]);
});

// The tap unticks the medicines, but Folina is on record, so they still count as asked. Because
// the member has now chosen, the two unticked kinds are no longer held open and are denied.
test('a list that the record holds is ticked already, and never denied unseen', async () => {
  const unanswered = { having_disease: null, having_drug: null, having_allergy: null };
  await walk({ ...unanswered, phr_relation_type_id: 5, phrDrugs: [{ drug_id: 7, drug_name: 'Folina' }] });
  // It can't be denied here either.
  await press('Medicines taken now');
  await press('Next');
  expect(network.sent(SAVE)).toEqual([{ having_disease: 'no', having_allergy: 'no' }]);
  expect(screen.getByText('Folina')).toBeOnTheScreen();
});

// Without a tap the ticks come from the record alone. Diseases and allergies are unanswered, so
// they are asked about along with the medicines, and with nothing to deny there is no save.
test('a checklist that only the app has ticked denies nothing', async () => {
  const unanswered = { having_disease: null, having_drug: null, having_allergy: null };
  await walk({ ...unanswered, phr_relation_type_id: 5, phrDrugs: [{ drug_id: 7, drug_name: 'Folina' }] });
  await press('Next');
  expect(network.sent(SAVE)).toEqual([]);
  await press('Next');
  expect(screen.getByText('No chronic diseases')).toBeOnTheScreen();
});

// One Back from the preview empties the stack, so the question screen did not stay beneath it.
test('with nothing to ask it goes on at once, and Back does not stop at it', async () => {
  await walk({});
  expect(topScreen()).toBe('QVConsultationPreview');
  await pressBack();
  expect(openScreens()).toEqual([]);
});

// The medium GSM brings up the phone step, which Chat does not. Index 1 is the relative's field,
// below the member's own. The typed number has no country code and takes 962 from the member's
// phone. Filling in the four digits is enough to send them.
test("the code for a relative's phone goes to that phone, which then is the relative's", async () => {
  await walk({ name: 'Mahmoud' }, { medium: 'GSM' });
  Constants.ProductionMode = false;
  network.answer('POST members/request-pin-code', { sent: true, remainingTime: 60 });
  network.answer('PUT phrs/3/update-phone', {});
  await press('Mahmoud Phone Number');
  fireEvent.changeText(screen.getAllByTestId('mobile_num_field')[1] ?? screen.root, '790000002');
  await press('Continue');
  expect(network.sent('POST members/request-pin-code')).toMatchObject([{ phone: '962 790000002' }]);

  await fill('enter_digit_0', '1234');
  expect(network.sent('PUT phrs/3/update-phone')).toEqual([{ phone: '962 790000002', pincode: '1234' }]);
  expect(topScreen()).toBe('QVConsultationPreview');
});

// The save takes 3000 ms and Back is pressed before it ends. The stack must still be empty
// afterwards, so the late reply may not open the preview.
test('an answer that is saved after the member has left opens nothing', async () => {
  await walk({ smoker: null });
  network.answer(SAVE, after(3000, {}));
  for (const answer of ['option_no', 'Continue']) await press(answer);
  await pressBack();
  await pass(3000);
  expect(openScreens()).toEqual([]);
});

describe('a pregnancy', () => {
  // The limit lies between 329 and 330 days: 330 is called wrong and sends nothing, 329 is
  // accepted. A date picked before "No" is not posted. After the return, "Yes" saves the answer
  // and posts the date, and the refusal of that post is what the alert shows.
  test('is recorded only for "yes" with a possible date, and a refusal is shown', async () => {
    await walk({ gender: 'female' });
    network.answer('POST pregnancies', refusal);
    await press('Yes');
    await chooseDaysAgo(330);
    expect(screen.getByText('Wrong period date')).toBeOnTheScreen();
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([]);

    await chooseDaysAgo(0);
    await press('No');
    await press('Continue');
    await pressBack();
    await press('Yes');
    const date = await chooseDaysAgo(329);
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([{ having_pregnancy: 'no' }, { having_pregnancy: 'yes' }]);
    expect(network.sent('POST pregnancies')).toEqual([{ date_of_last_period_first_day: date, phr_id: 3 }]);
    expect(alertText()).toBe('Not now');
  });

  // The first Continue comes before a choice, so it sends nothing despite the recorded date. After
  // "Yes", 60 days saves the answer but does not post the known pregnancy again. With 330 days the
  // date is past the limit, and not even the answer is saved.
  test.each([
    ['one that runs', 60, 'yes'],
    ['one that runs beside an older "no"', 60, 'no'],
    ['one that must be over', 330, 'yes'],
  ])(
    'of the record has its date there, but is neither chosen beforehand nor recorded again: %s',
    async (_, days, having_pregnancy) => {
      const date_of_last_period_first_day = dayjs().subtract(days, 'day').format('YYYY-MM-DD');
      await walk({ gender: 'female', having_pregnancy, phrPregnancy: { date_of_last_period_first_day } });
      await press('Continue');
      expect(network.sent(SAVE)).toEqual([]);
      await press('Yes');
      await press('Continue');
      expect(network.sent(SAVE)).toEqual(days === 60 ? [{ having_pregnancy: 'yes' }] : []);
      expect(network.sent('POST pregnancies')).toEqual([]);
    },
  );

  // The pregnancy on record started today and so is still running. "No" changes the answer alone
  // and leaves that entry as it is.
  test('is not ended by a "no": how it ended is asked elsewhere', async () => {
    await walk({
      gender: 'female',
      phrPregnancy: { id: 4, date_of_last_period_first_day: dayjs().format('YYYY-MM-DD') },
    });
    await press('No');
    await press('Continue');
    expect(network.sent(SAVE)).toEqual([{ having_pregnancy: 'no' }]);
    expect(network.operations()).not.toContain('PUT pregnancies/end-pregnancy/3');
  });

  // The post takes 3000 ms, and the question screen must stay on top until then. Opened earlier,
  // the preview would read a record without the pregnancy.
  test('is there when the preview opens, which reads it', async () => {
    await walk({ gender: 'female' });
    network.answer('POST pregnancies', after(3000, {}));
    await press('Yes');
    await chooseDaysAgo(60);
    await press('Continue');
    expect(topScreen()).toBe('QVConsultationPreQ');
    await pass(3000);
    expect(topScreen()).toBe('QVConsultationPreview');
  });

  // The post is refused first and accepted second. After the refusal the date stays in the form,
  // so a second Save is enough, and `submitData` gets the date only then.
  test('changed in the preview, counts only once the server has it', async () => {
    const submitData = jest.fn();
    network.answer('POST pregnancies', refusal, {});
    await show(<QVConsultationPregnancy previewMode user={{ phr_id: 3 }} submitData={submitData} />);
    const date = await chooseDaysAgo(60);
    await press('Save');
    expect(alertText()).toBe('Not now');
    expect(submitData).not.toHaveBeenCalled();
    closeAlert();
    await press('Save');
    expect(submitData).toHaveBeenCalledWith(date);
  });
});
