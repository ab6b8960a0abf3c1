import { openScreens, pass, signIn } from '#/testing/app';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { leavesAnswers, noteAnswers } from './answersGiven';

const [amal, zaid] = [
  { phr_id: 1, name: 'Amal' },
  { phr_id: 2, name: 'Zaid' },
];

async function choose(occasion: number, nextId: number, answer?: () => Promise<void>) {
  const goesOn = jest.fn();
  leavesAnswers(occasion, nextId).then(goesOn);
  await pass();
  await answer?.();
  await pass();
  return goesOn.mock.lastCall?.[0];
}

beforeEach(async () => {
  await signIn();
  await show();
  noteAnswers(9, zaid, { weight: '40' });
  noteAnswers(9, amal, { weight: '12', lists: { allergy: 'none' } });
  noteAnswers(9, amal, { lists: { drug: [{ title: 'Folina' }] } });
});

test('who takes another patient is asked whose the answers were, until they have said so', async () => {
  const asked = jest.fn();
  const putAway = async () => {
    asked(alertText());
    await pressBack();
  };
  expect(await choose(9, 2, putAway)).toBe(false);
  expect(asked).toHaveBeenCalledWith(expect.stringMatching(/about Amal\?.*12 kg\nFolina\n.*allerg/is));
  expect(await choose(9, 2, () => press('Yes'))).toBe(true);
  expect(await choose(9, 2)).toBe(true);
});

test('answers that were about somebody else are corrected in the record in which they stand', async () => {
  expect(await choose(9, 2, () => press('No, correct it'))).toBe(false);
  expect(openScreens()).toMatchObject([{ name: 'QVPHRHome', params: { phrId: 1 } }]);
});

test.each([
  ['the same patient', 9, 1],
  ['another question', 10, 2],
])('nobody is asked for %s', async (_, occasion, nextId) => {
  expect(await choose(occasion, nextId)).toBe(true);
});
