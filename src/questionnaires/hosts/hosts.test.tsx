/*
 * Renders the two questionnaire screens against prepared server answers, presses what a user would
 * press, and checks the requests that went out, what stands on the screen and what the callback
 * received. The patient tests share a signed-in member with a record and a son, set up before each
 * test; a test that needs another family signs in again or replaces single answers. Several
 * answers for one address are used in turn and the last one stays, so a failure followed by a
 * success plays out as an alert and a second press. Two tests drive the recorder without a screen.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { createRecorder } from './phrAnswers';
import { QVHealthPlanQuestions } from './QVHealthPlanQuestions';
import { QVPHRQuestions } from './QVPHRQuestions';

/**
 * Both names and an e-mail address let the questionnaire open on the choice of the patient;
 * without the address the account step comes first.
 */
const complete = { first_name: 'Amal', last_name: 'Zaidan', email: 'amal@example.com' };
const measured = { height: '164.5', weight: 60, blood_type: 'O+' };
const peanut = { phr_allergy_id: 1, term_id: 45552, allergy_name: 'Peanut' };
const lists = { phrAllergies: [peanut], phrDiseases: [], phrDrugs: [] };
/**
 * Height, weight and blood type are all known here, so choosing this person leads straight to the
 * three lists: four steps with the choice itself, at places 0 to 3.
 */
const own = { phr_id: 1, phr_relation_type_id: 5, ...measured, ...lists };
/**
 * A height of '0' counts as lacking, so the son gets a height step before his lists.
 */
const son = { phr_id: 2, phr_relation_type_id: 6, name: 'Hani', ...measured, height: '0' };

/**
 * Fails when no alert is open, so each call also asserts that the press before it was turned down.
 */
async function dismissAlert(): Promise<void> {
  expect(alertText()).toBeDefined();
  await press(t('OK'));
  await pass(1000);
}

/** Who the question is for. */
async function choose(name: string): Promise<void> {
  await press(name);
  await press('Continue');
}

describe('the patient questionnaire', () => {
  // Tests that sign in again still have these two answers; the one without a family relies on the
  // answer for phrs/1.
  beforeEach(async () => {
    await signIn({ ...complete, phrs: [own, son] });
    network.answer('GET phrs/1', own);
    network.answer('GET phrs/2', son);
  });

  test('adds to the record, shows it as it stands on the way back, and then hands over', async () => {
    const record = { ...own, phrAllergies: [peanut] };
    network.answer('GET phrs/1', () => ({ ...record }));
    network.answer('PUT phrs/1', status(500), {});
    network.answer('POST phr-allergies', ({ data }) => {
      // A new array goes into the copy, so the next read of phrs/1 shows the added allergy while
      // the shared lists stay unchanged for the other tests.
      record.phrAllergies = [...record.phrAllergies, { phr_allergy_id: 2, ...data } as typeof peanut];
      return { phr_allergy_id: 2 };
    });
    // A promise that doesn't settle holds the questionnaire in its hand-over, so that the loader
    // can still be found at the end.
    const callback = jest.fn(() => new Promise<void>(() => {}));
    await showScreen(QVPHRQuestions, { callback });
    // Nobody is chosen unasked: the question may be about a child.
    await press('Continue');
    expect(network.operations()).not.toContain('GET phrs/1');
    await choose('Me');
    expect(screen.getByLabelText('Delete, Peanut')).toBeTruthy();
    // Peanut is on record with term 45552, the term of the common entry, so it has a delete button
    // and no row to tick.
    expect(screen.queryByLabelText('Peanut allergy')).toBeNull();
    // Asthma is ticked and unticked again, so eczema alone may be posted. The first "Next" meets
    // the 500 and has to be pressed again after the alert.
    for (const name of ['Allergic eczema', 'Allergic asthma', 'Allergic asthma', 'Next']) await press(name);
    await dismissAlert();
    await press('Next');
    await pressBack();
    expect(screen.getByLabelText('Delete, Allergic eczema')).toBeTruthy();
    await press('Next');
    await press('No diseases');
    await press('No medication');
    // slice(1) drops the refused PUT. The allergies are answered with "yes" before and after the
    // way back, yet eczema is posted once, because by the second time it is on record and no
    // longer a new choice.
    expect(network.sent('PUT phrs/1').slice(1)).toEqual([
      { having_allergy: 'yes' },
      { having_allergy: 'yes' },
      { having_disease: 'no' },
      { having_drug: 'no' },
    ]);
    expect(network.sent('POST phr-allergies')).toEqual([
      { phr_id: 1, term_id: '2719', allergy_name: 'Allergic eczema' },
    ]);
    expect(callback.mock.calls).toEqual([[1]]);
    expect(screen.getByTestId('loader')).toBeTruthy();
    const places = tracked('Free Question Predefined Questions Started').map(
      (event) => event['Question Index'],
    );
    // "Next" was pressed three times on the allergies, once in vain, and leaves two entries of 1.
    expect(places).toEqual([0, 1, 1, 2, 3]);
  });

  test('who has no family here yet says whom it is about, too', async () => {
    await signIn({ ...complete, phrs: [own] });
    await showScreen(QVPHRQuestions, { callback: jest.fn() });
    expect(screen.getByRole('button', { name: 'Continue' })).toBeDisabled();
    await choose('Me');
    expect(network.sent('GET phrs/1')).toHaveLength(1);
  });

  test('two of one name are told apart by their age', async () => {
    const grandfather = { phr_id: 3, phr_relation_type_id: 1, name: 'Hani', date_of_birth: '1950-01-01' };
    const persons = [own, { ...son, date_of_birth: '2020-01-01' }, grandfather];
    await signIn({ ...complete, phrs: persons });
    await showScreen(QVPHRQuestions, { callback: jest.fn() });
    const lines = screen.getAllByRole('radio').map(({ props }) => props.accessibilityLabel);
    // A set drops equal labels, so three persons with three entries means that the two called Hani
    // read differently.
    expect(new Set(lines).size).toBe(3);
  });

  test('a "no" is the patient’s own, and a refused one begins again from the list that spoke against it', async () => {
    const daughter = {
      phr_id: 4,
      phr_relation_type_id: 6,
      name: 'Rana',
      ...measured,
      ...lists,
      phrAllergies: [],
    };
    const withAsthma = { ...daughter, phrDiseases: [{ term_id: 20702, disease_name: 'Asthma' }] };
    await signIn({ ...complete, phrs: [own, son, daughter] });
    network.answer('GET phrs/4', daughter);
    network.answer('PUT phrs/4', {});
    const callback = jest.fn();
    await showScreen(QVPHRQuestions, { callback });
    // What is ticked for the member is not hers.
    await choose('Me');
    await press('Nasal allergy');
    await pressBack();
    for (const name of ['Rana', 'Continue', 'No allergies']) await press(name);
    // From here on the server knows of an asthma that the open step doesn't show. The "no" is then
    // turned down, and the step starts anew with the disease in it.
    network.answer('GET phrs/4', withAsthma);
    await press('No diseases');
    await dismissAlert();
    expect(screen.getByLabelText('Delete, Asthma')).toBeTruthy();
    await press('Next');
    await press('No medication');
    // No "no" to diseases went out: the refused answer was stopped before its PUT, and the "yes"
    // comes from the later "Next" with asthma on record.
    expect(network.sent('PUT phrs/4')).toEqual([
      { having_allergy: 'no' },
      { having_disease: 'yes' },
      { having_drug: 'no' },
    ]);
    expect(network.sent('PUT phrs/1')).toEqual([]);
    expect(callback.mock.calls).toEqual([[4]]);
  });

  test('begins anew for another patient, takes no height of 0, and goes on without a blood type', async () => {
    network.answer('GET phrs/2', { ...son, blood_type: '' });
    network.answer('PUT phrs/2', son);
    Constants.gender = 'female';
    await showScreen(QVPHRQuestions, { callback: jest.fn() });
    await choose('Me');
    await press('Nasal allergy');
    await pressBack();
    await press('Hani');
    await press('Continue');
    // 1.64 is turned down by the step and sends nothing; the same press with 98.6 in Arabic digits
    // arrives as the number 98.6.
    for (const height of ['1.64', '٩٨٫٦']) {
      await fill('step_number', height);
      await press('Continue');
    }
    // The blood type is empty but not mandatory, so "Continue" without a choice passes it and
    // sends no request.
    await press('Continue');
    expect(network.sent('PUT phrs/2')).toEqual([{ height: 98.6 }]);
    // The tick was made for "Me". Step ids contain the phr_id, so the same question for Hani is a
    // fresh step.
    expect(screen.getByLabelText('Nasal allergy')).not.toBeChecked();
    // Set to female above, the shared gender must be cleared, since the son's record carries none.
    expect(Constants.gender).toBeUndefined();
  });

  test('puts nobody in the place of a patient who was deleted on another phone', async () => {
    await showScreen(QVPHRQuestions, { callback: jest.fn() });
    await press('Hani');
    // Hani is still selected on the screen when he disappears from the store. "Continue" must then
    // neither read him nor fall back to somebody else.
    act(() => void store.dispatch(updatePhrs([own])));
    await press('Continue');
    expect(network.requests).toEqual([]);
  });

  test('asks whom it is about once more when the patient was deleted meanwhile', async () => {
    const known = { ...son, height: 120, phrAllergies: [] };
    // The first read starts the questionnaire, with a height of 120 so that the allergies come
    // first. The second read, made when the "no" is given, meets the 404.
    network.answer('GET phrs/2', known, status(404, { message: 'Nobody' }));
    await showScreen(QVPHRQuestions, { phr_id: 2, callback: jest.fn() });
    await press('Continue');
    await press('No allergies');
    await dismissAlert();
    expect(screen.getByLabelText('Me')).toBeTruthy();
    expect(screen.queryByLabelText(/Hani/)).toBeNull();
    expect(screen.getByRole('button', { name: 'Continue' })).toBeDisabled();
  });

  test('begins with the person for whom an older question was asked', async () => {
    await showScreen(QVPHRQuestions, { phr_id: 2, callback: jest.fn() });
    expect(screen.getByLabelText('Hani')).toBeChecked();
    await press('Continue');
    // One read in total: opening with a person already selected and then confirming him must not
    // fetch the record twice.
    expect(network.sent('GET phrs/2')).toHaveLength(1);
  });

  test.each([
    [6, ''],
    [1, 'male'],
    [9, 'female'],
  ])('creates a person of relation %i once, with the gender "%s"', async (relation, gender) => {
    network.answer('GET members/current-info', {
      member_id: 7,
      phrRelationTypes: [{ phr_relation_type_id: relation, name: 'Relative' }],
    });
    network.answer('POST phrs', { phr_id: 3, name: 'Nour' });
    // Creating succeeds but the read after it fails. The second "Continue" has to read again
    // without another POST, which works because the recorder remembers the payload.
    network.answer('GET phrs/3', status(500), { phr_id: 3, name: 'Nour' });
    await showScreen(QVPHRQuestions, { callback: jest.fn() });
    await press(t('addNewPerson'));
    await fill('patientName', 'Nour');
    await press('Relative');
    await press('Continue');
    await dismissAlert();
    await press('Continue');
    expect(screen.getByTestId('step_number')).toBeTruthy();
    expect(network.sent('POST phrs')).toEqual([
      { first_name: 'Nour', last_name: '', date_of_birth: '', gender, phr_relation_type_id: relation },
    ]);
    // An empty gender is stored as undefined and not as an empty string.
    expect(Constants.gender).toBe(gender || undefined);

    await pressBack();
    expect(screen.getByLabelText(/^Nour/)).toBeChecked();
    await pressBack();
    expect(openScreens()).toEqual([]);
  });

  test('adds two new persons as two, and each of them once', async () => {
    // The counter gives out 4, then 5. The third call repeats the first payload and gets 4 from
    // the recorder's memory; another POST would have given 6.
    let last = 3;
    network.answer('POST phrs', ({ data }) => ({ ...data, phr_id: ++last }));
    const { addPerson } = createRecorder();
    const added = [];
    for (const patientName of ['Nour', 'Rami', 'Nour']) added.push(await addPerson({ patientName }));
    expect(added.map((person) => person?.phr_id)).toEqual([4, 5, 4]);
  });

  test('two patients of one height and with one allergy both have them recorded', async () => {
    for (const id of [1, 2]) {
      network.answer(`GET phrs/${id}`, { phr_id: id, ...lists });
      network.answer(`PUT phrs/${id}`, {});
    }
    network.answer('POST phr-allergies', { phr_allergy_id: 2 });
    // One recorder serves both persons, so a memory that looked at the answer alone would swallow
    // the second person's height and allergy.
    const { save } = createRecorder();
    const records = [{ id: 2719, title: 'Eczema' }];
    for (const person of [own, son]) {
      await save({ type: 'numeric', answer: '98' }, { predefined_question: 'height' }, person);
      await save({ type: 'allergies_autocomplete', answer: { records } }, {}, person);
      expect(network.sent(`PUT phrs/${person.phr_id}`)).toContainEqual({ height: 98 });
    }
    expect(network.sent('POST phr-allergies')).toMatchObject([{ phr_id: 1 }, { phr_id: 2 }]);
  });

  test('asks a member without an e-mail address for the account first, and skips nothing after it', async () => {
    await signIn({ email: '', phrs: [own, son] });
    network.answer('GET members/current-info', { member_id: 7 });
    network.answer('PUT members/7', {});
    await showScreen(QVPHRQuestions, { callback: jest.fn() });
    fireEvent.changeText(screen.getByLabelText('Password'), 'secret1');
    await press('Continue');
    await press('Hani');
    await press('Continue');
    expect(screen.getByText(t('pre_question_height_question'))).toBeTruthy();
    // Six steps: account, choice of the patient, height, allergies, diseases and drugs. Hani's
    // weight and blood type are known, so height is the third.
    expect(screen.getByLabelText('3 / 6')).toBeTruthy();
  });
});

test('a health plan moves on only with answers that have arrived', async () => {
  await signIn();
  network.answer('POST health-plan-question-answers', status(500), {});
  const options = [4, 5].map((id) => ({ predefined_answer_id: id, answer_en: `Choice ${id}` }));
  // The place serves as the id, so the first question has the id 0 and must still be sent with it.
  const questions = ['checkbox', 'radio'].map((type, id) => ({
    predefined_question_id: id,
    predefined_question_type: type,
    options,
  }));
  const callback = jest.fn();
  await showScreen(QVHealthPlanQuestions, { questions, plan: { id: 9 }, callback });
  // Ticked as 5 and then 4, and expected in that order below, not in the order of the options.
  for (const name of ['Choice 5', 'Choice 4', 'Continue']) await press(name);
  await dismissAlert();
  // The first "Continue" sends the refused answer again with its ticks still in place; the radio
  // question comes after that.
  for (const name of ['Continue', 'Choice 4', 'Continue']) await press(name);

  expect(network.sent('POST health-plan-question-answers').slice(1)).toEqual([
    { qvo_health_plan_question_id: 0, qvo_health_plan_question_answer_ids: [5, 4] },
    { qvo_health_plan_question_id: 1, qvo_health_plan_question_answer_ids: [4] },
  ]);
  expect(callback.mock.calls).toEqual([[{ id: 9 }]]);
});
