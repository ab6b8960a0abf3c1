/*
 * Follows `savePerson` through its requests to the persons kept in the store: the person is sent
 * first, the photo only once there is an id to attach it to, and the merged result is kept last.
 */
import { resetLoggedUser } from '#/core/store/loggedUser';
import { signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import type { PersonFields } from './personFields';
import { savePerson } from './savePerson';

const fields = { name: 'Samir' } as PersonFields;
const photo = { uri: 'file:///samir.jpg', type: 'image/jpeg', name: 'samir.jpg' };
const father = { phr_id: 3, name: 'Sami', height: 171 };
const persons = () => store.getState().loggedUser?.phrs;
const UPLOAD = 'POST phrs/upload-image';

// Every test starts from a list with the father alone, so each expected list shows exactly what
// the save changed.
beforeEach(() => signIn({ phrs: [father] }));

test("a changed person's photo goes to that person, also when the reply does not name them", async () => {
  // The reply has no id, so both the upload and the store must use the one passed in. The height
  // of 171 has to survive, since the reply is merged over the stored person.
  network.answer('PUT phrs/3', { name: 'Samir' });
  network.answer(UPLOAD, { imageLink: 'new.jpg' });
  await savePerson({ phr: father, fields, photo });
  expect(network.sent(UPLOAD)).toMatchObject([{ phr_id: '3', imageFile: photo }]);
  expect(persons()).toEqual([{ phr_id: 3, name: 'Samir', height: 171, imageLink: 'new.jpg' }]);
});

test('a person without the photo is saved, and the reason is told', async () => {
  network.answer('POST phrs', { phr_id: 4, name: 'Samir' });
  // The refused upload must not undo the person, who is kept without an `imageLink`.
  network.answer(UPLOAD, status(413));
  const onSaved = jest.fn();
  const { photoRefusal } = await savePerson({ phr: {}, fields, photo, onSaved });
  expect(photoRefusal?.code).toBe(413);
  expect(onSaved).toHaveBeenCalledTimes(1);
  expect(persons()).toEqual([father, { phr_id: 4, name: 'Samir' }]);
});

test('a refused person changes nothing', async () => {
  network.answer('POST phrs', status(422));
  const onSaved = jest.fn();
  const outcome = await savePerson({ phr: {}, fields, photo, onSaved });
  expect(outcome).toEqual({ response: expect.objectContaining({ code: 422 }) });
  expect(onSaved).not.toHaveBeenCalled();
  // A photo was given, yet no upload may follow, as there is nobody to attach it to.
  expect(network.operations()).toEqual(['POST phrs']);
  expect(persons()).toEqual([father]);
});

test('a reply that comes after the member has left is not kept', async () => {
  network.answer('POST phrs', () => {
    // Signs the member out while the request is still being answered, so the reply arrives with no
    // member to add the person to.
    store.dispatch(resetLoggedUser());
    return { phr_id: 4 };
  });
  await savePerson({ phr: {}, fields });
  expect(store.getState().loggedUser).toBeNull();
});
