/*
 * Plays a member's way through the dialogs around a consultation: cancelling, rating, confirming
 * noted facts, a repeated call, the cards of the waiting room and the rating of the app. Where a
 * consultation is needed, it is put into the simulated service's world before the sign-in, so that
 * the app finds it when it loads. The test then acts through the page and checks both what is
 * shown and the world's own objects, which the service changes in place. Time moves by the test's
 * clock, in milliseconds, and not by real waiting.
 */
import type { Page } from '@playwright/test';

import { ownPhr } from '../../local/world';
import { expect, test } from '../fixture';
import { endedConsultation, waitingConsultation } from '../support/asked';
import { button, openRoutes, shown } from '../support/find';

const box = (page: Page, name: string) => page.getByRole('checkbox', { name });
const PATIENT_IS_READ = 2000;
const SKIP = 'تخطي';

/**
 * Swipes from the middle of the element by a number of pixels, to the right if positive and to the
 * left if negative. With x 20, width 300 and distance 120 the pointer goes from 170 to 290.
 */
async function drag(page: Page, testID: string, distance: number): Promise<void> {
  await page.getByTestId(testID).hover();
  // Measured only after the hover, which scrolls the element into view and so can move it. The
  // hover also leaves the pointer at the centre, where the press starts.
  const { x = 0, y = 0, width = 0, height = 0 } = (await page.getByTestId(testID).boundingBox()) ?? {};
  await page.mouse.down();
  // Several steps send a run of move events, as a finger would, instead of one leap to the end.
  await page.mouse.move(x + width / 2 + distance, y + height / 2, { steps: 6 });
  await page.mouse.up();
}

test('a member cancels with reasons, and stays while the cancel is refused', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // This is the object that the world holds, so the later checks of its status see what the
  // service made of it.
  const consultation = waitingConsultation(service.world, service.world.sample.sara);
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByTestId('btn_cancelConsultation').click();
  await button(page, 'Back to the consultation').click();
  await page.getByTestId('btn_cancelConsultation').click();

  // The refusal is spent after one request, so the second press of the submit button gets through.
  service.fail(/cancel$/, { status: 403, body: { message: 'A doctor is on the way.' } }, 1);
  await box(page, 'Other reason').click();
  await page.getByTestId('otherReasonText').fill('I have to go');
  await page.getByTestId('btn_submit').click();
  await expect(page.getByText('A doctor is on the way.')).toBeVisible();
  await button(page, 'OK').click();
  expect(consultation.status).toBe('waiting_free_doctor');

  // Nothing is filled in again: the text that the service stores below shows that the form
  // outlived the refusal.
  await page.getByTestId('btn_submit').click();
  await expect(page.getByText('Thank you!')).toBeVisible();
  expect(consultation).toMatchObject({ status: 'closed', otherReasonText: 'I have to go' });
  await clock.pass(3000);
  await expect(page.getByText('Thank you!')).toBeHidden();
  expect(await openRoutes(page)).toEqual(['HomePage']);
});

test('a poor rating survives a refusal, and the check of what the doctor noted follows', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const consultation = endedConsultation(service.world, service.world.sample.sara, 'Chat', 'completed');
  // Null stands for a fact that the member has not judged yet.
  const fact = (_id: string, type: string, value: string) => ({ _id, type, value, is_correct: null });
  consultation.chatHistoryInfo = [
    fact('a', 'age', '34'),
    fact('b', 'chronic_disease', 'Asthma'),
    fact('c', 'chronic_disease', 'Gout'),
  ];
  await signInAs(page, 'sara', { lang: 'en' });

  // The first rating fails. The second goes out without choosing the stars or the reason again, so
  // the score of 2 and the reason stored below must come from what the dialog kept.
  service.fail('consultations/rate', { status: 500 }, 1);
  await button(page, '2 out of 5').click();
  await box(page, 'The replies were slow').click();
  await button(page, 'Rate').click();
  await button(page, 'OK').click();
  await expect(box(page, 'The replies were slow')).toBeChecked();
  await button(page, 'Rate').click();
  await expect(page.getByText('Confirm patient information')).toBeVisible();
  expect(consultation.memberServiceRating).toMatchObject({ rating_score: 2, reason_ids: [61] });

  await clock.pass(1000);
  await button(page, 'No').click();
  await button(page, 'Delete Gout').click();
  await button(page, 'Yes').click();
  await clock.pass(500);
  await button(page, 'My profile').click();
  await expect(button(page, 'Rate Our App')).toBeVisible();
  // The age was answered with No and turns false. Of the two diseases, Gout was deleted before the
  // Yes, so only Asthma is confirmed, and Gout stays null rather than false.
  expect(consultation.chatHistoryInfo).toMatchObject([
    { is_correct: false },
    { is_correct: true },
    { is_correct: null },
  ]);
});

test('a mother declines a new call after a short one, and praises the doctor, once', async ({
  page,
  signInAs,
  service,
  restart,
  clock,
}) => {
  const consultation = endedConsultation(service.world, service.world.sample.mona, 'GSM', 'callDuration');
  await signInAs(page, 'mona', { edition: 'pregnancy' });
  await page.getByTestId('recallRate').click();
  await page.getByTestId('star5').click();
  await box(page, 'كانت النصيحة واضحة').click();
  await button(page, 'إرسال تقييمك').click();
  // Praise is stored apart from the rating, whose own list of reasons stays empty. It is polled
  // because the click does not wait for the service to have stored it.
  await expect.poll(() => consultation.memberServiceReason).toMatchObject([{ reason_id: 41 }]);
  expect(consultation.memberServiceRating).toMatchObject({ rating_score: 5, reason_ids: [] });

  const checks = () => service.sent('GET consultations/last').length;
  const before = checks();
  await restart(page);
  // The app must have asked for the last consultation again before the popups are looked for.
  // Without this the check for hidden popups could pass on a page that has not got that far.
  await expect.poll(checks).toBeGreaterThan(before);
  await clock.pass(1000);
  await expect(page.getByTestId('recallRate').or(page.getByTestId('star5'))).toBeHidden();
});

test('a short call is asked for again', async ({ page, signInAs, service }) => {
  const { world } = service;
  const short = endedConsultation(world, world.sample.sara, 'GSM', 'callDuration');
  await signInAs(page, 'sara', { lang: 'en' });
  await button(page, 'Request call').click();
  await expect(page.getByTestId('btn_cancelConsultation')).toBeVisible();
  await expect(page.getByText('Short call?')).toBeHidden();
  // The new request takes over the medium and the patient of the short call.
  expect(world.doctor.consultation).toMatchObject({
    status: 'waiting_free_doctor',
    medium: 'GSM',
    phr_id: short.phr_id,
  });
});

test('a member whom the doctor did not reach says why', async ({ page, signInAs, service }) => {
  const consultation = endedConsultation(
    service.world,
    service.world.sample.sara,
    'GSM',
    'memberUnreachable',
  );
  await signInAs(page, 'sara');
  await box(page, 'لم يرنّ هاتفي').click();
  await button(page, 'إرسال').click();
  await expect(page.getByTestId('thankYou')).toBeVisible();
  // No stars are asked for here, and the score is stored as -1 beside the reason.
  await expect
    .poll(() => consultation.memberServiceRating)
    .toMatchObject({ rating_score: -1, reason_ids: [54] });
});

test('the cards of the waiting room come in their order, each once', async ({
  page,
  signInAs,
  service,
  restart,
  clock,
}) => {
  const { world } = service;
  const { sara } = world.sample;
  const consultation = waitingConsultation(world, sara);
  // Changes the world's own record and keeps a reference to it, so that the gender saved through
  // the card can be read from it later.
  const person = Object.assign(ownPhr(world, sara) ?? {}, { gender: null });
  // The consultation carries patient data of its own, so the gender is cleared there as well.
  Object.assign(consultation.phr as object, { gender: null });
  sara.interests = [];
  await signInAs(page, 'sara');

  // Either card may be the one in view at first, so both are accepted before the clock moves on to
  // the question about gender.
  await expect(
    page.getByTestId('waitingRoomTagTitle').or(page.getByTestId('pleaseSelectGender')),
  ).toBeVisible();
  await clock.pass(PATIENT_IS_READ);
  await page.getByRole('radio', { name: 'أنثى' }).click();
  await button(page, 'حفظ').click();

  await box(page, 'دوار').click();
  await button(page, 'إرسال الأعراض إلى طبيبك').click();

  await shown(page, 'interestItem_4').click();
  await button(page, 'حفظ').click();

  await page.getByRole('radio', { name: 'نعم' }).click();
  await page.getByTestId('insuranceCompany').click();
  await button(page, 'شركة الأمان للتأمين').click();
  await expect(page.getByTestId('insuranceCompany')).toHaveValue('شركة الأمان للتأمين');
  await button(page, 'حفظ').click();
  // One look at three places: the patient's record, the symptoms sent to the doctor and the
  // member's interests.
  expect([person.gender, consultation.icd_10_ids, sara.interests.length]).toEqual(['female', [704], 1]);

  await button(page, 'حركة كل يوم: الحلقة 11').click();
  await expect(page.frameLocator('iframe').locator('video')).toBeVisible();
  await button(page, 'رجوع').last().click();
  await page.getByTestId('MultipleVideoButton').click();

  // In Arabic the next slide lies to the left.
  await drag(page, 'advices', 120);
  await expect(page.getByTestId('slide_1_shown')).toBeVisible();
  await button(page, SKIP).click();
  await expect(page.getByTestId('advices')).toBeHidden();

  await restart(page);
  // Waits for the waiting room itself first, since a missing skip button proves nothing on a page
  // that is still loading.
  await expect(page.getByTestId('fill_phr_info_waiting_room')).toBeVisible();
  await clock.pass(1000);
  await expect(button(page, SKIP)).toBeHidden();

  world.doctor.accept();
  await expect(page.getByTestId('waitingRoomDoctor')).toContainText('باسل');
});

test('the pregnancy edition asks for no interests', async ({ page, signInAs, service }) => {
  waitingConsultation(service.world, service.world.sample.mona);
  await signInAs(page, 'mona', { edition: 'pregnancy' });
  // The titles stand in the order of the cards. A card for interests among them would keep the
  // next title from showing, and the loop would fail there.
  for (const title of [
    'waitingRoomTagTitle',
    'waitingRoomInsuranceTitle',
    'VideosMayInterestYou',
    'advicesTitle',
  ]) {
    await expect(page.getByTestId(title)).toBeVisible();
    await button(page, SKIP).click();
  }
});

test('a member swipes to a poor face and says why', async ({ page, signInAs, service }) => {
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVProfileVC' });
  await button(page, 'Rate Our App').click();
  // In English the faces run the other way from the Arabic slides, so the distance is negative.
  // Two swipes end on the middle face, which is sent as score 3.
  await drag(page, 'faces', -120);
  await drag(page, 'faces', -120);
  await expect(page.getByRole('radio', { name: 'middle' })).toBeChecked();
  // The first press leads to the question for a reason and the second sends. The list below must
  // match in length too, so a request sent by the first press would fail the test.
  await page.getByTestId('btn_rateAppSubmit').click();
  await page.getByTestId('rateAppReason').fill('Too slow');
  await page.getByTestId('btn_rateAppSubmit').click();
  await expect(page.getByText('Thank you!')).toBeVisible();
  expect(service.sent('POST app-ratings')).toMatchObject([
    { body: { score: 3, other_reason_text: 'Too slow' } },
  ]);
});
