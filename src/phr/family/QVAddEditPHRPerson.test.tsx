import { screen } from '@testing-library/react-native';

import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { engagement } from '#/platform/vendors/engagement';
import { openScreens, signIn, speak } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { alertText, fill, press, showScreen } from '#/testing/screen';
import { QVAddEditPHRPerson } from './QVAddEditPHRPerson';

const NAME = 'corona_personal_info_name';
const father = {
  phr_id: 3,
  name: 'Salem',
  gender: 'male',
  phr_relation_type_id: 1,
  date_of_birth: '1950-01-01',
};
const daughter = { ...father, phr_id: 4, name: 'Rim', gender: 'female', phr_relation_type_id: 7 };

const reopen = async (phr: PhrPerson) => {
  screen.unmount();
  await showScreen(QVAddEditPHRPerson, { phr });
};
const nameShown = () => screen.getByTestId(NAME).props.value;

test('a half-changed person is there again, over what was changed elsewhere', async () => {
  await signIn();
  network.answer('GET phrs/3', father);
  network.answer('GET phrs/4', daughter, { ...daughter, date_of_birth: '1990-05-02' });
  network.answer('PUT phrs/4', {});
  network.answer('GET members/current-info', {
    member_id: 7,
    phrRelationTypes: [{ phr_relation_type_id: 7, name: 'Daughter' }],
  });
  network.answer('GET phrs', []);
  await showScreen(QVAddEditPHRPerson, { phr: daughter });
  await fill(NAME, 'Rima');
  await press('gender_male');

  await reopen(father);
  expect(nameShown()).toBe('Salem');
  await reopen(daughter);
  expect(nameShown()).toBe('Rima');
  await press(t('profile_save_btn'));
  await press(t('noSamePerson'));
  expect(network.sent('PUT phrs/4')).toEqual([
    { name: 'Rima', first_name: 'Rima', last_name: '', gender: 'male' },
  ]);
  await reopen(daughter);
  expect(nameShown()).toBe('Rim');
});

test('a pregnancy ends on the day of birth, not on the day on which it is told', async () => {
  await signIn();
  network.answer('GET phrs', []);
  network.answer('POST phrs', { phr_id: 5, name: 'Lina' });
  const pregnancyCallBack = jest.fn();
  const phr = { name: 'Lina', date_of_birth: '2026-06-12', gender: 'female' };
  await showScreen(QVAddEditPHRPerson, { phr, pregnancyCallBack });
  await press(t('profile_save_btn'));
  expect(pregnancyCallBack).not.toHaveBeenCalled();
  await press(t('delivery_method_caesarean'));
  await press(t('profile_save_btn'));
  expect(pregnancyCallBack.mock.calls).toEqual([['Birth', 'caesarean', '2026-06-12']]);
});

test.each([
  ['noSamePerson', 1, undefined],
  ['yesAnotherPerson', 0, { phr: { name: 'Kamal Ali' } }],
] as const)('who writes another person over the father answers first: %s', async (answer, saved, added) => {
  await signIn();
  network.answer('GET phrs/3', { ...father, name: 'Salem Haddad' });
  network.answer('PUT phrs/3', {});
  network.answer('GET members/current-info', {
    member_id: 7,
    phrRelationTypes: [{ phr_relation_type_id: 1, name: 'Father' }],
  });
  await showScreen(QVAddEditPHRPerson, { phr: father });
  await fill(NAME, 'Kamal Ali');
  await press(t('profile_save_btn'));
  expect(network.sent('PUT phrs/3')).toEqual([]);
  await press(t(answer));
  expect(network.sent('PUT phrs/3')).toHaveLength(saved);
  expect(openScreens().at(-1)?.params).toEqual(added);
});

test('the member’s number in their own record is the account’s, and changes as in the profile', async () => {
  const own = { ...father, phr_id: 70, phr_relation_type_id: 5, phone: '962790000002' };
  await signIn({ phone: '962790000001', myPhr: own });
  const asked = [];
  for (const phr of [own, { ...father, phone: '962790000003' }]) {
    network.answer(`GET phrs/${phr.phr_id}`, phr);
    await showScreen(QVAddEditPHRPerson, { phr });
    await press('person_phone');
    const { name, params } = openScreens().at(-1) ?? {};
    asked.push([name, Object(params).phrInfo?.phr_id]);
  }
  expect(asked).toEqual([
    ['QVChangeMobile', undefined],
    ['QVChangeMobile', 3],
  ]);
});

test('a twin who gets a name, and a corrected way of birth, is still the one who was there', async () => {
  await signIn({ phrRelationTypes: [{ phr_relation_type_id: 6, name: 'Child' }] });
  const twin = { phr_id: 4, name: 'المولود الثاني', gender: 'male', phr_relation_type_id: 6 };
  const phr = { ...twin, date_of_birth: isoDay(today()), delivery_method: 'normal' };
  network.answer('GET phrs/4', phr);
  network.answer('PUT phrs/4', {});
  await showScreen(QVAddEditPHRPerson, { phr });
  await fill(NAME, 'سالم حداد');
  await press(t('delivery_method_caesarean'));
  await press(t('profile_save_btn'));
  expect(network.sent('PUT phrs/4')).toMatchObject([{ name: 'سالم حداد', delivery_method: 'caesarean' }]);
});

test.each([
  ['a wife', 3],
  ['a mother', 5],
])('%s whose name is corrected in the pregnancy edition is no child', async (_, phr_relation_type_id) => {
  speak('ar', 'pregnancy');
  const updateProfile = jest.spyOn(engagement, 'updateProfile');
  const phr = { ...father, phr_id: 5, name: 'سلمى علي', gender: 'female', phr_relation_type_id };
  await signIn({ phrs: [{ phr_id: 1 }, phr], phrRelationTypes: [{ phr_relation_type_id: 3, name: 'زوجة' }] });
  network.answer('GET phrs/5', phr);
  network.answer('PUT phrs/5', {});
  await showScreen(QVAddEditPHRPerson, { phr });
  expect(screen.UNSAFE_getByProps({ type: 'date' }).props.minDate).toBeUndefined();
  network.answer('PUT members/7', {});
  network.answer('GET members/current-info', offline);
  await fill(NAME, 'سلمى حداد');
  await press(t('profile_save_btn'));
  expect(network.sent('PUT phrs/5')).toEqual([{ name: 'سلمى حداد', first_name: 'سلمى', last_name: 'حداد' }]);
  const counted = expect.objectContaining({ TotalNumberOfChildren: expect.anything() });
  expect(updateProfile).not.toHaveBeenCalledWith(counted);

  // The form for somebody new would record them as a child.
  await reopen(phr);
  await fill(NAME, 'ليلى كمال');
  await press(t('profile_save_btn'));
  await press(t('yesAnotherPerson'));
  expect(alertText()).toBe(t('needsOwnAccount', 'ليلى كمال'));
});

test.each([
  ['a wife', 3, '1995-05-02', 'female'],
  ['an adopted child', 6, '2022-05-02', 'male'],
])(
  '%s is added in the pregnancy edition without a way of birth',
  async (_, phr_relation_type_id, date_of_birth, gender) => {
    speak('ar', 'pregnancy');
    await signIn({ gender: 'male', phrs: [] });
    network.answer('GET phrs', []);
    network.answer('POST phrs', { phr_id: 5 });
    const phr = { name: 'سلام علي', date_of_birth, phr_relation_type_id };
    await showScreen(QVAddEditPHRPerson, { phr: { ...phr, gender } });
    await press(t('profile_save_btn'));
    expect(network.sent('POST phrs')).toMatchObject([{ ...phr, gender }]);
  },
);

test.each([
  ['yes', 1],
  ['no', 0],
] as const)('an uncle whose year of birth was left at this one is asked about: %s', async (answer, saved) => {
  await signIn({ phrRelationTypes: [{ phr_relation_type_id: 7, name: 'Other' }] });
  network.answer('GET phrs', []);
  network.answer('POST phrs', { phr_id: 5, name: 'Mansour' });
  const uncle = { ...father, phr_id: undefined, name: 'Mansour', phr_relation_type_id: 7 };
  const date_of_birth = isoDay(today().subtract(40, 'day'));
  await showScreen(QVAddEditPHRPerson, { phr: { ...uncle, date_of_birth } });
  await press(t('profile_save_btn'));
  expect([alertText(), network.sent('POST phrs')]).toEqual([expect.stringContaining('a month'), []]);
  await press(t(answer));
  expect(network.sent('POST phrs')).toHaveLength(saved);
});
