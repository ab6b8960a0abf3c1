import { registerRootComponent } from 'expo';
import { View } from 'react-native';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { processMessagesList } from '#/consultation/chat/messages';
import { MessageList } from '#/consultation/chat/screen/MessageList';
import { QVChatInputBox, QVChatTyping } from '#/consultation/chat/widgets';
import { bootstrap } from '#/core/theme/theme';
import { tinyStore, useTinyStore } from '#/ui/tinyStore';
import { longestFrame, middle, STEP } from './timing';

const MESSAGES = 500;
/** Faster than anybody types or writes. */
const FRAMES_A_LETTER = 4;
const FRAMES_A_MESSAGE = 15;

const texts = ['نعم', 'Paracetamol 500 mg حبة كل 8 ساعات لمدة 3 أيام', 'It began two days ago, after lunch.'];

const message = (id: number): ChatMessage => ({
  msgId: id,
  msg: texts[id % texts.length],
  dir: id % 2 ? 'left' : 'right',
  date: Date.now() + (id - MESSAGES) * 60_000,
  sentStatus: MSG_STATUS.SEEN,
});

const list = tinyStore(Array.from({ length: MESSAGES }, (_, id) => message(id)).reverse());

const element = (testID: string) => document.querySelector(`[data-testid=${testID}]`) as HTMLElement;

/** The longest frame with a step every so many frames, and with none. */
async function framesWith(everyFrames: number, step: () => void) {
  await longestFrame(() => {});
  const bare = await longestFrame(() => {});
  let frame = 0;
  const measured = await middle(() => longestFrame(() => ++frame % everyFrames || step()));
  return { measured, bare };
}

const measures = {
  async scrolling() {
    // The offset counts from the list's foot.
    let wanted = 0;
    const frames = await framesWith(1, () => {
      wanted -= STEP;
      element('chat_messages').scrollTop -= STEP;
    });
    if (Math.abs(element('chat_messages').scrollTop - wanted) > STEP)
      throw new Error('The flick was held up');
    return frames;
  },
  typing: () =>
    framesWith(FRAMES_A_LETTER, () => {
      element('start_chat').focus();
      document.execCommand('insertText', false, 'ب');
    }),
  receiving: () =>
    framesWith(FRAMES_A_MESSAGE, () =>
      list.set(processMessagesList([message(list.get().length), ...list.get()])),
    ),
};

/** What the chat screen draws under its header. */
function Chat() {
  return (
    <View style={{ flex: 1 }}>
      <MessageList messages={useTinyStore(list)} offlineChatClosed />
      <QVChatTyping isAlive isTyping />
      <QVChatInputBox onSendMessage={() => {}} sendTyping={() => {}} />
    </View>
  );
}

bootstrap();
registerRootComponent(Chat);
Object.assign(window, { measures });
