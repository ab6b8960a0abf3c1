/*
 * Drives one signed-in page through a chat consultation, a late notification and a renewed
 * subscription, without a fresh sign-in between them. The test shares `world` with the local
 * service: it edits the records there directly, then checks what the page makes of them. The
 * doctor is held from the start, so the consultation starts and closes where the test says. Later
 * stages build on earlier ones: the second question is asked with the state that the first
 * consultation left in the page.
 */
import type { Page } from '@playwright/test';

import { bookFollowUp } from '../local/consultations/followUps';
import { type LiveConsultation, linkPatient } from '../local/consultations/liveConsultation';
import { subscription } from '../local/data/subscriptions';
import { testCards } from '../local/payments/processor';
import type { LocalService } from '../local/service';
import { expect, test } from './fixture';
import { inDays, recommendedOne } from './samples/doctor/calls';
import { alert, lastButton as button, reaches, shown, words } from './support/find';
import { payByCard } from './support/paying';

test.use({ viewport: { width: 360, height: 640 }, timezoneId: 'Asia/Amman' });

const DAUGHTER = 1013;
const FATHER = 1014;
const COUGH = 'سعال يشتد في الليل منذ أسبوع';
const FEVER = 'حرارة ابنتي مرتفعة منذ الليلة الماضية';

/**
 * Returns the service's own record, not a copy, so `Object.assign` on it changes what the service
 * holds. An unknown id throws here instead of failing later in the page.
 */
const person = ({ world }: LocalService, id: number) => {
  const found = world.persons.find(({ phr_id }) => phr_id === id);
  if (!found) throw new Error(`Nobody has the id ${id}.`);
  return found;
};

/** As on a phone that was laid aside: the page is shown again. */
const comeBack = (page: Page) =>
  page.evaluate(() => void document.dispatchEvent(new Event('visibilitychange')));

/** The bar's button, from any tab. */
async function beginQuestion(page: Page): Promise<void> {
  await page.getByTestId('tabbar_call_doctor').click();
  await page.getByTestId('medium_Chat').click();
}

/**
 * Stops once the question is sent. What follows depends on the plan: the choice of a patient, or
 * the subscription page.
 */
async function sendQuestion(page: Page, question: string): Promise<void> {
  await shown(page, 'btn_makeNewConsultation').click();
  await shown(page, 'askConsultationTxt').fill(question);
  await shown(page, 'btn_askConsultationBtn').click();
}

test("one run of the app outlives the father's follow-up, the daughter's fever and the end of the plan", async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  test.slow();
  const { world } = service;
  const { sara } = world.sample;
  const advised = recommendedOne({ world, member: sara }) as unknown as LiveConsultation;
  linkPatient(world, advised, person(service, FATHER));
  const booked = bookFollowUp(world, advised, `${inDays(4)} 09:00:00`);
  const known = { having_disease: 'no', having_drug: 'no', having_allergy: 'no' };
  Object.assign(person(service, DAUGHTER), { height: 95, weight: 14, ...known });
  // Has to come before the consultation starts, or the scripted doctor would write and close on
  // his own timers.
  world.doctor.hold();
  await signInAs(page, 'sara');
  await expect(words(page, '1/8').first()).toBeVisible();
  await expect(page.getByTestId('notification_count').first()).toHaveText('2');

  await beginQuestion(page);
  // A locator is looked up anew at each use, so this one serves for both dialogs after the
  // consultation.
  const sheet = page.getByRole('dialog');
  await button(page, 'استشارة جديدة').click();
  await button(page, 'إغلاق').click();
  await sendQuestion(page, FEVER);
  await button(page, /ليان/).click();
  await reaches(page, 'QVConsultationPreview');
  // Choosing the patient must leave the follow-up alone. It is closed after the next button, once
  // the new consultation is made.
  expect(booked.status).toBe('scheduled');
  await button(page, 'متابعة').click();
  await reaches(page, 'QVWaitingRoomVariantB');
  await expect.poll(() => booked.status).toBe('closed');
  expect(world.doctor.consultation).toMatchObject({ phr_id: DAUGHTER, status: 'waiting_free_doctor' });

  const { channel_name } = world.doctor.consultation?.pusherConnection ?? {};
  // The start is announced over this channel, so the test waits for the page's one listener before
  // the doctor starts.
  await expect.poll(() => world.realtime.listeners(channel_name ?? '')).toBe(1);
  world.doctor.start();
  await expect(page.getByText('انضم الطبيب إلى المحادثة')).toBeVisible();
  await clock.settle();
  world.doctor.close();
  await button(page, 'متابعة').click();
  await clock.pass(2000);
  // The rating, and the question about the patient after it.
  for (const _ of [1, 2]) {
    await expect(sheet).toBeVisible();
    await page.keyboard.press('Escape');
    await clock.pass(1000);
  }
  await expect(words(page, '2/8').first()).toBeVisible();

  const [notice] = world.notifications;
  // A copy under another `_id` at the head of the list takes the count from 2 to 3.
  if (notice) world.notifications.unshift({ ...notice, _id: 'third', member_id: sara.member_id });
  await clock.jump(3 * 60_000);
  await comeBack(page);
  await expect(page.getByTestId('notification_count').first()).toHaveText('3');

  Object.assign(sara, { subscription: subscription(2), canAccessService: false });
  await beginQuestion(page);
  await sendQuestion(page, COUGH);
  await reaches(page, 'QVSubscriptionOverview');
  // `count()` looks once and does not wait, so it stands after the page has been reached.
  expect(await alert(page).count()).toBe(0);
  await shown(page, 'btn_package_subscribe_cta').click();
  await shown(page, /^(pay_by_card|add_card)$/).click();
  await payByCard(page, testCards.pays.number);
  await button(page, 'متابعة').click();
  // The question typed before the payment must still be there. It differs from the first one, so a
  // leftover of that would fail here.
  await expect(shown(page, 'askConsultationTxt')).toHaveValue(COUGH);
  await shown(page, 'btn_askConsultationBtn').click();
  await reaches(page, 'QVConsultationPHRList');
});
