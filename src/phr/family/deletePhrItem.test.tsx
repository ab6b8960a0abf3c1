import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { deletePhrProfile } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import type { AppStore } from '#/core/store/store';
import { getUpdateThePhrList } from '#/phr/shared/getUpdateThePhrList';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVActionSheetHost } from '#/ui/overlays/QVActionSheetHost';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { deletePhrItem } from './deletePhrItem';

jest.mock('#/core/endpoints', () => ({ deletePhrProfile: jest.fn() }));
jest.mock('#/ui/overlays/responses', () => ({ showAllResponseMessage: jest.fn() }));
jest.mock('#/phr/shared/getUpdateThePhrList', () => ({ getUpdateThePhrList: jest.fn() }));
jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));

const press = (id: string) => () => fireEvent.press(screen.getByTestId(id));
const replace = () => QVActionSheet.show({ title: 'Something else' });

test.each([
  ['deleted', press('btn_delete'), 204, ['show', 'refresh', 'done', 'hide', 'end']],
  ['refused by the server', press('btn_delete'), 200, ['show', 'message', 'hide', 'end']],
  ['cancelled', press('btn_cancel'), 0, ['refuse', 'end']],
  ['tapped away', press('hide_action'), 0, ['end']],
  ['replaced by another sheet', replace, 0, ['end']],
])('%s', async (_, answer, code, expected) => {
  jest.useFakeTimers();
  const calls: string[] = [];
  const note = (name: string) => () => void calls.push(name);
  jest.mocked(deletePhrProfile).mockResolvedValue({ code });
  jest.mocked(showAllResponseMessage).mockImplementation(note('message'));
  jest.mocked(getUpdateThePhrList).mockImplementation(async () => void note('refresh')());
  const dispatch = jest.fn();
  const member = { userId: 7, phrs: [{ phr_id: 3 }, { phr_id: 4 }] };
  Constants.store = { dispatch, getState: () => ({ loggedUser: member }) } as unknown as AppStore;
  const loader = { show: note('show'), hide: note('hide'), showReload() {} };

  render(<QVActionSheetHost />);
  const person = { phr_id: 3, name: 'Ali' };
  act(() => deletePhrItem(person, loader, note('done'), true, note('refuse'), note('end')));
  act(answer);
  await act(() => jest.advanceTimersByTimeAsync(1000));

  expect(calls).toEqual(expected);
  // Gone from the list at once, should reading it again fail.
  expect(dispatch.mock.calls).toEqual(code === 204 ? [[updatePhrs([{ phr_id: 4 }])]] : []);
  expect(jest.mocked(deletePhrProfile).mock.calls).toEqual(code ? [[3]] : []);
});
