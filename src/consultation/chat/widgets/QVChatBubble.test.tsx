/*
 * Renders single bubbles from hand-made message lists and checks what the member hears and sees:
 * the sentence spoken for a message with the status FAILED, and the date at the first words of a
 * chat. The lists are newest first, as the bubble expects, so the entry after an item is its older
 * neighbour.
 */
import { screen } from '@testing-library/react-native';

import { MSG_STATUS } from '#/consultation/chat/chatProvider';
import { say } from '#/platform/views/screenReader';
import { pass } from '#/testing/app';
import { show } from '#/testing/screen';
import { QVChatBubble } from './QVChatBubble';

test.each([
  [true, 'Not sent. Edit and send again'],
  [false, 'Your message did not reach the doctor'],
])(
  'a message that could not be sent is heard of, also once the chat is over (open: %s)',
  async (isOpen, text) => {
    const item = {
      msgId: 1,
      msg: 'My chest hurts',
      dir: 'left',
      date: 0,
      sentStatus: MSG_STATUS.FAILED,
    } as const;
    await show(<QVChatBubble item={item} index={0} messages={[item]} isOpen={isOpen} onOpen={() => {}} />);
    await pass(300);
    expect(say).toHaveBeenLastCalledWith(text);
  },
);

test("the first words of a chat carry their day, also below a note of the doctor's coming", async () => {
  // Months count from 0 in `Date`, so 2 is March and the day reads 2026-03-03.
  const date = new Date(2026, 2, 3, 14, 54);
  const tablet = { msgId: 2, msg: 'One more tablet tonight', dir: 'right', date } as const;
  const note = { msgId: 1, msg: 'The doctor has joined', dir: 'center', date } as const;
  await show(<QVChatBubble item={tablet} index={0} messages={[tablet, note]} onOpen={() => {}} />);
  expect(screen.getByText(/2026-03-03/)).toBeVisible();
});
