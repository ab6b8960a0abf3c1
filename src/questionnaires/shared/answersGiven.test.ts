/*
 * Plays the choice of another patient against `leavesAnswers`, with scripted network replies and
 * the alert on screen. The setup leaves unsettled answers about Amal in the one slot that
 * `noteAnswers` fills, and most tests then choose Zaid. What counts is whether the choice goes on,
 * what the alert says, and which requests put the record back. That slot outlives a single
 * `choose`, so the calls within a test build on each other.
 */
import { screen } from '@testing-library/react-native';

import { notedWeight } from '#/phr/shared/measures';
import { tellOfPregnancy } from '#/reminders/shared/tellOfPregnancy';
import { pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { leavesAnswers, noteAnswers, settleAnswers } from './answersGiven';

const [iron, folina, zinc] = [
  { phr_drug_id: 5, drug_name: 'Iron' },
  { phr_drug_id: 6, drug_name: 'Folina' },
  { phr_drug_id: 7, drug_name: 'Zinc' },
];
/**
 * The record before any answer, and so what a deletion has to restore: weight "11.0", no drugs by
 * her own word although Iron is listed, and nothing said about allergies.
 */
const amal = {
  phr_id: 1,
  name: 'Amal',
  weight: '11.0',
  having_drug: 'no',
  phrDrugs: [iron],
  phrAllergies: [],
};
const zaid = { phr_id: 2, name: 'Zaid' };
/**
 * The same person as the record reads once the answers are saved. `noteAnswers` still keeps `amal`
 * as the state to return to, because she was noted first.
 */
const answered = { ...amal, weight: '12.0', smoker: 'yes', having_drug: 'yes', having_allergy: 'no' };

/**
 * Starts the choice without awaiting it, since it stays open until the alert is answered. `answer`
 * works the alert in between. The result is undefined, neither true nor false, while the choice is
 * still waiting.
 */
async function choose(nextId: number, answer?: () => Promise<void>) {
  const goesOn = jest.fn();
  leavesAnswers(nextId).then(goesOn);
  await pass();
  await answer?.();
  await pass();
  return goesOn.mock.lastCall?.[0];
}

beforeEach(async () => {
  await signIn({ phrs: [amal, zaid] });
  await show();
  // One person's answers are held at a time, so the next call drops these. It also clears answers
  // still held about Amal, which would otherwise merge with the new ones.
  noteAnswers(zaid, { weight: '40' });
  noteAnswers(amal, { weight: '12', smoker: 'no', lists: { allergy: 'none' } });
  noteAnswers(answered, { lists: { drug: [{ title: 'Folina' }] } });
  // Added to Folina rather than put in its place: drugs of different titles pile up over several
  // calls.
  noteAnswers(answered, { lists: { drug: [{ title: 'Zinc' }] } });
});

test('who takes another patient is asked whose the answers were, until they have said so', async () => {
  const asked = jest.fn();
  const putAway = async () => {
    asked(alertText());
    await pressBack();
  };
  // Going back settles nothing, so the next choice asks again. After the "Yes" the slot is empty
  // and the third choice goes straight on.
  expect(await choose(2, putAway)).toBe(false);
  expect(asked).toHaveBeenCalledWith(
    expect.stringMatching(/about Amal\?.*12 kg\n.*Folina.*Zinc\n.*allerg/is),
  );
  expect(await choose(2, () => press('Yes, about Amal'))).toBe(true);
  expect(await choose(2)).toBe(true);
});

test('whoever has only passed what the record said already is asked nothing', async () => {
  settleAnswers();
  // "12" equals the record's "12.0" as a number and "yes" is unchanged, so nothing is noted.
  noteAnswers(answered, { weight: '12', smoker: 'yes' });
  expect(await choose(2)).toBe(true);
});

test('who has gone back to what the record had before is asked about that', async () => {
  settleAnswers();
  noteAnswers(amal, { weight: '13' });
  // 11 equals the record's "11.0", yet differs from the 13 noted just before, so it counts as
  // news.
  noteAnswers(amal, { weight: '11' });
  let asked: string | undefined;
  await choose(2, async () => {
    asked = alertText();
    await pressBack();
  });
  expect(asked).toMatch(/11 kg/i);
});

test('answers that were about somebody else leave the record, which says again what it said before', async () => {
  network.answer('GET phrs/1', { ...answered, having_drug: null, phrDrugs: [folina, zinc] });
  network.answer('DELETE phr-drugs/6', status(204));
  // Folina is gone by the time Zinc is refused. The fields must then stay unsent and the answers
  // stay in doubt, so that the user can try again.
  network.answer('DELETE phr-drugs/7', status(500));
  network.answer('PUT phrs/1', {});
  const refuse = async () => {
    await press('Not about Amal: delete it');
    await press('OK');
  };
  expect(await choose(2, refuse)).toBe(false);
  expect(network.sent('PUT phrs/1')).toEqual([]);

  // Smoking was told anew since then.
  network.answer('DELETE phr-drugs/7', status(204));
  network.answer('GET phrs/1', { ...answered, phrDrugs: [zinc] }, { ...answered, phrDrugs: [] });
  const accept = async () => {
    await press('Not about Amal: delete it');
    expect(alertText()).toMatch(/^Deleted .*Amal$/);
    await press('OK');
  };
  expect(await choose(2, accept)).toBe(true);
  // `smoker` is missing because the record now says "yes" where the answer was "no". Allergies
  // return to null, as `amal` has no word on them.
  expect(network.sent('PUT phrs/1')).toEqual([{ weight: '11.0', having_drug: 'no', having_allergy: null }]);
  expect(notedWeight(amal)?.day).toBeUndefined();
  expect(await choose(2)).toBe(true);
});

test('a pregnancy that was told of the wrong person leaves her record without another question', async () => {
  noteAnswers(zaid, { having_pregnancy: 'yes' });
  const phrPregnancy = { id: 4, date_of_last_period_first_day: '2026-02-01' };
  const told = { ...zaid, having_pregnancy: 'yes' };
  network.answer('GET phrs/2', { ...told, phrPregnancy }, { ...told, phrPregnancy: null });
  // Expected because the pregnancy is in the record now but was not in `zaid` when the answer was
  // noted.
  network.answer('PUT pregnancies/end-pregnancy/2', {});
  network.answer('PUT phrs/2', {});
  network.answer('GET drug-reminders', [
    { qvo_drug_reminder_id: 1, phr_id: 2, name: 'Insulin', frequency: 'daily', start_date: '2026-01-01' },
  ]);
  tellOfPregnancy(2, 'doMedicinesSuitPregnancy');
  await choose(1, async () => {
    await press('Not about Zaid: delete it');
    expect(alertText()).toMatch(/^Deleted/);
    await press('OK');
  });
  expect(network.sent('PUT pregnancies/end-pregnancy/2')).toMatchObject([
    { childbirth: null, miscarriage: 0 },
  ]);
  // Leaves time for a notice about Insulin, which `tellOfPregnancy` could otherwise still raise.
  await pass(5000);
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
});

test('nobody is asked for the same patient', async () => {
  expect(await choose(1)).toBe(true);
});
