import { configureStore } from '@reduxjs/toolkit';
import { createNewPhr, getPhrList, setPhrData, uploadPhrImage } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { loggedUser, resetLoggedUser, updateUserField } from '#/core/store/loggedUser';
import type { AppStore } from '#/core/store/store';
import type { PersonFields } from './personFields';
import { savePerson } from './savePerson';

jest.mock('#/core/analytics', () => ({ trackEvent: jest.fn() }));
jest.mock('#/core/endpoints', () => ({
  createNewPhr: jest.fn(),
  setPhrData: jest.fn(),
  uploadPhrImage: jest.fn(),
  getPhrList: jest.fn(),
}));

const fields = { name: 'Samir' } as PersonFields;
const photo = { uri: 'file:///samir.jpg', type: 'image/jpeg', name: 'samir.jpg' };
const father = { phr_id: 3, name: 'Sami', height: 171 };
const persons = () => Constants.store?.getState().loggedUser?.phrs;

beforeEach(() => {
  Constants.store = configureStore({ reducer: { loggedUser: loggedUser.reducer } }) as unknown as AppStore;
  Constants.store.dispatch(updateUserField({ userId: 7, phrs: [father] }));
  // The list can't be read again: what was saved shows all the same.
  jest.mocked(getPhrList).mockResolvedValue({ code: 500 });
});

test("a changed person's photo goes to that person, also when the reply does not name them", async () => {
  jest.mocked(setPhrData).mockResolvedValue({ code: 200, data: { name: 'Samir' } });
  jest.mocked(uploadPhrImage).mockResolvedValue({ code: 200, data: { imageLink: 'new.jpg' } });
  await savePerson({ phr: father, fields, photo });
  expect(uploadPhrImage).toHaveBeenCalledWith({ phr_id: 3 }, photo);
  expect(persons()).toEqual([{ phr_id: 3, name: 'Samir', height: 171, imageLink: 'new.jpg' }]);
});

test('a person without the photo is saved, and the reason is told', async () => {
  jest.mocked(createNewPhr).mockResolvedValue({ code: 200, data: { phr_id: 4, name: 'Samir' } });
  jest.mocked(uploadPhrImage).mockResolvedValue({ code: 413 });
  const onSaved = jest.fn();
  const { photoRefusal } = await savePerson({ phr: {}, fields, photo, onSaved });
  expect(photoRefusal).toEqual({ code: 413 });
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(persons()).toEqual([father, { phr_id: 4, name: 'Samir' }]);
});

test('a refused person changes nothing', async () => {
  jest.mocked(createNewPhr).mockResolvedValue({ code: 422 });
  const onSaved = jest.fn();
  expect(await savePerson({ phr: {}, fields, photo, onSaved })).toEqual({ response: { code: 422 } });
  expect([onSaved, uploadPhrImage, getPhrList].map((call) => jest.mocked(call).mock.calls)).toEqual([
    [],
    [],
    [],
  ]);
  expect(persons()).toEqual([father]);
});

test('a reply that comes after the member has left is not kept', async () => {
  jest.mocked(createNewPhr).mockImplementation(async () => {
    Constants.store?.dispatch(resetLoggedUser());
    return { code: 200, data: { phr_id: 4 } };
  });
  await savePerson({ phr: {}, fields });
  expect(Constants.store?.getState().loggedUser).toBeNull();
});
