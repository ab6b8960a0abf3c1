import { createContext, use, useDeferredValue, useEffect, useRef, useState } from 'react';
import { type CellRendererProps, FlatList, View } from 'react-native';

import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { QVChatBubble } from '#/consultation/chat/widgets';
import { openFile } from '#/consultation/chat/widgets/openFile';
import type { BubbleProps } from '#/consultation/chat/widgets/QVChatBubble';
import { events } from '#/core/events';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { stacked } from '#/ui/stacked';

/** Further up than this the member is reading, and a new message does not move the list. */
const READING_DISTANCE = 120;
const KEEP_PLACE = { minIndexForVisible: 0, autoscrollToTopThreshold: READING_DISTANCE };

type Props = Omit<BubbleProps, 'item' | 'index' | 'onOpen' | 'onFailedTap' | 'style' | 'onLayout'>;

const editAgain = ({ msg = '' }: ChatMessage) => events.emit('QVChangeChatInputBox', { text: msg });
const keyOf = ({ msgId }: ChatMessage) => String(msgId);

const ListProps = createContext<Props>({ messages: [] });
const drawnByRow = () => null;

/**
 * Whenever its window moves, a browser's list hands every row new children, styles and handlers. This row goes by
 * its message and its place alone, so that only the rows that enter the window are drawn.
 */
function Row({ item, index, style, onLayout }: CellRendererProps<ChatMessage>) {
  const props = use(ListProps);
  const [turnedOver] = useState(style);
  return (
    <QVChatBubble
      {...props}
      item={item}
      index={index}
      onOpen={openFile}
      onFailedTap={editAgain}
      style={turnedOver}
      onLayout={onLayout}
    />
  );
}

/** The newest message stands lowest. */
export function MessageList(latest: Props) {
  // A new message has every row drawn again: in slices, between which the member can type.
  const props = useDeferredValue(latest);
  const { messages } = props;
  const list = useRef<FlatList<ChatMessage>>(null);
  const [isReading, setIsReading] = useState(false);

  const ownNewest = messages[0]?.dir === 'left' ? messages[0].msgId : undefined;
  useEffect(() => {
    if (ownNewest !== undefined) list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [ownNewest]);

  return (
    <View style={styles.room}>
      <ListProps value={props}>
        <FlatList
          ref={list}
          testID="chat_messages"
          inverted
          tabIndex={0}
          data={messages}
          keyExtractor={keyOf}
          CellRendererComponent={Row}
          renderItem={drawnByRow}
          // Every row that is built is visited at each new message, so only those near the screen are.
          initialNumToRender={14}
          maxToRenderPerBatch={2}
          scrollEventThrottle={16}
          updateCellsBatchingPeriod={16}
          windowSize={5}
          maintainVisibleContentPosition={KEEP_PLACE}
          onScroll={({ nativeEvent }) => setIsReading(nativeEvent.contentOffset.y > READING_DISTANCE)}
          keyboardShouldPersistTaps="handled"
          style={styles.list}
          contentContainerStyle={[styles.content, stacked]}
        />
      </ListProps>
      {isReading && (
        <IconButton
          icon="ic_arrow_down"
          label={t('chatToNewest')}
          onPress={() => list.current?.scrollToOffset({ offset: 0, animated: false })}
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
