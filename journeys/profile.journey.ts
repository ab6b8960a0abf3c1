import type { Page } from '@playwright/test';

import type { LocalService } from '../local/service';
import { expect, test } from './fixture';

// The sign-in screen below has one too.
const phoneField = (page: Page) => page.getByTestId('mobile_num_field').filter({ visible: true });
const passwordFields = (page: Page) => page.getByTestId('email_login_pass_txt');
const saveDate = (page: Page) => page.getByTestId('save_date');
const lastBody = (service: LocalService, operation: string) => service.sent(operation).at(-1)?.body;

/** The day `days` ago and `years` years before it, as the app writes it. */
function dayText({ years = 0, days = 0 }): string {
  const date = new Date();
  date.setFullYear(date.getFullYear() - years, date.getMonth(), date.getDate() - days);
  return [date.getFullYear(), date.getMonth() + 1, date.getDate()]
    .map((part) => String(part).padStart(2, '0'))
    .join('-');
}

/** From the page where a guest chooses between signing in and signing up. */
async function signUp(page: Page, phone: string): Promise<void> {
  await page.getByTestId('btn_CreateAccountTitle').click();
  await phoneField(page).fill(phone);
  await passwordFields(page).first().fill('welcome2');
  await passwordFields(page).last().fill('welcome2');
  await page.getByTestId('terms').click();
  await page.getByTestId('btn_email_login_submit_btn').click();
}

/** Born on this day of the year, so many years ago. */
async function chooseAge(page: Page, years: number): Promise<void> {
  await page.getByTestId('date_ic_calendar_reskin').click();
  const year = page.getByRole('combobox').last();
  await year.selectOption({ label: String(new Date().getFullYear() - years) });
  await saveDate(page).click();
}

test('a new member registers, after a number that somebody has', async ({ page, open, service }) => {
  await open(page, { lang: 'en' });
  await page.getByTestId('tabbaritem_4').click();
  await page.getByTestId('btn_emailLoginActionBtn').click();
  await signUp(page, '0790000001');
  await expect(page.getByText('This phone number is already registered.')).toBeVisible();

  await phoneField(page).fill('0790000099');
  await page.getByTestId('btn_email_login_submit_btn').click();

  const next = page.getByTestId('btn_next');
  await page.getByTestId('female').click();
  expect(lastBody(service, 'POST members')).toEqual({ mobile: '962 790000099', password: 'welcome2' });
  await chooseAge(page, 15);
  await expect(page.getByText('Minimum allowed age is 16')).toBeVisible();
  await expect(next).toBeDisabled();
  await chooseAge(page, 30);
  await next.click();

  await expect(next).toHaveCount(0);
  await expect(page.getByText('962790000099').first()).toBeVisible();
  const { member_id } = service.world.members.at(-1) ?? {};
  expect(lastBody(service, `PUT members/${member_id}`)).toEqual({
    date_of_birth: dayText({ years: 30 }),
    gender: 'female',
  });
});

test('a pregnant member registers, though the network fails on the way', async ({ page, open, service }) => {
  await open(page, { edition: 'pregnancy', screen: 'QVAuthLandingPage' });
  await signUp(page, '0790000098');
  const next = page.getByTestId('btn_next');
  await chooseAge(page, 25);
  await page.getByTestId('yes').click();
  await expect(next).toBeDisabled();
  await page.getByTestId('date_ic_pregnant_question_time').click();
  await page.getByTestId('save_date').click();

  service.fail('pregnancies', { status: 500, body: { message: 'لم تحفظ' } }, 1);
  await next.click();
  await page.getByText('لم تحفظ').waitFor();
  await page.getByTestId('alert_action_0').click();
  await next.click();
  await expect(next).toHaveCount(0);

  const person = service.world.persons.at(-1);
  expect(person).toMatchObject({ marital_status: 'married', having_pregnancy: 'yes', gender: 'female' });
  expect(lastBody(service, 'POST pregnancies')).toEqual({
    date_of_last_period_first_day: dayText({}),
    phr_id: person?.phr_id,
  });
  await expect(page.getByTestId('btn_CreateAccountTitle')).toHaveCount(0);
});

test('a vendor’s user gets an account with the names that the vendor told', async ({
  page,
  open,
  service,
}) => {
  await open(page, { screen: 'QVAuthMethods' });
  service.phone.chooseAccount('new');
  await page.getByTestId('auth_method_gmail_btn').click();
  await page.getByTestId('terms').click();
  await page.getByTestId('btn_continue').click();
  await expect(page.getByRole('alert')).toBeVisible();
  expect(service.sent('POST members')).toHaveLength(0);

  await phoneField(page).fill('0790000001');
  await page.getByTestId('btn_continue').click();
  await expect(page.getByTestId('terms')).toBeHidden();
  await page.getByRole('button', { name: 'رجوع' }).last().click();

  await phoneField(page).fill('0790000097');
  await page.getByTestId('btn_continue').click();
  await page.getByTestId('male').click();
  await chooseAge(page, 25);
  await page.getByTestId('btn_next').click();
  await expect(page.getByTestId('btn_next')).toHaveCount(0);
  expect(service.world.members.at(-1)).toMatchObject({
    first_name: 'أمل',
    last_name: 'زيدان',
    email: 'amal@example.com',
    phone: '962790000097',
    vendors: { google: 'google-new' },
  });
});

test('a member without a phone only adds it', async ({ page, open, service }) => {
  await open(page, { screen: 'QVAuthMethods' });
  service.phone.chooseAccount('khaled');
  await page.getByTestId('auth_method_gmail_btn').click();
  const save = page.getByTestId('btn_continue');
  await expect(save).toBeVisible();
  await phoneField(page).fill('0790000096');
  await save.click();
  await expect(save).toHaveCount(0);
  expect(service.world.sample.khaled.phone).toBe('962790000096');
  await page.getByTestId('tabbaritem_4').click();
  await expect(page.getByText('khaled@example.com')).toBeVisible();
});

async function openProfile(page: Page): Promise<void> {
  await page.getByTestId('tabbaritem_4').click();
  await page.getByRole('button', { name: /^(Settings|الإعدادات)$/ }).click();
  await page.getByTestId('menu_ic_personal_information').click();
  await expect(page.getByTestId('btn_profile_save_btn')).toBeVisible();
}

const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNkYPhfDwAChwGA60e6kgAAAABJRU5ErkJggg==',
  'base64',
);

test('a member changes picture and name', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await openProfile(page);
  const { sara } = service.world.sample;
  const before = sara.imageLink;

  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('profile_image').click();
  await page.getByText('Upload image').click();
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: picture });
  await expect.poll(() => sara.imageLink).not.toBe(before);

  const firstName = page.getByTestId('firstName');
  await firstName.fill('Sara 2');
  await page.getByTestId('btn_profile_save_btn').click();
  await expect(page.getByText('Please check the entered value')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).last().click();
  await page.getByRole('button', { name: 'No', exact: true }).click();

  await firstName.fill('Sara');
  await page.getByTestId('btn_profile_save_btn').click();
  await expect(firstName).toHaveCount(0);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('Sara حداد')).toBeVisible();
  expect(lastBody(service, 'PUT members/101')).toEqual({ first_name: 'Sara' });
});

test('the profile asks again for a record that got lost', async ({ page, signInAs, service }) => {
  service.fail('members/current-info', { status: 500 });
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByTestId('tabbaritem_4').click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByTestId('menu_ic_personal_information').click();
  const retry = page.getByRole('button', { name: /Retry/ });
  await expect(retry).toBeVisible();
  service.recover();
  await retry.click();
  await expect(page.getByTestId('lastName')).toHaveValue('حداد');
});

test('members in Saudi Arabia also tell their nationality, id and address', async ({
  page,
  signInAs,
  service,
}) => {
  service.world.configuration.start.userCountryCode = 'SA';
  await signInAs(page, 'omar', { lang: 'en' });
  await openProfile(page);
  await page.getByTestId('nationality').click();
  await page.getByTestId('touchable_search').click();
  await page.getByTestId('FloatSearchBar2').fill('Egypt');
  await page.getByRole('button', { name: 'Egypt' }).click();

  const id = page.getByTestId('national_id');
  await id.fill('١٢٣٤٥٦٧٨٩٠');
  await page.getByTestId('btn_profile_save_btn').click();
  await expect(page.getByRole('alert')).toContainText('should start with 2 or 3 or 4');
  await id.fill('٢٢٣٤٥٦٧٨٩٠');
  await page.getByTestId('profile_address').fill('King Fahd Road');
  await page.getByTestId('btn_profile_save_btn').click();
  await expect(id).toHaveCount(0);
  expect(lastBody(service, 'PUT members/102')).toMatchObject({
    national_id: '2234567890',
    address: 'King Fahd Road',
  });
});

test('a new e-mail address stands in the profile at once', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await openProfile(page);
  await page.getByTestId('profile_email').click();
  const field = page.getByTestId('change_email_txt');
  const save = page.getByTestId('btn_completeProfileBtn');

  await field.fill('omar@example.com');
  await page.getByRole('checkbox').click();
  await save.click();
  await page.getByText('Another account uses this e-mail.').waitFor();
  await page.getByTestId('alert_action_0').click();

  await field.fill('sara.new@example.com ');
  await save.click();
  await expect(field).toHaveCount(0);
  await expect(page.getByTestId('profile_email')).toContainText('sara.new@example.com');
  await expect(page.getByText('Process Done Successfully')).toBeVisible();
  expect(service.world.sample.sara.email).toBe('sara.new@example.com');
  expect(service.sent('POST 3.0/lists/example-list/members')).toMatchObject([
    { body: { email_address: 'sara.new@example.com' } },
  ]);
});
