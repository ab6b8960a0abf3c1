/*
 * Runs the results screen against scripted network answers and moves time on by hand. The tests
 * cover the order of answers, the delayed first search, recovery after failures and the refresh
 * after an absence. Answers are queued before the screen is shown, and the lab type keeps the
 * requests on a single endpoint.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { pass } from '#/testing/app';
import { after, network, offline, silence } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVSearchDetails } from './QVSearchDetails';

const LABS = 'POST api/labs-lists';

/**
 * One hit on a single page, so the end of the list has no further page to ask for.
 */
const found = (name_ar: string) => ({
  results: [{ hits: [{ _index: 'labs', objectID: '1', name_ar }], nbHits: 1, nbPages: 1 }],
});

async function submit(text: string): Promise<void> {
  await fill('searchTextField', text);
  fireEvent(screen.getByTestId('searchTextField'), 'submitEditing');
  await pass();
}

// The first second releases the delayed search for 'iron', whose answer takes 5000 ms. 'zinc' is
// answered meanwhile, and the following 6000 ms let the late answer arrive while 'zinc' is on
// screen.
test('a late answer never shows under a newer text, but is kept for its own', async () => {
  network.answer(LABS, after(5000, found('of iron')), found('of zinc'));
  await showScreen(QVSearchDetails, { keyword: 'iron', type: 'lab' });
  await pass(1000);
  await submit('zinc');
  await pass(6000);
  expect(screen.getByText('of zinc')).toBeOnTheScreen();
  expect(screen.queryByText('of iron')).toBeNull();

  await submit('iron');
  expect(screen.getByText('of iron')).toBeOnTheScreen();
  // Three searches but two requests: the second 'iron' was served from the answer that came too
  // late.
  expect(network.sent(LABS)).toEqual(
    ['iron', 'zinc'].map((query) => [
      { indexName: 'labs', params: { query, page: 0, facets: ['all'], facetFilters: [] } },
    ]),
  );
  expect(network.requests[0]?.headers).toEqual({ 'Content-Type': 'application/json' });
});

// No time passes before 'zinc' is submitted, so the 1000 ms timer for 'iron' is still pending.
// Waiting 2000 ms would expose a second request if it had not been cancelled.
test('a text that is sent before the first search takes its place', async () => {
  network.answer(LABS, found('of zinc'));
  await showScreen(QVSearchDetails, { keyword: 'iron', type: 'lab' });
  await submit('zinc');
  await pass(2000);
  expect(screen.getByTestId('searchedText')).toHaveTextContent('zinc');
  expect(network.sent(LABS)).toHaveLength(1);
});

test.each([
  ['no answer', silence],
  ['a page', '<html>'],
  ['an error', { message: 'Overloaded' }],
  ['a result without hits', { results: [{ error: 'No index' }] }],
])('after %s the search is offered again', async (_, answer) => {
  // The empty keyword is applied without the first delay. The unusable answer comes first and the
  // good one is kept for the retry; 30 seconds also cover the case in which no answer comes.
  network.answer(LABS, answer, found('of iron'));
  await showScreen(QVSearchDetails, { keyword: '', type: 'lab' });
  await pass(30_000);
  await press('connectionFailedRetry');
  expect(screen.getByText('of iron')).toBeOnTheScreen();
});

test('a search that has failed goes on with the line, and what was found follows an absence', async () => {
  network.answer(LABS, offline, found('of iron'), found('of iron and zinc'));
  await showScreen(QVSearchDetails, { keyword: 'iron', type: 'lab' });
  await pass(2000);
  expect(screen.queryByText('of iron')).toBeNull();
  act(() => events.emit('lineIsBack'));
  await pass();
  expect(screen.getByText('of iron')).toBeOnTheScreen();
  act(() => events.emit('cameBack'));
  await pass();
  // Text queries match the whole string by default, so 'of iron' does not match 'of iron and zinc'
  // and the next check proves the old hit is gone.
  expect(screen.getByText('of iron and zinc')).toBeOnTheScreen();
  expect(screen.queryByText('of iron')).toBeNull();
});
