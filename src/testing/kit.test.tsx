import { screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getMemberInfo, getPhrData, getPhrList } from '#/core/endpoints';
import { QVButton } from '#/ui/buttons/QVButton';
import { pass, signIn } from './app';
import { after, closeNetwork, network, offline, silence, status } from './network';
import { press, show } from './screen';

test('a request without an answer fails its test', async () => {
  network.answer('GET phrs', []);
  await getPhrData({ id: 3 });
  expect(closeNetwork).toThrow('GET phrs/3');
});

test('answers come in turn, each in its own time', async () => {
  network.answer('GET phrs', status(500), offline, after(1000, [{ phr_id: 3 }]), silence);
  const replies: unknown[] = [];
  for (const page of [1, 2, 3, 4]) getPhrList({ page }).then((reply) => replies.push(reply));
  await pass(999);
  expect(replies).toHaveLength(2);
  await pass(30_000);
  expect(replies.slice(2)).toMatchObject([{ code: 200, data: [{ phr_id: 3 }] }, { code: 408 }]);
  expect(network.sent('GET phrs')).toEqual([{ page: '1' }, { page: '2' }, { page: '3' }, { page: '4' }]);
});

test.each([
  ['a member', signIn, 200],
  ['the guest after them', async () => {}, 704],
])('%s asks who they are', async (_, begin, code) => {
  network.answer('GET members/current-info', { member_id: 7 });
  await begin();
  expect(await getMemberInfo({})).toMatchObject({ code });
});

const count = jest.fn(() => 1);
function Counted() {
  return <Text>{count()}</Text>;
}

test('views are drawn as the React compiler leaves them', async () => {
  await show(<Counted />);
  screen.rerender(<Counted />);
  expect(count).toHaveBeenCalledTimes(1);
});

test.each([true, false])('a press on the label of a button that is off: %s', async (disabled) => {
  const onPress = jest.fn();
  await show(<QVButton label="Send" disabled={disabled} onPress={onPress} />);
  await press('Send');
  expect(onPress).toHaveBeenCalledTimes(disabled ? 0 : 1);
});
