/*
 * Plays in a browser the journeys in which someone types a one-time code: proving a phone, joining
 * two accounts, resetting a password by phone or by mail, and changing a number. The steps go
 * through the page as a user would take them, while the fixture's service, phone and clock stand
 * behind it. Most checks come in pairs: first what the page shows, then what service.world holds
 * or which requests were sent. That order matters, because the checks on the page wait and retry
 * while those on the world read it once. In these tests 123456 is the code that gets accepted.
 */
import type { Page } from '@playwright/test';

import { expect, test } from './fixture';
import { fillCode } from './support/app';

const firstBox = (page: Page) => page.getByTestId('container_digit_0');
const resend = (page: Page) => page.getByTestId('btn_ResendPinCodeNew');
/** Screens below the shown one stay in the page. */
const phoneField = (page: Page) => page.getByTestId('mobile_num_field').filter({ visible: true });
const menuTab = (page: Page) => page.getByTestId('tabbaritem_4');

/**
 * The pattern ignores case and is tied only to the start of the name, so one helper closes the
 * alert in English and in Arabic.
 */
const closeAlert = (page: Page) => page.getByRole('button', { name: /^(ok|موافق|حسنا)/i }).click();

/**
 * Tells who is signed in by the e-mail shown on the menu tab. This matters after a join, where the
 * account that stays is not the one chosen at the start.
 */
async function expectMember(page: Page, email: string): Promise<void> {
  await menuTab(page).click();
  await expect(page.getByText(email)).toBeVisible();
}

test('a member proves their phone after a wrong code and a late one', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  await signInAs(page, 'lina', { screen: 'QVMobileVerify' });
  await expect(firstBox(page)).toBeFocused();
  await fillCode(page, '654321');
  await expect(page.getByText('الرمز غير صحيح.')).toBeVisible();
  // A refused code empties the boxes and gives the focus back to the first. The next code is typed
  // on the bare keyboard, so it would go nowhere without that focus.
  await expect(firstBox(page)).toBeEmpty();
  await expect(firstBox(page)).toBeFocused();

  // The world gives the life of a code in seconds and the clock takes milliseconds. Once it has
  // run out, even 123456 is refused, and with the message for a late code instead of the one for a
  // wrong code.
  await clock.jump(service.world.verification.seconds * 1000);
  await expect(page.getByText('00:00')).toBeVisible();
  await page.keyboard.type('123456');
  await expect(page.getByText('انتهت صلاحية الرمز. يرجى طلب رمز جديد.')).toBeVisible();

  await resend(page).click();
  await page.getByTestId('delivery_whatsapp').click();
  // Any time from 01:50 to 01:59 passes, which leaves room for the seconds that go by before the
  // check.
  await expect(page.getByText(/^01:5/)).toBeVisible();
  await expect(resend(page)).toBeDisabled();
  // The phone reads the code out of the message by itself.
  await service.phone.send('bridge', { event: 'WhatsappOtp', payload: '123 456' });
  await expect(firstBox(page)).toHaveCount(0);
  // Read only after the boxes are gone, since this check does not wait for the answer of the
  // service.
  expect(service.world.sample.lina.phone_verified).toBe(true);
  // The test pressed resend once, so the first request came from opening the screen. Only the
  // second names a way of delivery.
  expect(service.sent('POST members/request-pin-code').map(({ body }) => body)).toEqual([
    { phone: '962790000003', fcmToken: 'challenge-passed', tokenType: 'recaptcha' },
    { phone: '962790000003', fcmToken: 'challenge-passed', tokenType: 'recaptcha', via: 'whatsapp' },
  ]);
});

test('a phone that belongs to another account joins the two', async ({ page, open, service }) => {
  // Chosen before the Google button is pressed, because the phone has to have its answer ready by
  // then.
  service.phone.chooseAccount('khaled');
  await open(page, { lang: 'en', screen: 'QVAuthMethods' });
  await page.getByTestId('auth_method_gmail_btn').click();
  await expect(page.getByTestId('btn_continue')).toBeVisible();
  await phoneField(page).fill('+966500000002');
  await page.getByTestId('btn_continue').click();

  await fillCode(page, '123456');
  await expect(firstBox(page)).toHaveCount(0);
  await expectMember(page, 'omar@example.com');
  // Omar's account owns the phone number and survives with Khaled's Google identity added to it.
  // Khaled's own record has to leave the list, or one person would keep two accounts.
  expect(service.world.sample.omar.vendors.google).toBe('google-khaled');
  expect(service.world.members).not.toContain(service.world.sample.khaled);
});

test('a forgotten password, by phone', async ({ page, open, service }) => {
  await open(page);
  await menuTab(page).click();
  await page.getByTestId('btn_emailLoginActionBtn').click();
  await page.getByTestId('btn_SignIn').click();
  await page.getByRole('link', { name: 'نسيت كلمة المرور؟' }).click();
  await phoneField(page).fill('0790000001');
  // Set up before the button is pressed and meant for one request, so the same step succeeds when
  // it is tried again below.
  service.fail('members/request-pin-code', { status: 500, body: { message: 'الخدمة مشغولة' } }, 1);
  await page.getByTestId('btn_forgotPasswordText_3').click();
  await page.getByTestId('delivery_sms').click();
  await expect(page.getByText('الخدمة مشغولة')).toBeVisible();
  await closeAlert(page);

  // What was typed is still there.
  await page.getByTestId('btn_forgotPasswordText_3').click();
  // The way of delivery is asked for again on the second try, and a different one is taken this
  // time.
  await page.getByTestId('delivery_call').click();
  await fillCode(page, '111111');
  await expect(page.getByText('الرمز غير صحيح.')).toBeVisible();
  await fillCode(page, '123456');

  await page.getByTestId('new_password').fill('another1');
  await page.getByTestId('new_password_again').fill('another2');
  await page.getByTestId('btn_forgotPasswordText_9').click();
  await expect(page.getByText('كلمتا المرور غير متطابقتين')).toBeVisible();
  // Only the repeated password is typed again, so the first field must have kept another1 through
  // the refusal.
  await page.getByTestId('new_password_again').fill('another1');
  await page.getByTestId('btn_forgotPasswordText_9').click();
  await expect(page.getByTestId('new_password')).toHaveCount(0);
  // The new password signs the member in without a login, and the menu tab, where this journey
  // began, shows her e-mail.
  await expect(page.getByText('sara@example.com')).toBeVisible();
  expect(service.world.sample.sara.password).toBe('another1');
});

test('a forgotten password, by mail', async ({ page, open, service }) => {
  await open(page, { lang: 'en', screen: 'QVForgetPassword' });
  await page.getByTestId('tab_email').click();
  await page.getByTestId('reset_email').fill('Nobody@example.com');
  await page.getByTestId('btn_forgotPasswordText_3').click();
  await expect(page.getByText('No account uses this e-mail.')).toBeVisible();
  await closeAlert(page);

  await page.getByTestId('reset_email').fill('Omar@Example.com ');
  await page.getByTestId('btn_forgotPasswordText_3').click();
  await page.getByTestId('emailTokenTxt').fill('12345');
  await page.getByTestId('btn_next').click();
  await expect(page.getByRole('alert')).toBeVisible();
  // Five digits are turned down in the page itself. The alert alone would not prove that, so the
  // requests are counted too.
  expect(service.sent('POST members/validate-token')).toHaveLength(0);
  await page.getByTestId('emailTokenTxt').fill('123456');
  await page.getByTestId('btn_next').click();

  await page.getByTestId('new_password').fill('another1');
  await page.getByTestId('new_password_again').fill('another1');
  // The form is sent with the Enter key here; the journey by phone uses the button.
  await page.getByTestId('new_password_again').press('Enter');
  await expect(page.getByTestId('new_password')).toHaveCount(0);
  await expectMember(page, 'omar@example.com');
  expect(service.world.sample.omar.password).toBe('another1');
});

test('a member changes their number, once its code is right', async ({ page, signInAs, service }) => {
  const { sara } = service.world.sample;
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVEditProfileVC' });
  await page.getByTestId('profile_phone').click();
  // The first journey shows this number as Lina's, in its long form 962790000003. The refusal
  // comes after the code was entered, not when the number is typed.
  await page.getByTestId('mobile_num_field').fill('0790000003');
  await page.getByTestId('btn_next').click();
  // The whole code goes into the first box, which has to spread the digits over the others.
  await page.getByTestId('enter_digit_0').fill('123456');
  await expect(page.getByText('This phone number is already registered.')).toBeVisible();

  await page.getByRole('link', { name: 'Change Number' }).click();
  await page.getByTestId('mobile_num_field').fill('0790000077');
  await page.getByTestId('btn_next').click();
  await page.getByTestId('enter_digit_0').fill('654321');
  await expect(page.getByText('The code is not right.')).toBeVisible();
  expect(service.world.sample.sara.phone).toBe(sara.phone);

  await page.keyboard.type('123456');
  await expect(page.getByTestId('enter_digit_0')).toHaveCount(0);
  // The leading zero gives way to the country code: 0790000077 becomes 962790000077.
  await expect(page.getByText('962790000077')).toBeVisible();
  expect(service.world.sample.sara.phone).toBe('962790000077');
});

test('a new number for a relative abroad leaves the member’s own alone', async ({
  page,
  signInAs,
  service,
}) => {
  const father = service.world.persons.find(({ phr_id }) => phr_id === 1011);
  // Taken out as a plain string before anything changes, so the last check compares with the old
  // number.
  const { phone } = service.world.sample.sara;
  // The number has to be in place before the sign-in, so that the screen opens with it. If no
  // person 1011 existed, the empty object would take the number and the last check would fail.
  Object.assign(father ?? {}, { phone: '966500000099' });
  await signInAs(page, 'sara', {
    lang: 'en',
    screen: 'QVAddEditPHRPerson',
    params: { phr: { phr_id: 1011 } },
  });
  await page.getByTestId('person_phone').click();
  // The stored 966500000099 is shown in two parts: +966 as the country and 500000099 in the field.
  await expect(phoneField(page)).toHaveValue('500000099');
  await expect(page.getByTestId('mobile_num_country')).toHaveText(/\+966/);
  // A number typed with 00 and its country code must not get the country put before it twice:
  // 00966500000098 is stored as 966500000098.
  await phoneField(page).fill('00966500000098');
  await page.getByTestId('btn_next').click();
  await page.getByTestId('enter_digit_0').fill('123456');
  await expect(page.getByTestId('enter_digit_0')).toHaveCount(0);
  expect([father?.phone, service.world.sample.sara.phone]).toEqual(['966500000098', phone]);
});
