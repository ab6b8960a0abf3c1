import { act } from '@testing-library/react-native';
import { startingMedium } from '#/consultation/start/startConsultation';
import { goBack, navigate } from '#/core/navigation';
import { handOn, pass, signIn } from '#/testing/app';
import { show } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { findWhenFree, fromHere, whenFree } from './whenFree';

/** What a promise has settled with by now. */
function outcomeOf(promise: Promise<unknown>): () => unknown {
  let outcome: unknown = 'waits';
  promise.then((value) => {
    outcome = value;
  });
  return () => outcome;
}

const openForm = () => act(() => navigate('QVDrugsAddEdit', {} as never));

beforeEach(async () => {
  await signIn();
  await show();
});

test('two questions come one after the other, and none over the first', async () => {
  const [first, second] = [whenFree(() => true), whenFree(() => true)].map(outcomeOf);
  await pass(0);
  expect([first?.(), second?.()]).toEqual([true, 'waits']);
  act(() => QVAlert.show({ title: 'First' }));
  await pass(5000);
  expect(second?.()).toBe('waits');
  act(() => QVAlert.hide());
  await pass(2000);
  expect(second?.()).toBe(true);
});

test('no question comes between a press on a medium and its form', async () => {
  startingMedium.set('Chat');
  const question = outcomeOf(whenFree(() => true));
  await pass(5000);
  expect(question()).toBe('waits');
  openForm();
  startingMedium.set(null);
  await pass(5000);
  expect(question()).toBe('waits');
  act(goBack);
  await pass(2000);
  expect(question()).toBe(true);
});

test('what was found before a wait is looked for again after it, unless somebody else has the phone by then', async () => {
  let times = 0;
  const find = async () => ++times;
  openForm();
  const found = outcomeOf(findWhenFree(find));
  await pass(10_000);
  expect(found()).toBe('waits');
  act(goBack);
  await pass(2000);
  expect(found()).toBe(2);

  openForm();
  const lost = outcomeOf(findWhenFree(find));
  await pass(10_000);
  await handOn();
  await pass(2000);
  expect(lost()).toBeUndefined();
});

test('what a press brings shows at once on its own screen, and over no other', async () => {
  openForm();
  const shown: string[] = [];
  await fromHere()(() => shown.push('here'));
  const later = fromHere();
  act(goBack);
  openForm();
  later(() => shown.push('later'));
  await pass(5000);
  expect(shown).toEqual(['here']);
  act(goBack);
  await pass(2000);
  expect(shown).toEqual(['here', 'later']);
});
