import { events } from '#/core/events';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { openScreens, signIn, startWith, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVMyInterests } from './QVMyInterests';

const REMOVE = 'DELETE members/delete-interests';
const ADD = 'POST members/add-interests';
const save = () => press('Save information');

beforeEach(async () => {
  await signIn();
  network.answer('GET sub-category', [
    { sub_category_id: 1, name: 'Heart', isMemberInterested: true },
    { sub_category_id: 2, name: 'Food' },
  ]);
  await showScreen(QVMyInterests, { userId: 7, source: 'more menu' });
});

test('a save without a change only closes', async () => {
  await press('interestItem_1');
  await press('interestItem_1');
  await save();
  expect(openScreens()).toEqual([]);
  expect(await keyValue.get('MemberInterests')).toBeNull();
});

test('after a save of which half was refused, the next one sends only that half', async () => {
  const subscribe = jest.spyOn(push, 'subscribe');
  const unsubscribe = jest.spyOn(push, 'unsubscribe');
  const changed = jest.fn();
  const stop = events.on('changeInterests', changed);
  network.answer(REMOVE, status(204));
  network.answer(ADD, status(422, [{ message: 'Not now' }]), { success: true });
  await press('Clear fields');
  await press('interestItem_1');
  await save();
  expect(alertText()).toBe('Not now');
  expect(changed).not.toHaveBeenCalled();

  await press('OK');
  await save();
  stop();
  expect(network.operations().filter((one) => one.includes('interests'))).toEqual([REMOVE, ADD, ADD]);
  expect(network.sent(REMOVE)).toEqual([{ member_id: 7, sub_category_ids: [1] }]);
  expect(subscribe).toHaveBeenCalledWith('category_2');
  expect(unsubscribe).toHaveBeenCalledWith('category_1');
  expect(changed).toHaveBeenCalledWith([{ sub_category_id: 2, name: 'Food', isMemberInterested: true }]);
  expect(tracked('User interest added')).toMatchObject([{ source: 'more menu' }]);
  expect(openScreens()).toEqual([]);
});

test('a removal counts only with 204', async () => {
  network.answer(REMOVE, { message: 'Nothing was removed' });
  await press('removeTag_0');
  await save();
  expect(alertText()).toBeTruthy();
  expect(openScreens()).toHaveLength(1);
});

test('a guest narrows the questions down, and nothing is sent', async () => {
  startWith({ loggedUser: null });
  const changed = jest.fn();
  const stop = events.on('changeInterests', changed);
  await press('interestItem_1');
  await save();
  stop();
  expect(changed.mock.calls[0]?.[0]).toMatchObject([{ sub_category_id: 1 }, { sub_category_id: 2 }]);
  expect(network.operations()).toEqual(['GET sub-category']);
  expect(openScreens()).toEqual([]);
});
