/*
 * Changes the service's data behind the app's back, as another phone would, and checks that the
 * screens catch up. The world object is the one the service answers from, so a change to it counts
 * from the next request on. In the first two journeys the change is made inside lookAway, and the
 * app has to ask again when the member returns; in the last two, opening a consultation brings the
 * list up to date.
 */
import { subscription } from '../local/data/subscriptions';
import { expect, openScreen, test } from './fixture';
import { bookedOne, recommendedOne } from './samples/doctor/calls';
import { lookAway } from './support/clock';
import { reaches, shown, words } from './support/find';

/**
 * The phr_id of the father's record, which the drugs, the dashboard and the list of persons are
 * all looked up by.
 */
const FATHER = 1014;

test('what another phone has changed shows when the member comes back to the app', async ({
  page,
  signInAs,
  service: { world },
  clock,
}) => {
  const { sara } = world.sample;
  const known = world.drugReminders.find((one) => one.phr_id === FATHER);
  const [refill] = world.programmes.refills;
  const booked = bookedOne({ world, member: sara });

  await signInAs(page, 'sara', { screen: 'QVPhrDrugs', params: { phrId: FATHER, phr: { phr_id: FATHER } } });
  await expect(words(page, 'غلوكوريد').first()).toBeVisible();
  await lookAway(page, clock, () => {
    // Copies a reminder the father already has, so the new one belongs to the same record and
    // differs only in id and name.
    if (known) world.drugReminders.push({ ...known, qvo_drug_reminder_id: 4599, name: 'بيسوفار' });
  });
  await expect(words(page, 'بيسوفار').first()).toBeVisible();

  await openScreen(page, 'QVDashboard', { phr_id: FATHER });
  await expect(shown(page, 'appointment_box')).toContainText('2:00 مساءً');
  // Moves the appointment by editing the hour in its text: 14:00 becomes 08:00, and the box goes
  // from two in the afternoon to eight in the morning.
  await lookAway(page, clock, () =>
    Object.assign(refill ?? {}, { refill_date: String(refill?.refill_date).replace('14:00', '08:00') }),
  );
  await expect(shown(page, 'appointment_box')).toContainText('8:00 صباحاً');

  await page.goBack();
  // A locator searches again at each use, so this one can first find the banner and later count
  // none.
  const followUp = shown(page, 'last_consultation_banner');
  await expect(followUp.getByTestId('time_text')).toBeVisible();
  // Two changes in one absence: the closed consultation takes the banner away, and the other plan
  // leaves the call but removes the chat.
  await lookAway(page, clock, () => {
    booked.status = 'closed';
    sara.subscription = subscription(1, 9);
  });
  await expect(followUp).toHaveCount(0);
  await expect(shown(page, 'home_medium_GSM')).toBeVisible();
  await expect(shown(page, 'home_medium_Chat')).toHaveCount(0);
  await lookAway(page, clock, () => {
    // Without the second argument the subscription includes the chat again, so its button has to
    // return as well as vanish.
    sara.subscription = subscription(1);
  });
  await expect(shown(page, 'home_medium_Chat')).toBeVisible();
});

test('what is open about the father closes once another phone has deleted his record', async ({
  page,
  signInAs,
  service: { world },
  clock,
}) => {
  const isOther = ({ phr_id }: { phr_id: number }) => phr_id !== FATHER;
  await signInAs(page, 'sara', { lang: 'en' });
  await openScreen(page, 'QVPhrDrugs', { phrId: FATHER, phr: { phr_id: FATHER } });
  await expect(words(page, 'غلوكوريد').first()).toBeVisible();
  // Puts a new array in place of the old one, so the list has to be read through world; a
  // reference taken earlier would still contain the father.
  await lookAway(page, clock, () => {
    world.persons = world.persons.filter(isOther);
  });
  await reaches(page, 'HomePage');
});

test('a recommendation that was read is no longer new in the inbox behind it', async ({
  page,
  signInAs,
  service: { world },
  clock,
}) => {
  const { sara } = world.sample;
  const record = recommendedOne({ world, member: sara });
  // Set before sign-in, so that the first list the app loads already shows the recommendation as
  // new.
  record.seen_recommendation = 0;
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'Consultations' }).click();
  const row = shown(page, `consultation_${record.consultation_id}`);
  const unread = row.getByRole('button', { name: 'New recommendation' });
  await expect(unread).toBeVisible();
  await row.getByRole('button').first().click();
  await clock.pass(3000);
  await page.goBack();
  // The row has to be back first; while the list is still empty, a count of zero for the badge
  // would prove nothing.
  await expect(row).toBeVisible();
  await expect(unread).toHaveCount(0);
});

test('a consultation that another phone has deleted leaves the list once it is opened in vain', async ({
  page,
  signInAs,
  service: { world },
}) => {
  const record = recommendedOne({ world, member: world.sample.sara });
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'Consultations' }).click();
  const row = shown(page, `consultation_${record.consultation_id}`);
  await expect(row).toBeVisible();
  // The row is already on the screen, so the app learns of the loss only by opening it. indexOf
  // compares by identity: a copy of the record would give -1, and splice would then remove the
  // last consultation instead.
  world.consultations.splice(world.consultations.indexOf(record), 1);
  await row.getByRole('button').first().click();
  await page.getByTestId('alert_action_0').click();
  await expect(row).toHaveCount(0);
});
