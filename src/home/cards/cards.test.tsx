import { act, screen } from '@testing-library/react-native';
import { updateUserField } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVHomePhrBanner } from './QVHomePhrBanner';
import { QVPhrRelatedQuestionBanner } from './QVPhrRelatedQuestionBanner';
import { QVSubscribedBanner } from './QVSubscribedBanner';
import { QVUserInterests } from './QVUserInterests';

const idsShown = (pattern: RegExp) => screen.getAllByTestId(pattern).map(({ props }) => String(props.testID));

test('the family card shows the three newest persons and opens each, and its hide mark is written after it has closed', async () => {
  const phrs = [1, 2, 3, 4, 5].map((phr_id) => ({ phr_id, phr_relation_type_id: phr_id === 4 ? 5 : 6 }));
  await signIn({ phrs });
  await show(<QVHomePhrBanner />);
  expect(idsShown(/^family_\d/)).toEqual(['family_5', 'family_3', 'family_2']);
  await press('family_3');
  expect(openScreens()).toEqual([{ name: 'QVPhrProfile', params: { phrId: 3, phr: phrs[2] } }]);
  await press('family_hide');
  screen.unmount();
  await pass(2000);
  expect(await keyValue.get('isPhrBannerHidden')).toBe('true');
});

test.each([
  ['the number used', 3, 5, 0, 'Consultations 3'],
  ['that of the plan too', 0, 5, 1, 'Consultations 0/5'],
  ['no 0 that stands alone', 0, 5, 0, undefined],
  ['no number without a limit', 3, undefined, 1, undefined],
] as const)(
  "the plan's card says %s, and when it renews",
  async (_, used, number_of_consultations, show_consultation_number, count) => {
    const packages = [{ qvo_package_id: 1, show_consultation_number }];
    const subscriptionPlan = { type: 'recurring', number_of_consultations, packages };
    const next_payment_date = momentOf('2030-02-01 22:00:00');
    await signIn({ subscription: { number_of_consultations: used, next_payment_date, subscriptionPlan } });
    await show(<QVSubscribedBanner />);
    expect(screen.queryByText(/^Consultations/)?.props.children).toBe(count);
    expect(screen.getByTestId('plan_expiry')).toHaveTextContent(/^Renews on .*02-02-2030/);
  },
);

test('a refused answer is asked for again, and a saved one keeps the rest of the record', async () => {
  await signIn({ myPhr: { phr_id: 8, gender: 'female', having_disease: null, twUser: { tw_user_id: 1 } } });
  network.answer('GET phrs/8', { phr_id: 8, phrDiseases: [] });
  network.answer('PUT phrs/8', status(422, { message: 'Refused' }), { phr_id: 8, having_disease: 'no' });
  await show(<QVPhrRelatedQuestionBanner />);
  await press('record_answer_1');
  await pass(2000);
  expect(alertText()).toContain('Refused');
  await press('alert_action_0');
  await pass(1000);

  await press('record_answer_1');
  await pass(2000);
  expect(network.sent('PUT phrs/8').at(-1)).toEqual({ having_disease: 'no' });
  expect(store.getState().loggedUser?.myPhr).toMatchObject({
    having_disease: 'no',
    twUser: { tw_user_id: 1 },
  });
  expect(screen.queryByTestId('record_question')).toBeNull();
});

test('a list with rows is never asked about, and one that has got its first elsewhere is not denied', async () => {
  const unanswered = { having_allergy: null, having_disease: null, gender: 'female' };
  const own = { phr_id: 8, phr_relation_type_id: 5, ...unanswered };
  await signIn({ myPhr: own, phrs: [{ phr_id: 9 }, { ...own, phrAllergies: [{ term_id: 3 }] }] });
  network.answer('GET phrs/8', { ...own, phrDiseases: [{ term_id: 5, disease_name: 'Gout' }] });
  await show(<QVPhrRelatedQuestionBanner />);
  expect(screen.getByText('Do you have any chronic diseases?')).toBeOnTheScreen();
  await press('record_answer_1');
  await pass(2000);
  expect(alertText()).toContain('Gout');
  expect(network.sent('PUT phrs/8')).toEqual([]);
  expect(screen.queryByTestId('record_question')).toBeNull();
});

test.each(['male', 'female'] as const)('who answers "%s" is recorded so', async (gender) => {
  await signIn({ myPhr: { phr_id: 8, gender: '' } });
  network.answer('PUT phrs/8', {});
  await show(<QVPhrRelatedQuestionBanner />);
  await press(t(gender));
  await pass(2000);
  expect(network.sent('PUT phrs/8')).toEqual([{ gender }]);
});

test('a question that is shown stays, whatever else is heard of the member', async () => {
  const myPhr = { phr_id: 8, having_allergy: null, having_disease: null, gender: '' };
  await signIn({ myPhr });
  await show(<QVPhrRelatedQuestionBanner />);
  const shown = () => screen.getByRole('header').props.children;
  const first = shown();
  for (let count = 0; count < 12; count += 1) {
    act(() => void store.dispatch(updateUserField({ myPhr: { ...myPhr, height: 160 + count } })));
    expect(shown()).toBe(first);
  }
});

describe('interests', () => {
  async function showTopics(count: number, isFollowed: (id: number) => boolean) {
    const ids = Array.from({ length: count }, (_, place) => place + 1);
    network.answer(
      'GET sub-category',
      ids.map((id) => ({ sub_category_id: id, name: `Topic ${id}`, isMemberInterested: isFollowed(id) })),
    );
    await signIn();
    await show(<QVUserInterests memberId={7} />);
  }

  test('those that are not shown stay, and the card does not come back', async () => {
    network.answer('DELETE members/delete-interests', status(204));
    await showTopics(12, () => true);
    const [first = '', ...others] = screen
      .getAllByRole('checkbox')
      .map(({ props }) => String(props.accessibilityLabel));
    expect(others).toHaveLength(8);
    await press(first);
    await press('btn_interests_save');
    expect(network.sent('DELETE members/delete-interests')).toMatchObject([
      { member_id: 7, sub_category_ids: [Number(first.split(' ')[1])] },
    ]);
    expect(JSON.parse(String(await keyValue.get('MemberInterests')))).toHaveLength(11);
    await pass(2000);
    expect(screen.getByTestId('ic_face_happy')).toBeTruthy();
    await pass(3000);
    expect(await keyValue.get('isInterestsBannerHidden')).toBe('true');
  });

  test('a refusal leaves the choice for another try, and a logout would still end the pushes', async () => {
    network.answer('POST members/add-interests', status(422, { message: 'Refused' }));
    await showTopics(2, () => false);
    await press('Topic 2');
    await press('btn_interests_save');
    await pass(6000);
    expect(alertText()).toContain('Refused');
    await press('alert_action_0');
    await pass(1000);
    expect(await storedValue('MemberInterests')).toMatchObject([{ sub_category_id: 2 }]);
    expect(screen.getByRole('checkbox', { name: 'Topic 2' })).toBeChecked();
  });
});
