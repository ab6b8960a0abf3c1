/*
 * Follows a follow-up through its life: booked from a doctor's advice, moved, cancelled, handed to
 * another doctor, begun at its hour, or missed. Samples are placed in the service's world, mostly
 * before signing in, and the same objects are read again at the end to see what the app's requests
 * did to them. Two clocks run through the tests: the service writes its hours three behind those
 * the phone shows, so 09:00 on the screen is 06:00 in the data. Jumps of the clock bring on the
 * booked hour.
 */
import type { Page } from '@playwright/test';

import { now } from '../../local/clock';
import { bookFollowUp } from '../../local/consultations/followUps';
import type { LocalService } from '../../local/service';
import { expect, openScreen, test } from '../fixture';
import { bookedOne, inDays, recommendedOne } from '../samples/doctor/calls';
import { lookAway } from '../support/clock';
import { waitForDoctor } from '../support/consultation';
import { lastButton as button, reaches, topRoute, words } from '../support/find';

const sara = ({ world }: LocalService) => ({ world, member: world.sample.sara });
/**
 * Filters anew on each call, so a result taken after a step shows the state after it.
 */
const scheduled = ({ world }: LocalService) =>
  world.consultations.filter((one) => one.status === 'scheduled');
const followUp = (page: Page) => page.getByTestId('btn_ConsFollowUpCta').first().click();

/**
 * Suits only a sample whose hour shows as 12:00 to 1:00 in the afternoon, which is 09:00 in the
 * service's data.
 */
async function viewAppointment(page: Page): Promise<void> {
  await followUp(page);
  await button(page, 'عرض المتابعة').click();
  await expect(page.getByTestId('time_text').last()).toHaveText('12:00 ظهراً - 1:00 مساءً');
}

test('a follow-up is booked once, for the hour that was shown', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const parent = recommendedOne(sara(service));
  parent.recommendationInfo = { reminder: { number_of_days: 14 } };
  // By the phone's day, which begins three hours before the servers'.
  const held = Date.parse(`${String(parent.date_added).replace(' ', 'T')}Z`) + 3 * 3_600_000;
  // A consultation added at 22:30 on the 1st began at 01:30 on the 2nd for the phone. Fourteen
  // days on, the advised day is the 16th, while the servers' date would give the 15th.
  const advised = new Date(held + 14 * 86_400_000).toISOString().slice(0, 10);
  await signInAs(page, 'sara', { screen: 'QVFollowUpList' });
  await followUp(page);
  await expect(page.getByTestId(`day_${advised}`)).toBeChecked();
  // Being ticked is not enough: the row of days has to be scrolled until at least nine tenths of
  // the advised day can be seen.
  await expect(page.getByTestId(`day_${advised}`)).toBeInViewport({ ratio: 0.9 });

  // This hour is taken, and choosing it must bring an alert and leave the form usable for another
  // choice.
  await page.getByRole('radio', { name: '11:00 ص - 12:00 ظ' }).click();
  await expect(page.getByTestId('alertTtile')).toHaveText('هذا الموعد محجوز');
  await page.getByTestId('alert_action_0').click();
  await page.getByRole('radio', { name: '09:00 - 10:00 ص' }).click();
  await page.getByTestId('medium_GSM').click();
  await page.getByTestId('upload_file').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'رفع صورة' }).click();
  await (await chooser).setFiles('src/assets/auth_thumb.png');
  await expect(page.getByTestId('confirmRemovingFile')).toBeVisible();
  // The double click stands for an impatient member; the count of requests below proves that only
  // one booking was sent.
  await button(page, 'تأكيد').dblclick();

  await expect(page.getByRole('dialog').getByTestId('time_text')).toHaveText('09:00 - 10:00 صباحاً');
  // Going back from the confirmation must not lead into the finished form, where the same
  // follow-up could be booked again.
  await page.goBack();
  await clock.pass(500);
  await expect(page.getByTestId('medium_GSM')).toHaveCount(0);
  expect(await topRoute(page)).toBe('QVConsultationInbox');
  expect(service.sent('POST consultations')).toHaveLength(1);
  // An array in toMatchObject must agree in length, so this also proves that exactly one follow-up
  // is scheduled. The empty object stands for one attachment with any content.
  expect(scheduled(service)).toMatchObject([
    {
      scheduled_to: `${advised} 06:00:00`,
      medium: 'GSM',
      parent_consultation_id: parent.consultation_id,
      attachments: [{}],
    },
  ]);
});

test('a follow-up is moved, though the first try fails', async ({ page, signInAs, service }) => {
  const old = bookedOne(sara(service));
  await signInAs(page, 'sara', { screen: 'QVFollowUpList' });
  await viewAppointment(page);
  await button(page, 'تعديل الموعد').click();
  // The test id carries the service's own timestamp, not the hour in the phone's time.
  await expect(page.getByTestId(`hour_${old.scheduled_to}`)).toBeChecked();

  await page.getByTestId(`day_${inDays(5)}`).click();
  // A new day drops the hour chosen before, and nothing can be saved until another is picked.
  await expect(button(page, 'حفظ التغييرات')).toBeDisabled();
  await page.getByTestId(`hour_${inDays(5)} 13:00:00`).click();
  await page.getByTestId('medium_Chat').click();
  // Moving takes two requests, a cancellation of the old appointment and a booking of the new one.
  // Only the booking fails, and only once, so the member is left with no appointment in between.
  service.fail('POST consultations', { status: 500 }, 1);
  await button(page, 'حفظ التغييرات').click();
  await expect(page.getByTestId('alertTtile')).toContainText('أُلغي موعدك السابق');
  await page.getByTestId('alert_action_0').click();
  await button(page, 'حفظ التغييرات').click();

  await expect(page.getByText('تم تعديل موعد المتابعة')).toBeVisible();
  // The second try sends just the booking. A repeated cancellation would make this count two.
  expect(service.sent(`PUT consultations/${old.consultation_id}/cancel`)).toHaveLength(1);
  expect(scheduled(service)).toMatchObject([
    { scheduled_to: `${inDays(5)} 13:00:00`, parent_consultation_id: old.parent_consultation_id },
  ]);
});

test('a follow-up is cancelled with a reason', async ({ page, signInAs, service }) => {
  const old = bookedOne(sara(service));
  await signInAs(page, 'sara', { screen: 'QVFollowUpList' });
  await viewAppointment(page);
  await button(page, 'إلغاء المتابعة').click();
  // The button has the same words before and after this step, so the doctor's picture is awaited
  // as the sign that the next view is open.
  await expect(page.getByTestId('doctor_group_img')).toBeVisible();
  await button(page, 'إلغاء المتابعة').click();
  await expect(button(page, 'تأكيد الإلغاء')).toBeDisabled();
  await page.getByRole('dialog').getByRole('checkbox').first().click();
  await button(page, 'تأكيد الإلغاء').click();

  await expect(page.getByText('تم إلغاء المتابعة', { exact: true })).toBeVisible();
  // The sample is the very object that the service changed, so it needs no second lookup.
  expect(old).toMatchObject({ status: 'closed', memberServiceReason: [{}] });
});

test('a follow-up is given to another doctor', async ({ page, signInAs, service }) => {
  const parent = recommendedOne(sara(service));
  parent.recommendationInfo = {};
  // Holds the doctor back, so that the new consultation is still waiting when it is compared.
  service.world.doctor.hold();
  await signInAs(page, 'sara', { screen: 'QVFollowUpList' });
  await followUp(page);
  await button(page, 'استشارة طبيب آخر').click();
  await page.getByTestId('medium_Chat').click();
  await page.getByTestId('agreeToShare').click();
  await expect(button(page, 'متابعة')).toBeDisabled();
  // The consent is ticked from the start: the first tap takes it away and disables the button, the
  // second gives it back.
  await page.getByTestId('agreeToShare').click();
  await button(page, 'متابعة').dblclick();

  // Polled through a function, because the consultation comes into being only after the request.
  // Question and patient must be those of the parent.
  await expect
    .poll(() => service.world.doctor.consultation)
    .toMatchObject({
      status: 'waiting_free_doctor',
      parent_consultation_id: parent.consultation_id,
      phr_id: parent.phr_id,
      serviceQuestion: parent.serviceQuestion,
    });
  expect(service.sent('POST consultations')).toHaveLength(1);
});

test('a booked call stays while a new question is still being written', async ({
  page,
  signInAs,
  service,
}) => {
  bookedOne(sara(service));
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByTestId('tabbar_call_doctor').click();
  await page.getByTestId('medium_Chat').click();
  await page.getByTestId('btn_newConsultaion').click();
  await page.getByTestId('reason_0').click();
  await page.getByTestId('btn_submit').click();
  await expect
    .poll(() => page.evaluate(() => journeyHandle.openRoutes()))
    .toEqual(['HomePage', 'QVConsultationOptions']);
  // Opening the form for a new question must not cost the member the booked call, as nothing has
  // been sent yet.
  expect(scheduled(service)).toHaveLength(1);
});

test("the rating tells the time on the phone's clock", async ({ page, signInAs, service, clock }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  const consultation = await waitForDoctor(page, service, { medium: 'GSM' });
  // 22:30 at the servers is 01:30 of the next day on the phone, so both the hour and the date in
  // the rating have to move. The date is turned from year-month-day to day-month-year for the
  // comparison.
  consultation.date_added = `${inDays(0)} 22:30:00`;
  service.world.doctor.accept();
  service.world.doctor.close('completed');
  await expect.poll(() => topRoute(page)).toBe('HomePage');
  await clock.pass(2000);
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByTestId('consultationTime')).toHaveText('01:30 AM');
  await expect(sheet.getByTestId('consultationDate')).toContainText(inDays(1).split('-').reverse().join('-'));
});

test('a booked follow-up begins at its hour, with its own doctor, and is rated afterwards', async ({
  page,
  signInAs,
  service,
  clock,
  restart,
}) => {
  const { doctor } = service.world;
  // The doctor at hand is set to 2003, while the follow-up belongs to 2002. The check on the
  // location below tells whether the booking kept its own.
  doctor.locationId = 2003;
  const booked = bookFollowUp(service.world, recommendedOne(sara(service)), `${inDays(26)} 09:00:00`);
  await signInAs(page, 'sara', { lang: 'en' });
  await clock.pass(3000);
  expect(booked.status).toBe('scheduled');

  // The jump is the distance from the present to the hour, with Z because booked hours are in the
  // servers' time. It is worked out before the clock moves.
  await clock.jump(Date.parse(`${inDays(26)}T09:00:00Z`) - now());
  await clock.pass(5000);
  expect(booked).toMatchObject({ status: 'in_progress', location: { location_id: 2002 } });
  // Started afresh, the app has to find the running consultation by itself and open its chat.
  await restart(page);
  await clock.pass(3000);
  await expect.poll(() => topRoute(page)).toBe('QVNewChat');

  doctor.close();
  await clock.pass(5000);
  await button(page, 'Continue').click();
  await reaches(page, 'HomePage');
  await clock.pass(5000);
  await expect(page.getByRole('dialog').getByTestId('consultationTime')).toBeVisible();
});

test('who has waited for a doctor in vain at the hour of a follow-up can ask and book anew', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // With the doctor held back, nobody takes up the follow-up when its hour comes.
  service.world.doctor.hold();
  await signInAs(page, 'sara');
  await expect(words(page, /^نصحك طبيبك بإجراء متابعة/)).toBeVisible();
  await button(page, 'حسناً').click();
  await page.getByTestId(`day_${inDays(2)}`).click();
  await page.getByTestId(`hour_${inDays(2)} 07:00:00`).click();
  await page.getByTestId('medium_GSM').click();
  await button(page, 'تأكيد').click();
  await button(page, 'استشاراتي الطبية').click();
  await reaches(page, 'QVConsultationInbox');

  // The hour runs from 07:00 to 08:00, so 08:01 is the first full minute after its end.
  await clock.jump(Date.parse(`${inDays(2)}T08:01:00Z`) - now());
  await lookAway(page, clock, () => {});
  await expect(words(page, 'لم يحضر الطبيب في هذا الموعد')).toBeVisible();
  await openScreen(page, 'HomePage');
  await page.getByTestId('tabbar_call_doctor').click();
  await page.getByTestId('medium_Chat').click();
  // Reaching the options shows that the missed appointment no longer stands in the way of a new
  // question.
  await reaches(page, 'QVConsultationOptions');

  // The servers hold on to the hour that nobody kept.
  await openScreen(page, 'QVFollowUpList');
  await followUp(page);
  await page.getByTestId(`day_${inDays(2)}`).click();
  await page.getByTestId(`hour_${inDays(2)} 07:00:00`).click();
  await page.getByTestId('medium_GSM').click();
  await button(page, 'تأكيد').click();
  // One entry only: the missed follow-up has left the scheduled ones, and the new booking is the
  // single one there.
  await expect.poll(() => scheduled(service)).toMatchObject([{ scheduled_to: `${inDays(2)} 07:00:00` }]);
});
