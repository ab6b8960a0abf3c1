/*
 * Draws a chat's messages as bubbles and offers a button back to the newest one while the member
 * reads further up. The messages come newest first, so index 0 decides whether the list scrolls
 * down by itself. What is drawn comes from a deferred copy of the props and may trail the latest
 * ones for a moment. The parent's sendMessage is also used here, to send a failed file again.
 */
import { useDeferredValue, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { isFile } from '#/consultation/chat/messages';
import { QVChatBubble } from '#/consultation/chat/widgets';
import { openFile } from '#/consultation/chat/widgets/openFile';
import type { BubbleProps } from '#/consultation/chat/widgets/QVChatBubble';
import { events } from '#/core/events';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ChatList } from '#/platform/lists/chatList';
import type { ChatListHandle } from '#/platform/lists/chatListProps';
import { HeardChatList } from '#/platform/lists/heardChatList';
import { useIsScreenReaderOn } from '#/platform/views/screenReader';
import { IconButton } from '#/ui/buttons/IconButton';
import { stacked } from '#/ui/frame/stacked';

type Props = Omit<BubbleProps, 'item' | 'index' | 'onOpen' | 'onFailedTap'>;

const keyOf = ({ msgId }: ChatMessage) => String(msgId);

/** The newest message stands lowest. */
export function MessageList(latest: Props) {
  // A new message gives every row another index. They take it in slices, between which the member can type.
  const props = useDeferredValue(latest);
  const { messages } = props;
  const list = useRef<ChatListHandle>(null);
  const [isReading, setIsReading] = useState(false);
  // A failed file is sent again at once by its address. A failed text goes back to the input box,
  // with its msgId so that the box can tell which message it came from.
  const tryAgain = ({ msg = '', msgId }: ChatMessage) => {
    // There is nothing to edit in a file.
    if (isFile(msg)) props.sendMessage?.(msg);
    else events.emit('QVChangeChatInputBox', { text: msg, msgId });
  };
  // Both lists take the same props and the same ref handle. Turning a screen reader on or off
  // changes the component type, so React mounts the list anew.
  const List = useIsScreenReaderOn() ? HeardChatList : ChatList;

  // Undefined for an empty list or when the newest message is from the other side, so a doctor's
  // answer does not pull the member away from older messages. A new 'left' message changes the id
  // and the effect scrolls down.
  const ownNewest = messages[0]?.dir === 'left' ? messages[0].msgId : undefined;
  useEffect(() => {
    if (ownNewest !== undefined) list.current?.toNewest();
  }, [ownNewest]);

  return (
    <View style={styles.room}>
      <List
        ref={list}
        testID="chat_messages"
        data={messages}
        keyOf={keyOf}
        renderItem={({ item, index }) => (
          <QVChatBubble {...props} item={item} index={index} onOpen={openFile} onFailedTap={tryAgain} />
        )}
        onReading={setIsReading}
        style={styles.list}
        contentContainerStyle={[styles.content, stacked]}
      />
      {isReading && (
        <IconButton
          icon="ic_arrow_down"
          label={t('chatToNewest')}
          onPress={() => list.current?.toNewest()}
          style={styles.toNewest}
        />
      )}
    </View>
  );
}

const styles = createStyles({
  room: { flex: 1 },
  // Only over a ground of its own does a browser move the list without painting it anew.
  list: { backgroundColor: 'white' },
  content: { paddingVertical: 8 },
  toNewest: {
    position: 'absolute',
    bottom: 12,
    end: 12,
    borderRadius: 22,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.2)',
  },
});
