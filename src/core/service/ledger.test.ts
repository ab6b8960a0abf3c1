import { getDrugsReminder, getPhrList, updateDrugReminder } from '#/core/endpoints';
import { pass, signIn } from '#/testing/app';
import { after, network, status } from '#/testing/network';

const LIST = 'GET drug-reminders';

beforeEach(() => signIn());

test.each([
  ['an answered', {}],
  ['a refused', status(422)],
])('%s change has what it overtook read again before anybody sees it', async (_, answer) => {
  network.answer(LIST, after(1000, [{ id: 1, name: 'old' }]), [{ id: 1, name: 'new' }]);
  network.answer('GET phrs', after(1000, []));
  network.answer('PUT drug-reminders/1', after(500, answer));
  const reading = getDrugsReminder({});
  const others = getPhrList({});
  updateDrugReminder({ id: 1, name: 'new' });
  await pass(1000);
  expect((await reading).data).toMatchObject([{ name: 'new' }]);
  await others;
  expect(network.operations()).toEqual([LIST, 'GET phrs', 'PUT drug-reminders/1', LIST]);
});
