import { renderHook } from '@testing-library/react-native';

import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { say } from '#/platform/views/screenReader';
import { pass } from '#/testing/app';
import { useHeardAnswers } from './useHeardAnswers';

/** "m" is the member's message, "d" one of the doctor, "s" a note of the service. Newest first. */
const messages = (ids: string): ChatMessage[] =>
  (ids.match(/\w\d/g) ?? []).map((msgId) => ({
    msgId,
    msg: msgId,
    dir: ({ m: 'left', d: 'right' } as const)[msgId[0] ?? ''] ?? 'center',
  }));

test.each([
  [
    'one after the other, each once',
    ['d1', 'd2 d1', 'm3 d2 d1', 'd4 m3 d2 d1'],
    'Dr Rami: d1|Dr Rami: d2|Dr Rami: d4',
  ],
  ['several at once, the oldest first, with a note', ['m1', 's4 d3 d2 m1'], 'Dr Rami: d2,Dr Rami: d3,s4'],
  [
    'below what the member wrote while the line was cut',
    ['d1', 'm2 d1', 'm2 d3 d1'],
    'Dr Rami: d1|Dr Rami: d3',
  ],
  ['without older pages', ['d5 m4', 'd5 m4 d3 m2 d1'], 'Dr Rami: d5'],
  ['of a history only what is unanswered', ['d4 m3 d2 m1'], 'Dr Rami: d4'],
  ['of a history that comes late too', ['', 'd4 m3 d2 m1'], 'Dr Rami: d4'],
  ['in a chat that was empty', ['', 'd1', 'd2 d1'], 'Dr Rami: d1|Dr Rami: d2'],
])('answers are heard: %s', async (_, lists, heard) => {
  jest.mocked(say).mockClear();
  const { rerender } = renderHook(
    ({ ids, isLoaded }: { ids: string; isLoaded: boolean }) =>
      useHeardAnswers(messages(ids), isLoaded, 'Dr Rami'),
    { initialProps: { ids: '', isLoaded: false } },
  );
  for (const ids of lists) {
    rerender({ ids, isLoaded: true });
    await pass(300);
  }
  expect(
    jest
      .mocked(say)
      .mock.calls.flat()
      .map((text) => text.replaceAll('\n', ','))
      .join('|'),
  ).toBe(heard);
});
