import { act } from '@testing-library/react-native';

import { updateUserInfo } from '#/core/store/actions';
import { startWith, store } from '#/testing/app';
import { cardPlan, subscribedTo } from '#/testing/plans';
import { show } from '#/testing/screen';
import { CheckMediumComponent } from './CheckMediumComponent';

test('a larger plan brings its calls at once', async () => {
  const plan = (id: number, ...names: string[]) =>
    subscribedTo(cardPlan(id, { conferenceTypes: names.map((name) => ({ name })) }), 1);
  startWith({
    loggedUser: plan(1, 'Chat'),
    consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } },
  });
  const offered = () => store.getState().general.tabBarMedium?.map(({ type }) => type);
  await show(<CheckMediumComponent />);
  expect(offered()).toEqual(['Chat']);
  act(() => void store.dispatch(updateUserInfo(plan(2, 'GSM', 'Chat'))));
  expect(offered()).toEqual(['GSM', 'Chat']);
});
