/*
 * Checks the milestones screen together with its phase rules, against a simulated clock and
 * network. Two children with the same birth date share one list of milestones, so any mix-up of
 * their records would show. The cases cover phase limits, overlapping changes, a refused change,
 * and arrival from a notice.
 */
import { screen } from '@testing-library/react-native';

import { pass, signIn, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { readChosenChild } from '../shared/chosenChild';
import { checkAgeDays, checkDays } from './phases';
import { QVDevelopmentalMilestones } from './QVDevelopmentalMilestones';

/**
 * With the clock set to 15 June 2026 the twins are 106 days old, which falls in phase 120. That
 * makes 'Coos' the milestone with a checkbox.
 */
const twin = { phr_relation_type_id: 6, age: 0, date_of_birth: '2026-03-01' };
const noor = { ...twin, phr_id: 2, name: 'Noor' };
const sami = { ...twin, phr_id: 3, name: 'Sami' };

/**
 * The later phase comes first on purpose of order: the screen has to sort the groups itself. The
 * records passed in belong to 'Coos', while 'Smiles' has none.
 */
const stages = (...records: { id: number; phr_id: number }[]) => [
  { id: 12, no_of_days: 120, question: 'Coos', phrDevelopmentStages: records },
  { id: 6, no_of_days: 60, question: 'Smiles', phrDevelopmentStages: [] },
];
/**
 * `getByRole` throws unless exactly one element matches, so each use also asserts that a single
 * milestone can be ticked.
 */
const box = () => screen.getByRole('checkbox', { includeHiddenElements: true });

async function showChild(id: number): Promise<void> {
  await press(`child_${id}`);
  await pass(250);
}

beforeEach(() => {
  // Months count from 0 here, so 5 is June.
  jest.setSystemTime(new Date(2026, 5, 15, 12));
  network.answer('GET development-stages', stages());
  return signIn({ phrs: [noor, sami] });
});

// The ages lie on both sides of the phase limits. The last row has outgrown the table: phase 2190
// is still brought into sight but is no longer current.
test.each([
  [-1, 14, true],
  [15, 60, true],
  [65, 60, true],
  [66, 120, true],
  [1831, 2190, true],
  [2196, 2190, false],
])('at %d days the phase in sight is %d; current: %s', (age, phase, isCurrent) => {
  expect([checkAgeDays(age), checkDays(phase, age)]).toEqual([phase, isCurrent]);
});

test("each twin's ticks are its own, and a milestone takes one change at a time", async () => {
  const noors = { id: 70, phr_id: 2 };
  // The lists differ in whose records they hold: nobody's, then Noor's after a delay, then both
  // twins'. The delay opens a gap in which a change is accepted but not yet in the list.
  network.answer(
    'GET development-stages',
    stages(),
    after(2000, stages(noors)),
    stages(noors, { id: 71, phr_id: 3 }),
  );
  network.answer('POST phr-development-stages', after(1000, { id: 70 }));
  network.answer('DELETE phr-development-stages/{id}', status(204));
  await showScreen(QVDevelopmentalMilestones, { phr: noor });

  await press('Coos');
  // This press falls while the first request is still under way, and the one after `pass(1000)`
  // falls before the new list is in. Both must be ignored, which the single request for child 2
  // confirms below.
  await press('Coos');
  await pass(1000);
  await press('Coos');
  expect(box()).toBeChecked();
  await pass(2000);

  await showChild(3);
  expect(box()).not.toBeChecked();
  await press('Coos');
  await pass(1000);
  expect(network.sent('POST phr-development-stages')).toEqual([
    { phr_id: 2, development_stage_id: 12 },
    { phr_id: 3, development_stage_id: 12 },
  ]);

  // The simulated reply to Sami's tick carries id 70, but the list has his record as 71. Deleting
  // 71 shows that the id is taken from the list, under the right child.
  await press('Coos');
  expect(network.operations().filter((one) => one.startsWith('DELETE'))).toEqual([
    'DELETE phr-development-stages/71',
  ]);
});

test('a refused tick is said and undone', async () => {
  network.answer('POST phr-development-stages', status(422, [{ message: 'Not now' }]));
  await showScreen(QVDevelopmentalMilestones, { phr: noor });
  // A 422 is not among the accepted codes, so the pending change is dropped and the box falls back
  // to what the list says.
  await press('Coos');
  expect(alertText()).toBe('Not now');
  expect(box()).not.toBeChecked();
});

test("a notice's phase holds for its child alone, and the way back leads to the shown child's page", async () => {
  // The notice's 60 replaces Sami's own 106 days, so 'Smiles' is current. Noor was not named in
  // it, so her own age counts and 'Coos' is current.
  await showScreen(QVDevelopmentalMilestones, { notificationPhrID: '3', no_of_days: '60' });
  expect(box()).toHaveAccessibleName('Smiles');
  await showChild(2);
  expect(box()).toHaveAccessibleName('Coos');

  await press('Back');
  expect(store.getState().general.childPage).toEqual({ payload: true });
  expect(await readChosenChild()).toEqual(noor);
});

// Child 99 is not in the family, so there is nobody to tick for, and the phase shows without
// checkboxes.
test.each([
  ['3', 1],
  ['99', 0],
])('where a notice names child %s there are %d boxes', async (notificationPhrID, boxes) => {
  await showScreen(QVDevelopmentalMilestones, { notificationPhrID, no_of_days: '60' });
  expect(screen.queryAllByRole('checkbox', { includeHiddenElements: true })).toHaveLength(boxes);
});
