/*
 * Walks through the health questionnaire, once for the member's own record and once for a new
 * child, and compares the result with the person rows in the service's world. Both tests open the
 * same screen right at the sign-in and make one save fail on the way. The failure is armed before
 * the press that sends the request, the alert is closed, and the same button is pressed again with
 * nothing re-entered.
 */
import type { Page } from '@playwright/test';

import { expect, test } from '../fixture';

const questionnaire = { screen: 'QVPHRQuestions', params: { callback: () => {} } } as const;

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click();
/**
 * Names no question, so it works while a single text box is on the page; two would fail strict
 * mode.
 */
const numberField = (page: Page) => page.getByRole('textbox');

test('a member completes their own record, goes back, and loses nothing to a failed save', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'lina', { lang: 'en', ...questionnaire });
  await page.getByRole('radio', { name: 'Me', exact: true }).click();
  await press(page, 'Continue');
  await page.getByRole('textbox', { name: /height/ }).fill('١٦٥');
  await press(page, 'Continue');
  await page.getByRole('textbox', { name: /weight/ }).fill('58.5');
  await press(page, 'Back');
  // The field gives back the Arabic digits as they were typed, while the record further down holds
  // the number 165.
  await expect(numberField(page)).toHaveValue('١٦٥');
  await press(page, 'Continue');
  await expect(numberField(page)).toHaveValue('58.5');
  await press(page, 'Continue');
  await page.getByRole('radio', { name: 'AB-' }).click();
  await press(page, 'Continue');

  await page.getByRole('checkbox', { name: 'Peanut allergy' }).click();
  await page.getByRole('checkbox', { name: 'Allergic eczema' }).click();
  // Refuses one save of this record. The second 'Next' goes through, and both ticked allergies
  // must still be there to be sent.
  service.fail('PUT phrs/1030', { status: 500 }, 1);
  await press(page, 'Next');
  await page.getByTestId('alert_action_0').click();
  await press(page, 'Next');
  await press(page, 'No diseases');

  await press(page, 'Add medications');
  await page.getByRole('dialog').getByRole('textbox').fill('Thyro');
  // Gives the drug search its second on the test clock before the first suggestion is tapped.
  await clock.pass(1000);
  await page.getByTestId('item_0').click();
  await page.getByRole('dialog').getByTestId('btn_rightButton').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await press(page, 'Next');
  // The checks below read the world once and don't retry, so outstanding work has to finish first.
  await clock.settle();

  const lina = service.world.persons.find(({ phr_id }) => phr_id === 1030);
  expect(lina).toMatchObject({
    height: 165,
    weight: 58.5,
    blood_type: 'AB-',
    having_disease: 'no',
    phrDrugs: [{ drug_name: 'Thyrocal' }],
  });
  // Without a comparator, sort() compares numbers as strings. 2719 still comes before 45552,
  // because '2' sorts before '4'.
  expect(lina?.phrAllergies.map(({ term_id }) => term_id).sort()).toEqual([2719, 45552]);
});

test('a mother adds her daughter as the patient', async ({ page, signInAs, service }) => {
  await signInAs(page, 'mona', { edition: 'pregnancy', ...questionnaire });
  await press(page, 'أضيفي طفلاً جديداً');
  await page.getByTestId('patientName').fill('تالا');
  await page.getByRole('button', { name: /^تاريخ الميلاد/ }).click();
  await page.getByTestId('save_date').click();
  await page.getByTestId('gender_female').click();
  await page.getByRole('radio', { name: 'ولادة طبيعية' }).click();
  // The first attempt to create the child fails. The filter at the end must find exactly one girl
  // of this name, so the retry may not leave a second.
  service.fail('POST phrs', { status: 500 }, 1);
  await press(page, 'متابعة');
  await page.getByTestId('alert_action_0').click();
  await press(page, 'متابعة');

  await page.getByRole('textbox', { name: 'ما الطول الحالي؟' }).fill('50');
  await press(page, 'متابعة');
  await expect(page.getByRole('textbox', { name: 'ما الوزن الحالي؟' })).toBeVisible();
  // Two steps back lead from weight over height to the choice of patient. Weight is never
  // answered, yet height 50 is already on the record.
  await press(page, 'رجوع');
  await press(page, 'رجوع');
  await expect(page.getByRole('radio', { name: 'تالا' })).toBeChecked();
  expect(service.world.persons.filter(({ name }) => name === 'تالا')).toMatchObject([
    { gender: 'female', phr_relation_type_id: 6, delivery_method: 'normal', height: 50 },
  ]);
});
