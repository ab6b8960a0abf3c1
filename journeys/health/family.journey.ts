/*
 * Adds, changes and deletes members of a family from the list under the menu, and compares what
 * the page shows with what the service received. Small helpers fill the shared profile form, and
 * the tests string them together: open the list, fill the fields, save, then close the success
 * alert. Refusals are played through service.fail or by leaving fields empty, and typed values
 * must survive them. The last test uses the pregnancy edition, where adding a child also changes
 * the chosen child kept in localStorage.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../fixture';
import { alert } from '../support/find';

/**
 * Screens below the shown one stay in the page and their test ids are still found, so the last
 * match is taken as the one on top.
 */
const save = (page: Page) => page.getByTestId('btn_profile_save_btn').last();
const back = (page: Page) => page.getByRole('button', { name: 'رجوع', exact: true }).last();
const field = (page: Page, key: string) => page.getByTestId(key).last();
const nameField = (page: Page) => page.getByRole('textbox', { name: 'الاسم الكامل' });
/**
 * The pattern takes digits alone, so person_1012 counts as a member while person_photo does not.
 */
const family = (page: Page) => page.getByTestId(/^person_\d+$/);
const firstRow = (page: Page) => page.getByTestId('_0').getByRole('button');

async function openFamily(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'المزيد' }).click();
  await page.getByRole('button', { name: 'أفراد العائلة' }).click();
  await expect(page.getByTestId('add_person')).toBeVisible();
}

/**
 * Sets the year alone, in the last of the date's lists. Day and month stay as the sheet offers
 * them.
 */
async function chooseBirthYear(page: Page, year: number): Promise<void> {
  await page
    .getByRole('button', { name: /^تاريخ الميلاد/ })
    .last()
    .click();
  await page.getByRole('dialog').getByRole('combobox').last().selectOption(String(year));
  await page.getByTestId('save_date').click();
}

/**
 * The name must match exactly, as a short relation such as 'الأم' could otherwise be found inside
 * a longer caption.
 */
async function chooseRelation(page: Page, name: string): Promise<void> {
  await field(page, 'phr_relationType').click();
  await page.getByRole('button', { name, exact: true }).click();
}

/**
 * Closes the alert as well as reading it, so the next step finds the screen free.
 */
async function expectSuccess(page: Page): Promise<void> {
  await expect(alert(page)).toHaveText('تمت العملية بنجاح');
  await page.getByTestId('alert_action_0').click();
}

test('a child and an elder join the family, with a photo', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara');
  await openFamily(page);
  await expect(family(page)).toHaveCount(5);

  await page.getByTestId('add_person').click();
  await nameField(page).fill('نور حداد الصغيرة');
  // Counted back from the current year, so that the age of two years expected in the row stays
  // true whenever the test runs.
  await chooseBirthYear(page, new Date().getFullYear() - 2);
  await chooseRelation(page, 'ابن / ابنة');
  // Saved without a gender on purpose. A single alert is expected, which shows that name, birth
  // date and relation were accepted.
  await save(page).click();
  await expect(page.getByRole('alert')).toHaveText('هذا الحقل مطلوب');
  await page.getByTestId('gender_female').click();

  await page.getByTestId('person_photo').click();
  // Listening starts before the press, as the chooser may open at once.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'رفع صورة' }).click();
  await (await chooser).setFiles('src/assets/auth_thumb.png');
  await expect(page.getByTestId('person_photo').locator('img')).toHaveCount(1);
  await save(page).click();
  await expectSuccess(page);
  await expect(family(page)).toHaveCount(6);
  // The list puts the newest member first, and the second addition below relies on the same order.
  await expect(firstRow(page)).toHaveAccessibleName(/نور حداد الصغيرة, أنثى سنتان/);

  await page.getByTestId('add_person').click();
  await nameField(page).fill('وداد سالم');
  await chooseBirthYear(page, new Date().getFullYear() - 81);
  // No gender is chosen for her. The row and the record must still say female, so it has to come
  // from the relation, which is stored as type 2.
  await chooseRelation(page, 'الأم');
  await save(page).click();
  await expectSuccess(page);
  await expect(firstRow(page)).toHaveAccessibleName(/وداد سالم, أنثى/);

  // New persons are appended, so the last two are the child and then the elder, in the order they
  // were saved.
  const [child, elder] = service.world.persons.slice(-2);
  expect(child).toMatchObject({ first_name: 'نور', last_name: 'حداد', gender: 'female' });
  expect(child?.imageLink).toContain('/cdn/files/');
  expect(elder).toMatchObject({ phr_relation_type_id: 2, gender: 'female', imageLink: null });
});

test('a refused change keeps what was typed, and a deletion asks first', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara');
  await openFamily(page);
  await page.getByRole('button', { name: /يوسف حداد/ }).click();
  await page.getByTestId('btn_profile_list_add_edit_info').click();
  const name = nameField(page);
  await name.fill('يوسف رامي');
  // The closing 1 limits the refusal to one request. The first save is turned down with this
  // message, and the same form, saved again unchanged, goes through.
  service.fail(/^PUT phrs/, { status: 422, body: [{ message: 'الاسم غير مقبول.' }] }, 1);
  await save(page).click();
  await expect(alert(page)).toHaveText('الاسم غير مقبول.');
  await page.getByTestId('alert_action_0').click();
  await expect(name).toHaveValue('يوسف رامي');
  await save(page).click();
  await expectSuccess(page);
  await expect(page.getByRole('heading', { name: 'يوسف رامي' })).toBeVisible();

  const bin = page.getByRole('button', { name: 'حذف السجل الطبي' });
  await bin.click();
  await expect(page.getByRole('dialog')).toContainText('يوسف رامي');
  await page.getByRole('dialog').getByRole('button', { name: 'إلغاء' }).click();
  // Cancelling must send nothing, so the deletion is counted before the bin is pressed a second
  // time.
  expect(service.sent('DELETE phrs/1012')).toHaveLength(0);
  await bin.click();
  await page.getByRole('dialog').getByRole('button', { name: 'حذف' }).click();
  await expect(page.getByTestId('person_1012')).toHaveCount(0);
  await expect(page.getByTestId('person_1013')).toBeVisible();
});

test('vitals beyond reason are refused, and sound ones reach the right person', async ({
  page,
  signInAs,
  service,
}) => {
  await signInAs(page, 'sara');
  // Walks from the menu to the personal data of 1014. It is used again at the end, so that the
  // weight is read from a form opened anew and not from the field that was typed into.
  const openVitals = async () => {
    await openFamily(page);
    await page.getByRole('button', { name: /محمود سالم/ }).click();
    await page.getByRole('button', { name: 'سجل محمود سالم في قلفورا' }).click();
    await page.getByRole('button', { name: 'البيانات الشخصية' }).click();
    await expect(page.getByRole('heading', { name: /محمود سالم/ }).last()).toBeVisible();
  };
  await openVitals();
  await expect(field(page, 'height')).toHaveValue('171');
  // A weight with letters is refused with a message that mentions 200, and no request may leave
  // the phone.
  await field(page, 'weight').fill('80kg');
  await save(page).click();
  await expect(page.getByRole('alert')).toContainText('200');
  expect(service.sent('PUT phrs/1014')).toHaveLength(0);

  // Typed with Arabic digits and the Arabic decimal sign. The service must get the string '102.5'.
  await field(page, 'weight').fill('١٠٢٫٥');
  await field(page, 'marital_status').click();
  await page.getByRole('button', { name: 'أرمل', exact: true }).click();
  // Going back with unsaved changes asks first, and the yes below saves them, so the save button
  // is not needed here.
  await back(page).click();
  await page.getByRole('button', { name: 'نعم' }).click();
  await expectSuccess(page);
  // The body must hold the two changed fields and nothing more; the height of 171 was shown but
  // not touched, so it is not sent.
  expect(service.sent('PUT phrs/1014').at(-1)?.body).toEqual({ weight: '102.5', marital_status: 'widow' });

  await openVitals();
  await expect(field(page, 'weight')).toHaveValue('102.5');
});

test('a new child becomes the chosen one, and a change of the child follows', async ({
  page,
  signInAs,
  service,
}) => {
  // Finds the key by its ending, whatever stands before it. With nothing stored the text falls
  // back to 'null', the name is undefined, and the poll simply tries again.
  const chosenChild = () =>
    page.evaluate(() => {
      const [, text] = Object.entries(localStorage).find(([key]) => key.endsWith('childSelected')) ?? [];
      return JSON.parse(text ?? 'null')?.name;
    });

  await signInAs(page, 'huda', { edition: 'pregnancy' });
  await openFamily(page);
  await expect(family(page)).toHaveCount(3);
  await page.getByTestId('add_person').click();
  await nameField(page).fill('آدم علي');
  await chooseBirthYear(page, new Date().getFullYear());
  await save(page).click();
  // Two answers are missing, the gender and the kind of birth, and the next two steps give them.
  await expect(page.getByRole('alert')).toHaveCount(2);
  await page.getByTestId('gender_male').click();
  await page.getByRole('radio', { name: 'ولادة طبيعية' }).click();
  await save(page).click();
  await expect(page.getByText(/آدم/).last()).toBeVisible();
  await page.getByRole('button', { name: 'متابعة' }).click();
  await expect.poll(chosenChild).toBe('آدم علي');
  // No relation was chosen in this edition, yet the request must carry type 6, the child.
  expect(service.sent('POST phrs').at(-1)?.body).toMatchObject({
    phr_relation_type_id: 6,
    delivery_method: 'normal',
  });

  await openFamily(page);
  await page.getByRole('button', { name: /آدم علي/ }).click();
  await page.getByTestId('btn_profile_list_add_edit_info').click();
  await nameField(page).fill('آدم كريم');
  await save(page).click();
  await expectSuccess(page);
  await expect(page.getByRole('heading', { name: 'آدم كريم' })).toBeVisible();
  // The stored choice has to take over the new name although the child was not chosen again.
  await expect.poll(chosenChild).toBe('آدم كريم');
});
