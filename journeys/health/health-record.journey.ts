/*
 * Walks through the medical record of a member and of her relatives: adding, refusing, searching
 * and deleting entries, and the question whether somebody has any allergies. Most steps go through
 * shared helpers that take a set of captions, so they work in English and in Arabic. A table
 * describes the kinds of record, and one test runs the same round over its rows. Other tests hold
 * replies back, let requests fail or change the service's world, to see that a late answer, a
 * failure or a deletion elsewhere never mixes up two persons. What was sent is compared with the
 * service's log of requests.
 */
import type { Page } from '@playwright/test';

import { expect, openScreen, test } from '../fixture';
import { clockOf } from '../support/clock';
import { button } from '../support/find';

const SEARCH_WAIT = 1000;

/**
 * Both languages have the same keys, so a helper can take either set. The Arabic recordOf is a
 * pattern because the button there goes on with the person's name; its anchor keeps 'السجل الطبي'
 * from matching.
 */
const texts = {
  en: {
    record: 'Medical Record',
    family: 'Family members',
    recordOf: 'Medical Record',
    save: 'Save',
    yes: 'Yes',
    no: 'No',
    ok: 'OK',
    add: 'Add',
    back: 'Back',
    delete: 'Delete',
  },
  ar: {
    record: 'السجل الطبي',
    family: 'أفراد العائلة',
    recordOf: /^سجل /,
    save: 'حفظ',
    yes: 'نعم',
    no: 'لا',
    ok: 'موافق',
    add: 'إضافة',
    back: 'رجوع',
    delete: 'حذف',
  },
};

/**
 * A union of the two sets, which makes recordOf a string or a pattern. Helpers have to pass it on
 * to a finder that takes both.
 */
type Text = (typeof texts)['en' | 'ar'];

/** Screens below the shown one stay in the page, but have no roles. */

async function openMenu(page: Page): Promise<void> {
  // Matches the tab in either language, so it needs no captions and can run before a test picks
  // its own.
  await page.getByRole('tab', { name: /المزيد|More/ }).click();
}

/** Keeps an operation's reply back until the returned function is called. */
async function holdBack(page: Page, method: string, path: string): Promise<() => void> {
  // The empty function only gives the variable a value for the type checker. A promise runs its
  // executor at once, so the real resolver is in place before anything is returned.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  // Has to be set up before the request is made, as one that has already left is not caught.
  await page.route(
    (url) => url.pathname.endsWith(path),
    async (route) => {
      // Other methods on the same path go straight through. Once released, the promise stays
      // resolved, so waiting requests leave together and later ones are not held at all.
      if (route.request().method() === method) await released;
      await route.continue();
    },
  );
  return release;
}

/** From the family list, where it leaves the app when one goes back twice. */
async function openRecordOf(page: Page, text: Text, phrId: number): Promise<void> {
  await page.getByTestId(`person_${phrId}`).click();
  await button(page, text.recordOf).click();
}

/** Chooses a record's name in the search sheet. */
async function chooseName(page: Page, field: string, name: string): Promise<void> {
  await button(page, field).click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox').fill(name);
  // Lets the time for the search pass on the test's clock before a result is pressed.
  await clockOf(page).pass(SEARCH_WAIT);
  await sheet.getByRole('button', { name, exact: true }).click();
  await sheet.getByTestId('btn_rightButton').click();
  // Waits until the sheet has gone, since it would otherwise lie over the form that the caller
  // fills next.
  await expect(sheet).toHaveCount(0);
}

/**
 * Presses OK in the dialog that follows without reading it. A test that expects a failure
 * therefore has to press the button itself and check the message.
 */
async function save(page: Page, text: Text): Promise<void> {
  await button(page, text.save).click();
  await page.getByRole('alertdialog').getByRole('button', { name: text.ok }).click();
}

/**
 * One row for each kind of record. The name is typed into the search and chosen from its results,
 * entries and choose fill what else the form has, and sent is the expected body without phr_id,
 * which the test adds. Fields left alone are expected as empty strings, such as lab_date, and a
 * lab result typed as ٣٢٫٥ must arrive as '32.5'.
 */
const kinds: {
  title: string;
  field: string;
  name: string;
  /** Texts to type, by the field's caption. */
  entries?: Record<string, string>;
  choose?: (page: Page) => Promise<void>;
  path: string;
  sent: object;
  shown?: string;
}[] = [
  {
    title: 'Labs',
    field: 'Test name',
    name: 'Vitamin D',
    entries: { 'Test result': '٣٢٫٥', 'Center name': 'City lab' },
    path: 'phr-lab-results',
    sent: {
      term_id: 306,
      qvo_lab_id: 306,
      lab_name: 'Vitamin D',
      result: '32.5',
      lab_date: '',
      center_name: 'City lab',
    },
    shown: '32.5',
  },
  {
    title: 'Surgeries',
    field: 'Surgery name',
    name: 'Appendix removal',
    entries: { 'Medical provider': 'City hospital' },
    // Keeps the day that the date sheet offers, which changes with the run, so the row expects the
    // shape of a date and no fixed value.
    async choose(page) {
      await button(page, 'Surgery date').click();
      await page.getByTestId('save_date').click();
    },
    path: 'phr-surgeries',
    sent: {
      term_id: 20722,
      surgery_name: 'Appendix removal',
      surgery_date: expect.stringMatching(/^\d{4}-\d\d-\d\d$/),
      medical_provider: 'City hospital',
      doctor_name: '',
    },
    shown: 'City hospital',
  },
  {
    title: 'Diseases',
    field: 'Disease name',
    name: 'Asthma',
    entries: { Notes: 'Since childhood' },
    path: 'phr-diseases',
    sent: { term_id: 20702, disease_name: 'Asthma', note: 'Since childhood' },
    shown: 'Since childhood',
  },
  {
    title: 'Medications',
    field: 'Medication Name',
    name: 'Glucorid',
    path: 'phr-drugs',
    sent: { drug_id: 7003, drug_name: 'Glucorid', note: '' },
  },
  {
    title: 'Allergies',
    field: 'Allergy name',
    name: 'Peanut allergy',
    path: 'phr-allergies',
    sent: { term_id: 45552, allergy_name: 'Peanut allergy', note: '' },
  },
  {
    title: 'Family history',
    field: 'Name of the disease in the family',
    name: 'Diabetes',
    // Choosing the mother must arrive as relation type 2 and be shown by its name in the list.
    async choose(page) {
      await button(page, 'Relation Type').click();
      await button(page, 'Mother').click();
    },
    path: 'phr-family-histories',
    sent: { term_id: 20699, family_history_disease_name: 'Diabetes', phr_relation_type_id: 2 },
    shown: 'Relation Type : Mother',
  },
];

test('a member adds a record of every kind, sees it and deletes it', async ({ page, signInAs, service }) => {
  // The six kinds are gone through after a single sign-in, which needs more time than a usual
  // test.
  test.setTimeout(120_000);
  const text = texts.en;
  await signInAs(page, 'sara', { lang: 'en' });
  await openMenu(page);
  await button(page, text.record).click();

  // The default of shown refers to name, which works because name is unpacked before it. Kinds
  // without a text of their own, such as Medications, are looked for by their name.
  for (const { title, field, name, entries = {}, choose, path, sent, shown = name } of kinds) {
    await test.step(title, async () => {
      await button(page, title).click();
      await button(page, text.add).click();

      await chooseName(page, field, name);
      for (const [caption, entry] of Object.entries(entries)) await page.getByLabel(caption).fill(entry);
      await choose?.(page);
      await save(page, text);
      // Compares the full list of requests to this path, so a record that was sent twice would
      // fail as well. Each kind has its own path, and 1010 is the member herself.
      expect(service.sent(`POST ${path}`).map(({ body }) => body)).toEqual([{ phr_id: 1010, ...sent }]);

      await expect(page.getByText(shown).first()).toBeVisible();
      // The newest stands first.
      const remove = page.getByRole('button', { name: new RegExp(`^${text.delete}, `) });
      await expect(remove.first()).toHaveAccessibleName(new RegExp(`^${text.delete}, ${name}`));
      // Counted before the deletion, so the check holds however many records she already had: with
      // three rows, two must be left.
      const count = await remove.count();
      await remove.first().click();
      await page.getByRole('alertdialog').getByRole('button', { name: text.yes }).click();
      await expect(remove).toHaveCount(count - 1);
      // Returns to the list of kinds, where the next round starts.
      await button(page, text.back).click();
    });
  }
});

test('a failed save keeps what was typed, and a second press sends nothing more', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const text = texts.en;
  await signInAs(page, 'sara', { lang: 'en' });
  // Opens the form through a message to the phone instead of the menu, so the test starts right at
  // adding a medication.
  await service.phone.send('in-app-message', { redirect_to: 'addDrug' });
  await clock.pass(4000);
  // Saved while still empty: without a name from the list the form must complain.
  await button(page, text.save).click();
  await expect(page.getByRole('alert')).toHaveText('Please choose a name from the list');
  await chooseName(page, 'Medication Name', 'Glucorid');
  await page.getByLabel('Notes').fill('After lunch');

  // Fails one request only. The saves further down reach the service normally.
  service.fail('phr-drugs', { status: 500, body: { message: 'Not now' } }, 1);
  await button(page, text.save).click();
  await expect(page.getByTestId('alertTtile')).toHaveText('Not now');
  await button(page, text.ok).click();
  await expect(page.getByLabel('Notes')).toHaveValue('After lunch');

  // Holding the reply back keeps the form busy for as long as the second press needs. Without it
  // the first save could be finished before, and the press would prove nothing.
  const answer = await holdBack(page, 'POST', '/phr-drugs');
  await button(page, text.save).click();
  await expect(button(page, text.save)).toHaveAttribute('aria-busy', 'true');
  await button(page, text.save).click();
  answer();
  await button(page, text.ok).click();
  // The form has to close after the save that went through, unlike after the one that failed.
  await expect(page.getByLabel('Notes')).toHaveCount(0);
  const record = { phr_id: 1010, drug_id: 7003, drug_name: 'Glucorid', note: 'After lunch' };
  // Two equal requests are right: the one that was answered with 500 and the one that was held
  // back. A third would come from the press on the busy button.
  expect(service.sent('POST phr-drugs').map(({ body }) => body)).toEqual([record, record]);
});

test('"none" is answered once', async ({ page, signInAs, service, clock }) => {
  const text = texts.ar;
  await signInAs(page, 'sara');
  await openMenu(page);
  await button(page, text.family).click();
  await openRecordOf(page, text, 1013);

  const question = page.getByText('هل لدى ليان حداد أي حساسية؟');
  await button(page, 'الحساسية').click();
  await expect(question).toBeVisible();
  // The first "no" fails, so the question must still be there to be answered again. The second one
  // goes through and removes it.
  service.fail('PUT phrs/1013', { status: 500, body: { message: 'لاحقًا' } }, 1);
  await button(page, text.no).click();
  await button(page, text.ok).click();
  await button(page, text.no).click();
  await expect(question).toHaveCount(0);
  // The answer travels alone in the body, without the other fields of the person.
  expect(service.sent('PUT phrs/1013').at(-1)?.body).toEqual({ having_allergy: 'no' });

  await button(page, text.back).click();
  await button(page, 'الحساسية').click();
  // Lets the screen come to rest first. A count of zero would also hold in the moment before a
  // question appears.
  await clock.settle();
  await expect(question).toHaveCount(0);
});

test('a failed search and a refused deletion say so, and nobody is asked about what is listed', async ({
  page,
  signInAs,
  service,
}) => {
  const text = texts.en;
  const allergy = { phr_allergy_id: 9, allergy_name: 'Penicillin', term: { name: 'Penicillin' } };
  await signInAs(page, 'sara', { lang: 'en' });
  // The list carries a null beside the allergy, and the screen still has to show Penicillin.
  service.fail('GET phrs/1013', { status: 200, body: { phr_id: 1013, phrAllergies: [allergy, null] } });
  await openMenu(page);
  await button(page, text.family).click();
  await openRecordOf(page, text, 1013);
  await button(page, 'Allergies').click();

  // The deletion is answered with status 200 but an empty body. The page must take that as a
  // refusal, tell her so and keep the row.
  service.fail(/^DELETE phr-allergies/, { status: 200, body: {} });
  await button(page, /^Delete.*Penicillin/).click();
  await page.getByRole('alertdialog').getByRole('button', { name: text.yes }).click();
  await expect(page.getByTestId('alertTtile')).toHaveText('Error, Please try again');
  await button(page, text.ok).click();
  await expect(page.getByText('Penicillin')).toBeVisible();
  // With an allergy already listed, the question whether there is any must not be asked.
  await expect(page.getByRole('dialog')).toHaveCount(0);

  // Again a 200 without results in the expected form, which counts as a failed search and not as
  // an empty one. It happens once, so Retry finds the allergy and clears the message.
  service.fail('GET terms/search', { status: 200, body: {} }, 1);
  await button(page, text.add).click();
  await button(page, 'Allergy name').click();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('textbox').fill('Peanut');
  await expect(sheet.getByRole('alert')).toHaveText(/The search did not work/);
  await sheet.getByRole('button', { name: 'Retry' }).click();
  await expect(sheet.getByRole('button', { name: 'Peanut allergy' })).toBeVisible();
  await expect(sheet.getByRole('alert')).toHaveCount(0);
});

test('on a slow network nobody sees the records of the person before', async ({
  page,
  signInAs,
  service,
}) => {
  const text = texts.en;
  const [father, mother] = [1014, 1015];
  await signInAs(page, 'sara', { lang: 'en' });
  await openMenu(page);
  await button(page, text.family).click();
  // Each person gets a hold of its own, so the two replies can be let go in the opposite order of
  // the requests.
  const answerFather = await holdBack(page, 'GET', `/phrs/${father}`);
  const answerMother = await holdBack(page, 'GET', `/phrs/${mother}`);
  // Set up early so that the response cannot be missed; it is awaited further down.
  const fathersRecord = page.waitForResponse((response) => response.url().includes(`/phrs/${father}`));

  await openRecordOf(page, text, father);
  await button(page, 'Diseases').click();
  await expect(page.getByRole('progressbar')).toBeVisible();
  // Three steps lead from the list of diseases back to the family, while his record is still on
  // its way. The words merely name the screens that are left.
  for (const _ of ['list', 'home', 'profile']) await button(page, text.back).click();

  await openRecordOf(page, text, mother);
  await button(page, 'Diseases').click();
  await expect(page.getByRole('progressbar')).toBeVisible();
  // Her reply comes first and his afterwards. If the late one were taken for the shown person, his
  // diseases would replace hers.
  answerMother();
  await expect(page.getByText('Arthritis')).toBeVisible();
  answerFather();
  // The rows are counted after his reply is known to have come, otherwise the check could pass too
  // early.
  await fathersRecord;
  // Each row has one delete button named after its record, so these buttons stand for the rows.
  const rows = page.getByRole('button', { name: /^Delete, / });
  await expect(rows).toHaveCount(1);
  await expect(rows).toHaveAccessibleName('Delete, Arthritis');

  // The question is about her, too, and "Yes" leads to her first record.
  await button(page, text.back).click();
  await button(page, 'Allergies').click();
  await expect(page.getByRole('dialog').getByRole('heading')).toContainText('فاطمة سالم');
  await button(page, text.yes).click();
  await expect(button(page, 'Allergy name')).toBeVisible();
  // The request may leave after the next screen is already shown, so the log is polled until it
  // holds this single answer.
  await expect
    .poll(() => service.sent(`PUT phrs/${mother}`).map(({ body }) => body))
    .toEqual([{ having_allergy: 'yes' }]);
});

test('the record of a person who was deleted on another phone closes', async ({
  page,
  signInAs,
  service,
}) => {
  const text = texts.en;
  await signInAs(page, 'sara', { lang: 'en' });
  await openMenu(page);
  await button(page, text.family).click();
  await expect(page.getByTestId('person_1014')).toBeVisible();
  // Done after the list is shown, so the row of 1014 is still there to be pressed although the
  // service no longer knows him.
  service.world.persons = service.world.persons.filter(({ phr_id }) => phr_id !== 1014);

  await openRecordOf(page, text, 1014);
  await expect(page.getByRole('alertdialog')).toContainText('This person is not in your record.');
  await button(page, text.ok).click();
  await expect(page.getByTestId('person_1015')).toBeVisible();
  // Closing the message must also bring the list up to date: he is gone and 1015 remains.
  await expect(page.getByTestId('person_1014')).toHaveCount(0);
});

test('a screen that is opened without a person leads on', async ({ page, open }) => {
  await open(page, { lang: 'en' });
  // Nobody is signed in here. Each of these screens must offer the way to the family, which ends
  // at the login. The const assertion keeps the names as literal types for openScreen.
  for (const screen of [
    'QVPHRHome',
    'QVPHRList',
    'QVPHRAddEdit',
    'QVPhrProfile',
    'QVPhrPregnancyHistory',
  ] as const) {
    await openScreen(page, screen);
    await button(page, texts.en.family).click();
    await expect(button(page, 'Log In')).toBeVisible();
  }
});

test('the chosen child of the pregnancy edition has a record, and is let go with it', async ({
  page,
  signInAs,
  service,
}) => {
  const text = texts.ar;
  await signInAs(page, 'huda', { edition: 'pregnancy' });
  await openMenu(page);
  await button(page, text.family).click();
  await page.getByTestId('add_person').click();
  await page.getByLabel('الاسم الكامل').fill('ندى علي');
  await button(page, 'تاريخ الميلاد').click();
  await page.getByTestId('save_date').click();
  await page.getByRole('radio', { name: 'أنثى' }).click();
  await page.getByRole('radio', { name: 'ولادة طبيعية' }).click();
  await button(page, 'حفظ المعلومات').click();
  await button(page, 'متابعة').click();
  const childTab = page.getByRole('tab', { name: 'أطفالي' });
  // Adding the child also chooses her, which is why her tab opens without a further step.
  await expect(childTab).toHaveAttribute('aria-selected', 'true');

  // The service gives out the id, so it is looked up by name. With no such person it becomes 0,
  // and opening the record below fails.
  const child = service.world.persons.find(({ name }) => name === 'ندى علي')?.phr_id ?? 0;
  await openMenu(page);
  await button(page, text.family).click();
  await openRecordOf(page, text, child);
  await button(page, 'الحساسية').click();
  // A "yes" leads straight to the form for a new allergy, so the add button is not pressed.
  await button(page, text.yes).click();
  await chooseName(page, 'اسم الحساسية', 'حساسية الغبار');
  await save(page, text);
  await expect(page.getByText('حساسية الغبار')).toBeVisible();
  expect(service.sent('POST phr-allergies').at(-1)?.body).toMatchObject({ phr_id: child, term_id: 20733 });

  await button(page, text.back).click();
  await button(page, 'حذف السجل الطبي').click();
  await page.getByRole('dialog').getByRole('button', { name: text.delete }).click();
  await expect(page.getByTestId(`person_${child}`)).toHaveCount(0);
  // After the deletion the choice must be gone too: the tab of the pregnancy stands where the tab
  // of the child was.
  await button(page, text.back).click();
  await expect(page.getByRole('tab', { name: 'مشوار الحمل' })).toBeVisible();
  await expect(childTab).toHaveCount(0);
});
