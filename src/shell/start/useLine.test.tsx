import { act, screen } from '@testing-library/react-native';

import { getPhrData, getPhrList } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { onNetworkState } from '#/platform/network/networkState';
import { pass, signIn } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { show } from '#/testing/screen';
import { useReply } from '#/ui/hooks/useReply';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { Text } from '#/ui/text/Text';
import { useLine } from './useLine';

jest.mock('#/platform/network/networkState', () => ({ onNetworkState: jest.fn(() => () => {}) }));

const onFailure = jest.fn();

function Family() {
  useLine();
  const mother = useReply(() => getPhrData({ id: 1 }), '', { onFailure });
  useReply(() => getPhrData({ id: 2 }));
  return (
    <>
      <Text>{mother.data?.name ?? ''}</Text>
      <QVPaginatedList<PhrPerson>
        idField="phr_id"
        fetchData={() => getPhrList({})}
        renderItem={({ item }) => <Text>{item.name ?? ''}</Text>}
      />
    </>
  );
}

test('once a lost line is back, what shows is read again, quietly', async () => {
  await signIn();
  network.answer('GET phrs/1', offline, offline, { phr_id: 1, name: 'Huda' });
  network.answer('GET phrs/2', status(403));
  network.answer('GET phrs', offline, [{ phr_id: 3, name: 'Ali' }]);
  await show(<Family />);
  const tell = async (isConnected: boolean) => {
    act(() => jest.mocked(onNetworkState).mock.lastCall?.[0](isConnected));
    await pass();
  };
  await tell(true);
  expect(screen.queryByText('Huda')).toBeNull();

  await tell(false);
  await tell(true);
  await tell(false);
  await tell(true);
  expect(screen.getByText('Huda')).toBeOnTheScreen();
  expect(screen.getByText('Ali')).toBeOnTheScreen();
  expect(['GET phrs/1', 'GET phrs/2', 'GET phrs'].map((one) => network.sent(one).length)).toEqual([3, 3, 3]);
  expect(onFailure).toHaveBeenCalledTimes(1);
});
