import { updateUserInfo } from '#/core/store/actions';
import { signIn, speak, store } from '#/testing/app';
import { personName, shortName, takerName } from './shortName';

test.each([
  ['محمد أمين حداد', 'محمد أمين'],
  ['محمد ياسين حداد', 'محمد ياسين'],
  ['ليان حداد', 'ليان'],
  ['عبد الله سالم حداد', 'عبد الله سالم'],
  ['عبد الله عمر حداد', 'عبد الله عمر'],
  ['عبد الرحمن حداد', 'عبد الرحمن'],
  ['نور', 'نور'],
  ['نورا حداد', 'نورا'],
  [undefined, undefined],
])('%s is called %s in this family', async (name, short) => {
  const names = ['محمد أمين حداد', 'محمد ياسين حداد', 'ليان حداد', 'عبد الله سالم حداد', 'عبد الله عمر حداد'];
  await signIn({ phrs: [...names, 'عبد الرحمن حداد', 'نورا حداد', 'نور'].map((one) => ({ name: one })) });
  expect(shortName({ name })).toBe(short);
});

test('the pregnancy edition, which does not list a husband, still says that a medicine is his', async () => {
  speak('ar', 'pregnancy');
  await signIn();
  const mother = { phr_id: 1, phr_relation_type_id: 5, name: 'Huda Salem' };
  const husband = { phr_id: 2, phr_relation_type_id: 4, name: 'Omar Haddad' };
  store.dispatch(updateUserInfo({ phrs: [mother, husband] }));
  expect(store.getState().loggedUser?.phrs).toEqual([mother]);
  expect([mother, husband].map(({ phr_id }) => takerName(phr_id))).toEqual(['Huda', 'Omar']);
});

test('who signed up by phone, and has told no name, is called the owner of the account', async () => {
  speak('ar');
  const owner = { phr_id: 1, phr_relation_type_id: 5, gender: 'female', name: '' };
  const baby = { phr_id: 2, phr_relation_type_id: 6, gender: 'female', name: 'المولودة' };
  await signIn({ phrs: [owner, baby] });
  expect([owner, baby, { name: '' }].map(personName)).toEqual(['صاحبة الحساب', 'المولودة', undefined]);
  expect([owner, baby].map(({ phr_id }) => takerName(phr_id))).toEqual(['صاحبة الحساب', 'المولودة']);
});

test('a name is the same with and without its hamza', async () => {
  jest.setSystemTime(new Date(2026, 2, 5));
  const people = [
    ['احمد سالم', '1952-01-02'],
    ['أحمد سالم', '2018-01-02'],
    ['فاطمه حداد', '1990-01-02'],
    ['فاطمة سالم', '1960-01-02'],
  ];
  const phrs = people.map(([name, date_of_birth], phr_id) => ({ phr_id, name, date_of_birth }));
  speak('ar');
  await signIn({ phrs });
  expect(phrs.map(shortName)).toEqual(['احمد (74 سنة)', 'أحمد (8 سنوات)', 'فاطمه حداد', 'فاطمة سالم']);
});

test('a grandson who bears the name of his grandfather is told from him by his age', async () => {
  jest.setSystemTime(new Date(2026, 2, 5));
  const namesakes = ['2018-01-02', '1952-01-02'].map((date_of_birth, place) => ({
    ...{ phr_id: place + 2, phr_relation_type_id: 6, name: 'Yousef Haddad', date_of_birth },
  }));
  const family = [{ phr_id: 1, phr_relation_type_id: 5, name: 'Rana Haddad' }, ...namesakes];
  await signIn({ phrs: family });
  expect([1, 2, 3].map(takerName)).toEqual(['Rana', 'Yousef (8 years)', 'Yousef (74 years)']);
  // Above their records, too, and before one of these is deleted.
  expect(family.map(personName)).toEqual([
    'Rana Haddad',
    'Yousef Haddad (8 years)',
    'Yousef Haddad (74 years)',
  ]);
});

test('a child who was added twice is told from itself by the birthday, before one of the two is deleted', async () => {
  jest.setSystemTime(new Date(2026, 2, 5));
  const twice = ['2023-04-05', '2023-05-04'].map((date_of_birth, place) => ({
    ...{ phr_id: place + 2, phr_relation_type_id: 6, name: 'Layan Haddad', date_of_birth },
  }));
  await signIn({ phrs: twice });
  expect(twice.map((one) => personName(one)?.replaceAll('\u00A0', ' '))).toEqual([
    'Layan Haddad (5 April 2023)',
    'Layan Haddad (4 May 2023)',
  ]);
});
