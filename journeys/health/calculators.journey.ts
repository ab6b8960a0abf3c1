/*
 * Takes a guest through the calculators one after another, entering values, going back and forth,
 * and comparing results with figures worked out by hand. Each part ends by leaving to the list,
 * where the next one starts. Screens left beneath can hold the same buttons, so presses go to the
 * last match.
 */
import { expect, test } from '../fixture';

test('a guest works through the calculators, in Arabic digits too', async ({ page, open }) => {
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click();
  const choose = (name: string) => page.getByRole('radio', { name }).first().click();
  const wheel = (name: string) => page.getByRole('combobox', { name });
  const leave = () => page.getByTestId('touchable_ic_arrow_left_navi').last().click();
  await open(page, { lang: 'en', screen: 'QVCalculatorsList' });

  await press(/^Body Mass Index Calculator/);
  // Height 175 and weight 70 in Arabic digits: 70 / 1.75² = 22.86, shown as 22.9. The form must
  // later still show the digits as typed.
  await page.getByTestId('bmi_height').fill('١٧٥');
  await page.getByTestId('bmi_weight').fill('٧٠');
  await press('Calculating body mass index');
  await expect(page.getByTestId('calculator_value')).toHaveText('22.9');
  await leave();
  await expect(page.getByTestId('bmi_weight')).toHaveValue('٧٠');
  await leave();

  await press(/^Calorie calculator/);
  await press('Start');
  await press('Next');
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();
  await choose('Male');
  await press('Next');
  // Only the weight is chosen; height 180 and age 27 in the sum below are what the wheels start
  // on. The sum gives 2244.8, and the other goals lie 275, 550 and 1100 below it.
  await wheel('Weight').selectOption({ label: '80' });
  await press('Next');
  // The phone's back key.
  await page.keyboard.press('Escape');
  await press('Next');
  await press('Next');
  await choose('Sedentary');
  await press('Next');
  // (88.362 + 13.397 × 80 + 4.799 × 180 − 5.677 × 27) × 1.2
  await expect(page.getByTestId('calorie_goal')).toHaveText([/2245/, /1970/, /1695/, /1145/]);
  await leave();

  await press(/^Water Calculator/);
  await page.getByTestId('water_weight').fill('٧٠');
  await press('Calculate');
  await expect(page.getByText('Please Select Activity Level')).toBeVisible();
  await page.getByTestId('alert_action_0').click();
  await choose('Not Active');
  await press('Calculate');
  await expect(page.getByTestId('water_litres')).toHaveText('2.1');
  await press('Calculate Again');
  await expect(page.getByTestId('water_weight')).toHaveValue('');
  await leave();

  await press(/^Ovulation calculator/);
  await wheel('Year').selectOption({ label: '2024' });
  // The day is set before the month, which makes 31 April for a moment. That date doesn't exist,
  // so Next stays disabled until March is chosen.
  await wheel('Day').selectOption({ label: '31' });
  await wheel('Month').selectOption({ label: '4' });
  await expect(page.getByRole('button', { name: 'Next' })).toBeDisabled();
  await wheel('Month').selectOption({ label: '3' });
  await press('Next');
  await wheel('Length').selectOption({ label: '28 days' });
  await press('Back');
  await press('Next');
  await press('Get the result');
  // From 31 March, 28 days lead to 28 April. Fourteen days before that is 14 April, inside the
  // first range, and one cycle later is 12 May.
  await expect(page.getByTestId('ovulation_date')).toHaveText([
    /2024-04-09.to .2024-04-15/,
    /2024-05-12/,
    /2024-04-28/,
  ]);
  await leave();

  // The entry may not be drawn until the list is scrolled, so each try scrolls to the last one
  // present and looks again briefly.
  await expect(async () => {
    await page
      .getByTestId(/^Calculator_\d+$/)
      .last()
      .scrollIntoViewIfNeeded();
    await expect(page.getByText('Daily protein')).toBeVisible({ timeout: 500 });
  }).toPass();
  await page.getByTestId('searchTextField').fill('calcium');
  await page.keyboard.press('Enter');
  await expect(page.getByTestId(/^Calculator_\d+$/)).toHaveText([/Corrected calcium.*only for doctors/]);
});
