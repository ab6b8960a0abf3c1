/*
 * Mounts the chat's list, typing sign and input box over 500 made-up messages, and offers measures
 * on `window.measures`. `receiving` puts messages into the store that `Chat` reads, while `typing`
 * goes through the document as a user's keys would. `Compared` is given the same messages for its
 * plain rows, so both sides have equal data.
 */
import { registerRootComponent } from 'expo';
import { Text, View } from 'react-native';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { processMessagesList } from '#/consultation/chat/messages';
import { MessageList } from '#/consultation/chat/screen/MessageList';
import { QVChatInputBox, QVChatTyping } from '#/consultation/chat/widgets';
import { bootstrap } from '#/core/theme/theme';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { Compared, showPlain } from './plain';
import { eachFrame, flick } from './timing';

const MESSAGES = 500;
/** Faster than anybody types or writes. */
const FRAMES_A_LETTER = 4;
const FRAMES_A_MESSAGE = 15;

const texts = ['نعم', 'Paracetamol 500 mg حبة كل 8 ساعات لمدة 3 أيام', 'It began two days ago, after lunch.'];

/**
 * The id decides everything: the text is one of three in turn, odd ids stand on the left, and the
 * dates lie a minute apart. Id 499 is a minute old, and id 500, the first to be received, is dated
 * now.
 */
const message = (id: number): ChatMessage => ({
  msgId: id,
  msg: texts[id % texts.length],
  dir: id % 2 ? 'left' : 'right',
  date: Date.now() + (id - MESSAGES) * 60_000,
  sentStatus: MSG_STATUS.SEEN,
});

/**
 * Newest first: id 499 is at the front and id 0 at the end.
 */
const list = tinyStore(Array.from({ length: MESSAGES }, (_, id) => message(id)).reverse());

const measures = {
  showPlain,
  scrolling: flick,
  typing: () =>
    eachFrame((frame) => {
      if (frame % FRAMES_A_LETTER) return;
      // The text goes to whatever has the focus, so the input is focused before each letter.
      // `insertText` fires the input event that React listens to, which setting the value would
      // not do.
      (document.querySelector('[data-testid=start_chat]') as HTMLElement).focus();
      document.execCommand('insertText', false, 'ب');
    }),
  receiving: () =>
    eachFrame((frame) => {
      if (frame % FRAMES_A_MESSAGE) return;
      // Ids began at 0, so the list's length is the next free one, 500 at first. The new message
      // goes to the front, where the newest belongs.
      list.set(processMessagesList([message(list.get().length), ...list.get()]));
    }),
};

/** What the chat screen draws under its header. */
function Chat() {
  const messages = useTinyStore(list);
  return (
    <Compared data={messages} Plain={PlainMessage}>
      <View style={{ flex: 1 }}>
        <MessageList messages={messages} takesReading />
        <QVChatTyping isAlive isTyping />
        <QVChatInputBox onSendMessage={() => {}} sendTyping={() => {}} />
      </View>
    </Compared>
  );
}

/**
 * Shows the same text and date with the least markup, the date as a bare number, so that
 * formatting costs nothing here.
 */
function PlainMessage({ item, index }: { item: ChatMessage; index: number }) {
  return (
    <View testID={`row${index}`}>
      <View style={{ padding: 12, borderRadius: 10 }}>
        <Text>{item.msg}</Text>
      </View>
      <Text>{String(item.date)}</Text>
    </View>
  );
}

bootstrap();
registerRootComponent(Chat);
Object.assign(window, { measures });
