import { act, renderHook, screen } from '@testing-library/react-native';

import { getPhrData, getPhrList, getVaccine } from '#/core/endpoints';
import { events } from '#/core/events';
import { noteChange } from '#/core/service/ledger';
import { updateUserField } from '#/core/store/loggedUser';
import { pass, signIn, store } from '#/testing/app';
import { after, network, offline, silence, status } from '#/testing/network';
import { Hosts, press, show } from '#/testing/screen';
import { ReplyView } from '../status/ReplyView';
import { Text } from '../text/Text';
import { useReply } from './useReply';

const ali = { phr_id: 1, name: 'Ali' };
const huda = { phr_id: 2, name: 'Huda' };

function readPerson(listeners = {}) {
  const read = (id: number) => useReply(() => getPhrData({ id }), id, listeners);
  return renderHook(read, { initialProps: 1, wrapper: Hosts });
}

test('an answer for the key before neither shows nor is heard of', async () => {
  const onData = jest.fn();
  network.answer('GET phrs/1', after(900, ali));
  network.answer('GET phrs/2', huda);
  const { result, rerender } = readPerson({ onData });
  await pass();
  rerender(2);
  await pass(1000);
  expect(result.current).toMatchObject({ data: huda, isLoading: false });
  expect(onData.mock.calls).toEqual([[huda]]);
});

test('what was read for another key or member is gone at once', async () => {
  await signIn();
  network.answer('GET phrs/{id}', ali, huda, silence);
  const { result, rerender } = readPerson();
  await pass();
  rerender(2);
  expect(result.current).toMatchObject({ data: undefined, isLoading: true });
  await pass();
  expect(result.current.data).toEqual(huda);

  act(() => void store.dispatch(updateUserField({ userId: 8 })));
  await pass();
  expect(result.current).toMatchObject({ data: undefined, isLoading: true });
  expect(network.sent('GET phrs/2')).toHaveLength(2);
});

test('where the last answer may stand in for the next, neither a failure nor another member keeps it', async () => {
  await signIn();
  network.answer('GET phrs/{id}', ali, after(1000, huda), offline, ali, silence);
  const { result, rerender } = readPerson({ keepsLast: true });
  await pass();
  rerender(2);
  expect(result.current).toMatchObject({ data: ali, isLoading: true });
  await pass(1000);
  expect(result.current).toMatchObject({ data: huda, isLoading: false });
  rerender(3);
  await pass();
  expect(result.current).toMatchObject({ data: undefined, failure: expect.anything() });
  rerender(1);
  await pass();
  act(() => void store.dispatch(updateUserField({ userId: 8 })));
  expect(result.current).toMatchObject({ data: undefined, isLoading: true });
});

test('what was read, with the changes of its screen, stays while it is read again and when that fails', async () => {
  const onFailure = jest.fn();
  const renamed = { ...ali, name: 'Ali Sami' };
  network.answer('GET phrs/1', ali, status(200, 'null'));
  const { result } = readPerson({ onFailure });
  await pass();
  act(() => result.current.update(() => renamed));
  act(() => result.current.reload());
  expect(result.current).toMatchObject({ data: renamed, isLoading: true });
  await pass();
  expect(result.current).toMatchObject({ data: renamed, isLoading: false, failure: { code: 200 } });
  expect(onFailure).toHaveBeenCalledTimes(1);
});

test('a change shows in what is open, unseen, but for a form that began with it', async () => {
  const onData = jest.fn();
  network.answer('GET phrs/1', ali, ali, after(500, { ...ali, weight: 80 }));
  const { result } = readPerson({ onData });
  const form = readPerson({ fillsForm: true });
  await pass();
  noteChange(['reminders']);
  await pass(1);
  expect(result.current.isOld).toBe(false);
  noteChange(['member']);
  await pass(1);
  expect(result.current).toMatchObject({ data: ali, isLoading: false, isOld: true });
  await pass(500);
  expect(result.current).toMatchObject({ data: { weight: 80 }, isLoading: false, isOld: false });
  expect(form.result.current.data).toEqual(ali);
  expect(onData.mock.calls).toEqual([[ali]]);
});

test('the list that led to somebody who is there no longer is read again', async () => {
  await signIn();
  network.answer('GET phrs', [ali, huda], [ali]);
  network.answer('GET phrs/2', status(404));
  const list = renderHook(() => useReply(getPhrList), { wrapper: Hosts });
  await pass();
  renderHook(() => useReply(() => getPhrData({ id: 2 })), { wrapper: Hosts });
  await pass(5000);
  expect(list.result.current.data).toEqual([ali]);
  expect(network.sent('GET phrs')).toHaveLength(2);
});

test('what could not be read is tried again when the member comes back, whatever it is about', async () => {
  network.answer('GET vaccine', status(500), [{ id: 1 }]);
  const { result } = renderHook(() => useReply(() => getVaccine({})), { wrapper: Hosts });
  await pass();
  expect(result.current.failure).toBeDefined();
  for (let returns = 0; returns < 2; returns++) {
    act(() => events.emit('cameBack'));
    await pass();
  }
  expect(result.current.data).toEqual([{ id: 1 }]);
  expect(network.sent('GET vaccine')).toHaveLength(2);
});

function Family() {
  return (
    <ReplyView reply={useReply(() => getPhrList())} empty={<Text>Nobody</Text>}>
      {(persons) => <Text>{persons.map(({ name }) => name).join()}</Text>}
    </ReplyView>
  );
}

test.each([
  ['rows', [ali, huda], 'Ali,Huda'],
  ['rows and empty ones', [null, ali, {}, huda], 'Ali,Huda'],
  ['no rows', [], 'Nobody'],
  ['only empty rows', [null], 'Nobody'],
  ['a record in place of the list', { message: 'Fine' }, 'Retry'],
  ['an empty body', status(200), 'Retry'],
  ['a refusal that is a list', status(422, [{ message: 'No' }]), 'Retry'],
  ['no connection', offline, 'Retry'],
  ['that it is gone', status(404), 'This is no longer available'],
])('a list that is answered with %s', async (_, answer, shown) => {
  network.answer('GET phrs', answer);
  await show(<Family />);
  expect(screen.getByText(shown)).toBeTruthy();
});

test('another try waits, and then shows the rows', async () => {
  network.answer('GET phrs', status(500), after(500, [ali]));
  await show(<Family />);
  await press('Retry');
  expect(screen.getByRole('progressbar')).toBeTruthy();
  await pass(500);
  expect(screen.getByText('Ali')).toBeTruthy();
});
