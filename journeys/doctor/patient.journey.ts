/*
 * Walks through the questions about the patient that come between asking a doctor and waiting for
 * one. Most tests start from the home tab with a typed question and a doctor on hold, choose a
 * person, answer what that person's record leaves open, and end at the preview or in the waiting
 * room. Answers are checked on the screen and in the service's persons and consultations. Screens
 * that were left stay in the page, so elements are mostly looked up among the visible ones. The
 * later tests deal with the waiting room and its banner.
 */
import type { Page } from '@playwright/test';

import { daysAgo, yearsAgo } from '../../local/dates';
import type { LocalService } from '../../local/service';
import { ownPhr } from '../../local/world';
import { expect, openScreen, test } from '../fixture';
import { waitForDoctor } from '../support/consultation';
import { button, openRoutes, reaches, shown, tapTwice, topRoute } from '../support/find';

/**
 * Values of phr_id in the sample world, which have to agree with it.
 */
const HUSBAND = 1011;
const FATHER = 1014;

/** Screens below the shown one stay in the page. */
const tickRow = (page: Page, name: string) => page.getByRole('checkbox', { name, exact: true });
/**
 * Gives the live record, so assigning to it changes what the app will load. An unknown id gives
 * undefined; where a test falls back to an empty object, its changes would then be lost without an
 * error.
 */
const personOf = ({ world }: LocalService, phrId: number) =>
  world.persons.find((one) => one.phr_id === phrId);

/** From the home tab to the choice of the patient, with a doctor who waits to be told. */
async function ask(page: Page, { world }: LocalService, medium: 'Chat' | 'GSM' = 'Chat'): Promise<void> {
  // The hold comes before the question is sent, so no doctor takes it while the patient is still
  // being chosen. The list is emptied so that later checks on all consultations see only those of
  // the test.
  world.doctor.hold();
  world.consultations = [];
  await page.evaluate(() => journeyHandle.selectTab('QVCallDoctorTab'));
  await shown(page, `home_medium_${medium}`).click();
  await page.getByTestId('askConsultationTxt').fill('صداع ودوار منذ يومين، ويشتد عند الوقوف');
  await page.getByTestId('btn_askConsultationBtn').click();
  await expect(page.getByTestId('consPhrSelectTitle')).toBeVisible();
}

async function chooseDate(page: Page, field: string, date: string): Promise<void> {
  // The date comes as year-month-day. Number drops leading zeros, so '05' becomes 5 and matches an
  // option '5'. The zeros only stand in for parts that are absent.
  const [year = 0, month = 0, day = 0] = date.split('-').map(Number);
  await shown(page, field).click();
  const wheels = page.getByRole('dialog').getByRole('combobox');
  // The wheels stand in the order day, month, year but are set from the year down, so the day is
  // picked when its month is known. Months go by position, March being index 2, which works in
  // either language.
  await wheels.nth(2).selectOption(String(year));
  await wheels.nth(1).selectOption({ index: month - 1 });
  await wheels.nth(0).selectOption(String(day));
  await page.getByTestId('save_date').click();
}

/**
 * Takes the first suggestion, so the typed letters must be enough to bring the wanted term to the
 * top. It ends only when the sheet is gone, so the next step cannot land on it.
 */
async function pickTerm(page: Page, typed: string): Promise<void> {
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox').fill(typed);
  await sheet.getByTestId('item_0').click();
  await sheet.getByTestId('btn_rightButton').click();
  await expect(sheet).toHaveCount(0);
}

/** Covers the lower end of the page, as a phone's keyboard does. */
const coverByKeyboard = (page: Page, covered: number) =>
  page.evaluate((height) => {
    // An own property hides the browser's read-only height. It has to be configurable, because the
    // keyboard is later taken away by a second call with 0. On a page 800 high, 336 covered leaves
    // 464.
    Object.defineProperty(visualViewport, 'height', { value: innerHeight - height, configurable: true });
    // Redefining the property fires nothing by itself, so listeners have to be told by hand.
    visualViewport?.dispatchEvent(new Event('resize'));
  }, covered);

/** A day as the app writes it. */
const written = (day: string) => day.split('-').reverse().join('-');

async function giveVitals(page: Page, height: string, weight: string): Promise<void> {
  await shown(page, 'height').fill(height);
  await shown(page, 'weight').fill(weight);
}

test('a subscriber asks for a sister who is new to the record, through every question', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service, 'GSM');
  await button(page, 'Add another person').click();
  await page.getByRole('textbox').filter({ visible: true }).fill('Dina Salem');
  const pageHeight = page.viewportSize()?.height ?? 0;
  await coverByKeyboard(page, 336);
  // The lower edge of the button, or a null box while it is not laid out. It is measured on each
  // poll, since the page needs a moment to move it above the keyboard.
  const endOfButton = async () => {
    const box = await button(page, 'Add').boundingBox();
    return box && box.y + box.height;
  };
  await expect.poll(endOfButton).toBeLessThan(pageHeight - 336);
  await coverByKeyboard(page, 0);
  await chooseDate(page, 'birthdayPlaceholder', yearsAgo(30, 40));
  // Name and birthday do not suffice; the relation is still needed.
  await expect(button(page, 'Add')).toBeDisabled();
  await shown(page, 'phr_relationType').click();
  await page.getByRole('radio', { name: 'Sister' }).click();
  await button(page, 'Add').click();
  await expect(shown(page, 'height')).toBeVisible();
  // The sister already exists once her first questions appear. Going back and choosing her from
  // the list must not create her again, which the count of requests proves.
  await page.goBack();
  await clock.pass(1000);
  await button(page, /Dina Salem/).click();
  await expect(shown(page, 'height')).toBeVisible();
  expect(service.sent('POST phrs')).toHaveLength(1);

  // The height is typed in Arabic digits, and the preview later shows it as 165.
  await giveVitals(page, '١٦٥', '58');
  await shown(page, 'option_yes').click();
  // Two quick taps must move on by one step only. The next screen uses the same option ids, so a
  // skipped or doubled step would spoil the answers.
  await tapTwice(button(page, 'Continue'), 'Is the patient pregnant?');

  await shown(page, 'option_yes').click();
  await chooseDate(page, 'preQsLastPeriodDate', daysAgo(70));
  await button(page, 'Continue').click();

  await expect(page.getByRole('radio', { name: 'My phone number' })).toBeChecked();
  await button(page, 'Continue').click();

  await expect(page.getByText('Medical history of Dina')).toBeVisible();
  // The three ticks decide which lists follow: disease, medicine, allergy, in this order whatever
  // the order of ticking.
  await tickRow(page, 'An allergy').click();
  await tickRow(page, 'Medicines taken now').click();
  await tickRow(page, 'A chronic disease').click();
  await button(page, 'Next').click();
  await tickRow(page, 'Diabetes').click();
  await button(page, 'Next').click();
  await button(page, 'Add medications').click();
  await pickTerm(page, 'Gluco');
  await button(page, 'Next').click();
  // Takes back the tick given to allergies above, which is why the doctor finds having_allergy
  // 'no' beside two times 'yes'.
  await button(page, 'No known allergies').click();

  await expect(shown(page, 'bday')).toHaveText('30 years');
  await expect(shown(page, 'secondLabel_0')).toHaveText('165');
  await expect(shown(page, 'disease_0')).toHaveText('Diabetes');
  await expect(shown(page, 'drug_0')).toHaveText('Glucorid');
  await expect(shown(page, 'lastPeriod')).toContainText(written(daysAgo(70)));
  await button(page, 'Continue').click();

  await expect(page.getByText('Your medical profile is being reviewed')).toBeVisible();
  await clock.pass(2000);
  await expect(shown(page, 'patientName')).toHaveText('Dina Salem');
  expect(service.world.doctor.consultation?.patient).toMatchObject({
    gender: 'female',
    smoker: 'yes',
    pregnant: 1,
    phr: { having_drug: 'yes', having_disease: 'yes', having_allergy: 'no' },
  });

  service.world.doctor.accept();
  await expect(page.getByText('The doctor will call you shortly')).toBeVisible();
  await expect(shown(page, 'questionBody')).toContainText('صداع ودوار');
  // Once the doctor has accepted, the member can no longer withdraw.
  await expect(button(page, 'Cancel the consultation')).toHaveCount(0);
});

test('going back keeps the answers, and another patient gets questions of their own', async ({
  page,
  signInAs,
  restart,
  service,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service);
  await button(page, /رامي حداد/).click();
  await giveVitals(page, '180', '80');
  await shown(page, 'option_no').click();
  await button(page, 'Continue').click();
  await tickRow(page, 'Kidney Diseases').click();
  await button(page, 'Next').click();
  await button(page, 'No medicines at the moment').click();
  await tickRow(page, 'Nasal allergy').click();
  await button(page, 'Next').click();
  await expect(shown(page, 'allergy_0')).toHaveText('Nasal allergy');

  // Each step back has to show what was entered there, down to the height on the first screen.
  await button(page, 'Back').click();
  await expect(button(page, 'Delete, Nasal allergy')).toBeVisible();
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  await expect(button(page, 'Delete, Kidney Diseases')).toBeVisible();
  await button(page, 'Back').click();
  await expect(shown(page, 'height')).toHaveValue('180');
  await button(page, 'Back').click();
  // The answers are in the record although the consultation never reached a doctor, so they were
  // saved along the way.
  expect(personOf(service, HUSBAND)).toMatchObject({
    having_disease: 'yes',
    phrAllergies: [{ term_id: 23862 }],
  });

  await button(page, /ليان حداد/).click();
  // An empty field proves that the first patient's 180 was not carried over to the next one.
  await expect(shown(page, 'height')).toHaveValue('');
  await button(page, 'Back').click();
  await expect(page.getByTestId('consPhrSelectTitle')).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByTestId('askConsultationTxt')).toBeVisible();
  // Leaving the choice of the patient closes the consultation that was opened for it, and no
  // second one has been made.
  await expect.poll(() => service.world.consultations.map(({ status }) => status)).toEqual(['closed']);
  await restart(page);
  // The question itself outlives both the withdrawal and a restart, so it need not be typed again.
  await expect(shown(page, 'askConsultationTxt')).toHaveValue(/صداع ودوار/);
});

test('the doctor gets the patient who was chosen last', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service);
  await button(page, /رامي حداد/).click();
  await expect(shown(page, 'height')).toBeVisible();
  await button(page, 'Back').click();
  await shown(page, 'phr_0').click();
  // For this person the pregnancy question comes at once, without a step for height and weight.
  await expect(page.getByText('Is the patient pregnant?')).toBeVisible();
  await shown(page, 'option_no').click();
  await button(page, 'Continue').click();
  await reaches(page, 'QVConsultationPreview');
  await button(page, 'Continue').click();

  await reaches(page, 'QVWaitingRoomVariantB');
  // Nobody comes back to the steps that are done.
  expect(await openRoutes(page)).toEqual(['HomePage', 'QVWaitingRoomVariantB']);
  const { consultations, sample } = service.world;
  // The change of patient closed the first consultation and opened another with the same question.
  // Only the second waits for a doctor.
  expect(consultations).toMatchObject([
    { status: 'closed', phr_id: HUSBAND },
    {
      status: 'waiting_free_doctor',
      phr_id: ownPhr(service.world, sample.sara)?.phr_id,
      serviceQuestion: consultations[0]?.serviceQuestion,
    },
  ]);
});

test('corrections in the preview are dropped by Cancel, and reach the doctor by Save', async ({
  page,
  signInAs,
  service,
}) => {
  // A doctor has written it down in words.
  const aspirin = { phr_allergy_id: 1, term_id: null, allergy_name: 'Aspirin' };
  // Done before signing in, so the app loads the record with this allergy. It has no term_id, and
  // an app that sent back only known terms would lose it.
  Object.assign(personOf(service, FATHER) ?? {}, { phrAllergies: [aspirin] });
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service);
  await button(page, /محمود سالم/).click();
  await button(page, 'Update information').click();
  await shown(page, 'addALlergy').click();
  await pickTerm(page, 'Peanut');
  // Index 1, because the allergy written in words holds place 0.
  await expect(shown(page, 'allergy_1')).toHaveText('Peanut allergy');
  await button(page, 'Cancel').click();
  await expect(shown(page, 'allergy_1')).toHaveCount(0);

  // The second round starts from the saved record, so the allergy dropped by Cancel must not turn
  // up in the final check.
  await button(page, 'Update information').click();
  await button(page, 'Delete Amlovar').click();
  await shown(page, 'addALlergy').click();
  await pickTerm(page, 'Dust');
  await shown(page, 'editVitals').click();
  await shown(page, 'weight').fill('79');
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // The refusal happens once and carries its own message, which the member must see. The second
  // Save then has to send the same corrections without their being entered again.
  service.fail(`PUT phrs/${FATHER}`, { status: 422, body: [{ message: 'Try again' }] }, 1);
  await button(page, 'Save').click();
  await expect(page.getByText('Try again')).toBeVisible();
  await page.getByTestId('alert_action_0').click();
  await button(page, 'Save').click();

  await expect.poll(() => topRoute(page)).toBe('QVWaitingRoomVariantB');
  // The arrays must agree in length: one medicine is left after the deletion, with its note
  // intact, and the allergies are the old one and the new one, without the one that was cancelled.
  expect(service.world.doctor.consultation?.phr).toMatchObject({
    weight: '79',
    phrDrugs: [{ drug_id: 7003, note: 'مرتان يوميًا بعد الأكل' }],
    phrDiseases: [{ term_id: 20699 }, { term_id: 20701 }],
    phrAllergies: [aspirin, { term_id: 20733 }],
  });
});

test("a teenager's own phone is confirmed by its code", async ({ page, signInAs, service }) => {
  const teenager = personOf(service, 1012);
  // With height and weight on record, the way leads straight to the choice of the phone.
  Object.assign(teenager ?? {}, { date_of_birth: yearsAgo(14, 30), height: 160, weight: 50 });
  await signInAs(page, 'sara', { lang: 'en' });
  await ask(page, service, 'GSM');
  await button(page, /يوسف حداد/).click();

  const number = shown(page, 'mobile_num_field').last();
  await page.getByRole('radio', { name: /يوسف حداد/ }).click();
  // Six digits are too few, and the form has to say so before any code is asked for.
  await number.fill('791234');
  await button(page, 'Continue').click();
  await expect(page.getByRole('alert')).toHaveText('Please check the entered value');
  await number.fill('791234560');
  await button(page, 'Continue').click();
  await page.getByRole('link', { name: 'Change Number' }).click();
  // Changing the number brings back what was typed, ready to be corrected.
  await expect(number).toHaveValue('791234560');
  await number.fill('791234567');
  await button(page, 'Continue').click();

  await page.getByRole('textbox').filter({ visible: true }).first().fill('654321');
  await expect(page.getByText('The code is not right.')).toBeVisible();
  // Typed at the keyboard and not into a chosen field, so it works only if the focus is back in
  // the code's boxes after the wrong try.
  await page.keyboard.type(service.world.verification.code);
  await expect(page.getByTestId('preQsAllergies')).toBeVisible();
  // The nine digits typed are kept with 962 in front.
  expect(teenager?.phone).toBe('962791234567');
});

// One test for each edition, with a member who fits it. The const assertion keeps the exact names
// for the type checker.
for (const [edition, member] of [
  ['main', 'sara'],
  ['pregnancy', 'mona'],
] as const) {
  test(`the ${edition} edition's waiting room is minimised, and its banner leads back`, async ({
    page,
    signInAs,
    service,
    clock,
  }) => {
    // A locator is looked up at each use, so it can be made before the page has any banner.
    const banner = shown(page, 'waitingDoctorBanner');
    await signInAs(page, member, { edition });
    await waitForDoctor(page, service, { member });
    await shown(page, 'minimise').click();
    await expect(banner).toContainText('تتم مراجعة ملفك الطبي');

    // It covers nothing, not even a long screen's last button.
    await openScreen(page, 'QVSettingVC');
    await shown(page, 'menu_ic_logout').click({ trial: true });
    // A little over two minutes turn the review of the record into the wait for a doctor, and the
    // banner's words have to follow.
    await clock.jump(125_000);
    await openScreen(page, 'QVPHRFamilyList');
    await expect(banner).toContainText('سيتم توصيلك بطبيب بعد قليل');
    await banner.click();
    await expect(page.getByRole('heading', { name: 'سيتم توصيلك بطبيب بعد قليل' })).toBeVisible();
    // The waiting room does not show the banner that leads to it.
    await expect(banner).toHaveCount(0);

    await page.goBack();
    // The banner put the waiting room on top of the screen in use, so one step back returns there.
    await expect.poll(() => topRoute(page)).toBe('QVPHRFamilyList');
    service.world.doctor.accept();
    await expect(banner).toContainText('يقرأ الطبيب سؤالك وملفك الآن');
    service.world.doctor.close();
    await expect(banner).toHaveCount(0);
  });
}

test('a banner that comes late spares the card that is being answered', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'sara');
  // Set before the waiting room opens, so that its request for banners is answered only after the
  // first tick.
  service.delay('GET banners', 3000);
  await waitForDoctor(page, service, { phrId: FATHER });
  const [headache, fever] = [tickRow(page, 'صداع'), tickRow(page, 'ارتفاع الحرارة')];
  await headache.click();
  await clock.pass(3000);
  await expect.poll(() => service.sent('GET banners').length).toBeGreaterThan(0);
  await fever.click();
  // The tick from before the banner's arrival must survive it. The banner takes its place only
  // after the card has been skipped.
  await expect(headache).toBeChecked();
  await button(page, 'تخطي').click();
  await expect(headache).toHaveCount(0);
  await expect(shown(page, 'waitingRoomBanner')).toBeVisible();
});

test('a mother adds her newborn, and corrects her own pregnancy', async ({ page, signInAs, service }) => {
  await signInAs(page, 'mona', { edition: 'pregnancy' });
  await ask(page, service);
  // The label differs between wordings of the app, so either beginning is accepted.
  await page.getByRole('button', { name: /^إضافة|^أضيفي/ }).click();
  await page.getByRole('textbox').filter({ visible: true }).fill('تالا');
  // A hundred days make three full months, which the preview shows instead of years.
  await chooseDate(page, 'birthdayPlaceholder', daysAgo(100));
  await shown(page, 'option_female').click();
  await button(page, 'إضافة').click();
  await giveVitals(page, '60', '5.5');
  await button(page, 'متابعة').click();
  await expect(shown(page, 'check_drug')).toBeVisible();
  await button(page, 'التالي').click();
  await expect(shown(page, 'bday')).toHaveText('3 أشهر');
  // The test never chooses a relation, yet the record has one: here the app fills it in. A new
  // person is added at the end of the list.
  expect(service.world.persons.at(-1)).toMatchObject({
    phr_relation_type_id: 6,
    gender: 'female',
    weight: '5.5',
  });

  // Goes back for as many steps as there are, reading the top screen anew each time.
  while ((await topRoute(page)) !== 'QVConsultationPHRList') await button(page, 'رجوع').click();
  // With these answers on record the questions about her history are settled, and after the one
  // about pregnancy the preview can follow.
  Object.assign(personOf(service, 1040) ?? {}, {
    smoker: 'no',
    having_disease: 'no',
    having_drug: 'no',
    having_allergy: 'no',
  });
  await shown(page, 'me').click();
  await shown(page, 'option_yes').click();
  await button(page, 'متابعة').click();
  await button(page, 'حدّثي معلوماتك').click();
  await shown(page, 'editPregnancy').click();
  await chooseDate(page, 'preQsLastPeriodDate', daysAgo(150));
  await button(page, 'حفظ').click();
  await expect(shown(page, 'lastPeriod')).toContainText(written(daysAgo(150)));
  // The first save closed the correction of the pregnancy; this one saves the whole preview and
  // sends the question on.
  await button(page, 'حفظ').click();
  await expect.poll(() => topRoute(page)).toBe('QVWaitingRoomVariantB');
  expect(service.world.doctor.consultation?.phr).toMatchObject({
    phr_id: 1040,
    having_pregnancy: 'yes',
    phrPregnancy: { date_of_last_period_first_day: daysAgo(150) },
  });
});
