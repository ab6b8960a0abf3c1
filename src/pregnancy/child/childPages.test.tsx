/*
 * Opens the child's page, the picker, the tools and the feeding guide against a faked network and
 * store, and checks what they show, ask for and open. Every test begins signed in at noon on 15
 * June 2026 with Jana and Noor; some sign in again to add Sami. A child can reach a screen in two
 * ways: as a route parameter, or as the stored choice that `choose` writes. Stored choices and
 * network answers have to be in place before the screen is shown.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { events } from '#/core/events';
import { addPregnancy, updatePhrs, updateUserField } from '#/core/store/actions';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { network, offline, silence } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { handbookArticleId } from '../lactation/handbook';
import { QVFAQLactationGuide } from '../lactation/QVFAQLactationGuide';
import { QVLactationGuide } from '../lactation/QVLactationGuide';
import { readChosenChild } from '../shared/chosenChild';
import { QVPregnancyTools } from '../tools/QVPregnancyTools';
import { QVChooseChild } from './QVChooseChild';
import { QVPregnancyPersona } from './QVPregnancyPersona';

const child = { phr_relation_type_id: '6', gender: 'female' };
/**
 * `age` is what isUnderSeven reads and `date_of_birth` is what ageInDays reads, so the two must be
 * kept in step by hand. At 8 she is too old for the milestones.
 */
const jana = { ...child, phr_id: 2, name: 'Jana', age: 8, date_of_birth: '2018-01-01' };
/**
 * 45 days old on the day of the tests, which makes her the baby of the family.
 */
const noor = { ...child, phr_id: 3, name: 'Noor', age: 0, date_of_birth: '2026-05-01' };
const sami = { ...noor, phr_id: 4, name: 'Sami', age: 2, date_of_birth: '2024-05-01' };
/**
 * Returns the promise of the write: await it, or the screen may read the storage too early.
 */
const choose = (chosen: object) => keyValue.set('childSelected', JSON.stringify(chosen));

beforeEach(() => {
  jest.setSystemTime(new Date(2026, 5, 15, 12));
  return signIn({ phrs: [jana, noor] });
});

describe("a child's page", () => {
  beforeEach(() => {
    // The server's name differs from the given one, so "Noor Ali" on the page proves that the
    // header shows the fresh record.
    network.answer('GET phrs/3', { ...noor, name: 'Noor Ali' });
    network.answer('GET advices', []);
    network.answer('GET articles', []);
    // Two answers in turn: the first request fails, and the retry gets the question.
    network.answer('GET questions/latest', offline, [{ question_id: 1, body: 'Is she warm enough?' }]);
  });

  test('asks for what fits the age of the child that it is given, and tries a failed list again', async () => {
    // Jana is the stored choice, yet the page must be Noor's: a child given as a parameter goes
    // first.
    await choose(jana);
    await showScreen(QVPregnancyPersona, { phr: noor });
    expect(screen.getByText('Noor Ali is now')).toBeTruthy();
    expect(screen.getByText('53.8 CM')).toBeTruthy();
    expect(screen.getByText('No article found')).toBeTruthy();
    // 45 days are 1 month of 30, and the 15 left over round to 2 weeks.
    expect(network.sent('GET advices')).toMatchObject([{ 'filter[tag_name]': 'child1m2w' }]);

    await press('btn_connectionFailedRetry');
    expect(screen.getByText('Is she warm enough?')).toBeTruthy();

    // They are drawn by lot, and stay.
    act(() => events.emit('cameBack'));
    await pass(1000);
    // The two are the failed request and its retry; coming back to the app has added none.
    expect(network.sent('GET questions/latest')).toHaveLength(2);
  });

  test('follows a corrected birth date, and grows with the child while the app is away', async () => {
    // The spy must be in place before the screen is shown, or it would miss the listeners that are
    // called further down.
    const listen = jest.spyOn(AppState, 'addEventListener');
    await showScreen(QVPregnancyPersona, { phr: noor });
    // The birth date is part of the key of Persona, so a correction mounts it anew and its tag is
    // worked out again.
    const corrected = { ...noor, date_of_birth: '2026-04-10' };
    network.answer('GET phrs/3', corrected);
    act(() => void store.dispatch(updatePhrs([jana, corrected])));
    await pass();
    expect(screen.getByText('56.1 CM')).toBeTruthy();

    // From 10 April to 10 July are 91 days: 3 months of 30, and 1 day that rounds to 0 weeks.
    jest.setSystemTime(new Date(2026, 6, 10, 0, 30));
    for (const [, heard] of listen.mock.calls) act(() => heard('active'));
    await pass();
    expect(screen.getByText('59.9 CM')).toBeTruthy();
    expect(network.sent('GET advices').at(-1)).toMatchObject({ 'filter[tag_name]': 'child3m0w' });
  });

  // The first is valid JSON that holds no child, the second breaks off and cannot be parsed. Both
  // must count as nobody chosen, instead of leaving the page waiting.
  test.each(['null', '{"phr_id'])(
    'leads back to the pregnancy when the stored child is %s',
    async (stored) => {
      await keyValue.set('childSelected', stored);
      await showScreen(QVPregnancyPersona);
      expect(store.getState().general.childPage).toEqual({ payload: false });
      expect(openScreens()).toEqual([]);
    },
  );
});

test('closing the picker forgets the chosen child', async () => {
  // Without a stored child to begin with, the check for undefined would prove nothing.
  await choose(jana);
  await showScreen(QVChooseChild);
  await press('touchable_ic_Pathas');
  expect(await readChosenChild()).toBeUndefined();
  expect(openScreens()).toEqual([]);
});

// 16 weeks are 40 less the 24 full ones. The `$` after "1 week" rules out a plural, and the last
// row allows no details at all behind the name.
test.each([
  [24, 3, /Until birth 16 weeks/],
  [39, 0, /Until birth 1 week$/],
  [40, 0, /Expected to give birth/],
  [42, 0, /^Pregnancy journey$/],
])('after %i weeks and %i days the picker says how long it is until the birth', async (weeks, days, text) => {
  startWith({ pregnancy: { approximate_age_of_pregnancy: { weeks, months: 9, days } } });
  await showScreen(QVChooseChild);
  expect(screen.getByRole('button', { name: /^Pregnancy journey/ })).toHaveTextContent(text);
});

describe('the tools', () => {
  // The third column is the followed child, the fourth the one that the tool must open for. With
  // nobody followed, the notebook takes Jana, first in the record, and the milestones take Noor.
  // In the last row Jana is followed but is 8, so the milestones pass to Noor.
  test.each([
    ['Vaccination notebook', 'QVVaccinationBook', undefined, jana],
    ['Vaccination notebook', 'QVVaccinationBook', sami, sami],
    ["Your child's developmental milestones", 'QVDevelopmentalMilestones', undefined, noor],
    ["Your child's developmental milestones", 'QVDevelopmentalMilestones', sami, sami],
    ["Your child's developmental milestones", 'QVDevelopmentalMilestones', jana, noor],
  ])(
    '"%s" opens %s for the child whose page it is, or that it suits: %#',
    async (tile, name, followed, phr) => {
      await signIn({ phrs: [jana, noor, sami] });
      if (followed) await choose(followed);
      await showScreen(QVPregnancyTools);
      await press('MyChildTools');
      await press(tile);
      expect(openScreens().at(-1)).toEqual({ name, params: { phr } });
    },
  );

  test("follow the member's children, name and pregnancy", async () => {
    await showScreen(QVPregnancyTools);
    await press('MyChildTools');
    // The screen stays open through all these changes, so each check shows that it follows the
    // store without being opened again.
    act(() => void store.dispatch(updatePhrs([])));
    expect(screen.getByText('Do you have kids?')).toBeTruthy();

    act(() => void store.dispatch(updateUserField({ first_name: 'Rana', phrs: [jana] })));
    await press("Your child's developmental milestones");
    expect(alertText()).toBe('No children under 7 years old');
    expect(screen.getByText('Rana', { includeHiddenElements: true })).toBeTruthy();

    act(() => void store.dispatch(addPregnancy({ id: 1 })));
    await pass();
    expect(screen.getByText('Birth supplies', { includeHiddenElements: true })).toBeTruthy();
  });
});

describe('the feeding guide', () => {
  test('has an article for each age up to 740 days', () => {
    // Pairs on both sides of each limit, such as 30 and 31. A birth still ahead counts with the
    // youngest; 741 days and an unknown age give 0.
    const ages = [-2, 30, 31, 90, 91, 150, 151, 360, 361, 740, 741, Number.NaN];
    expect(ages.map(handbookArticleId)).toEqual([
      6850, 6850, 6847, 6847, 6854, 6854, 6865, 6865, 6862, 6862, 0, 0,
    ]);
  });

  // Sami is 775 days old and Jana is 8 years, both past the 740 days that have an article; Noor,
  // at 45 days, is within them.
  test.each([
    ['the child whose page she follows', sami, noor, sami, false],
    ['else the child that it is opened for, without the handbook', undefined, jana, jana, false],
    ['else the baby', undefined, undefined, noor, true],
  ])('is about %s', async (_, followed, phr, shown, hasHandbook) => {
    network.answer('GET banners', silence);
    await signIn({ phrs: [jana, noor, sami] });
    if (followed) await choose(followed);
    await showScreen(QVLactationGuide, { phr });
    expect(screen.queryByText('General Lactation Handbook') !== null).toBe(hasHandbook);
    await press('Lactation Alarm');
    expect(openScreens().at(-1)).toEqual({ name: 'QVLactationAlarms', params: { phr: shown } });
  });

  test('opens one answer at a time', async () => {
    network.answer('GET lactation-faqs', [
      { qvo_lactation_faq_id: 1, question_body: 'How \r\noften?', answer_body: 'Answer one' },
      { qvo_lactation_faq_id: 2, question_body: 'Water?', answer_body: 'Answer two' },
    ]);
    await showScreen(QVFAQLactationGuide);
    // The line break inside the question must have become a single space for this text to be
    // found.
    await press('How often?');
    await press('Water?');
    expect(screen.getByText(/^Answer/)).toHaveTextContent('Answer two');
    await press('Water?');
    expect(screen.queryByText(/^Answer/)).toBeNull();
    // Three presses, three events: the one that closes an answer is counted as well.
    expect(tracked('Lactation FAQ question expanded')).toHaveLength(3);
  });
});
