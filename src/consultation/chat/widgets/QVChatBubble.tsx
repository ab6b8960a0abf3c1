/*
 * Draws one entry of the chat: a plain centred note, or a bubble with its day, time and delivery
 * mark. The outer component knows the list and the index; it hands the inner one just the older
 * neighbour and a flag, and everything that depends on position is worked out from these two. The
 * text decides the content: a file, a lab request that can be answered, or plain words. A message
 * with `dir` 'left' is the member's own, and the other side belongs to whoever answers.
 */
import { View } from 'react-native';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { dayHeading, formateDate, isSameDay, isSameMinute } from '#/consultation/chat/chatTime';
import { isFile, labRequestOf } from '#/consultation/chat/messages';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { stacked, unlayered } from '#/ui/frame/stacked';
import { QVImage } from '#/ui/icons/QVImage';
import { useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { accentOf } from './accent';
import { askForReading, type ReadingContext } from './askForReading';
import { FileContent, RequestContent, TextContent } from './BubbleContents';

/**
 * The reading context comes along because a lab request in a bubble opens the entry screen for
 * `phrId` and reports the result through `sendMessage`.
 */
export type BubbleProps = ReadingContext & {
  item: ChatMessage;
  /**
   * The place of `item` in `messages`. The older neighbour is looked up from it, so the two must
   * belong together.
   */
  index: number;
  /** Newest first. Without neighbours every bubble shows its time, and none a day. */
  messages: readonly ChatMessage[];
  onOpen: (item: ChatMessage) => void;
  /**
   * Runs on a tap on the sign beside a failed message. Without it the sign still shows, but the
   * tap does nothing.
   */
  onFailedTap?: (item: ChatMessage) => void;
  /** The member can still enter what the doctor asks for. */
  takesReading?: boolean;
  cdmChatService?: object;
  /** The name of who answers the member. */
  speaker?: string;
};

export function QVChatBubble(props: BubbleProps) {
  const { item, index, messages } = props;
  // Any other direction, such as 'center', is a note: no bubble, time or mark, and nothing to tap.
  if (item.dir !== 'left' && item.dir !== 'right')
    return <Text style={[styles.note, stacked]}>{item.msg}</Text>;
  // Newest first puts the oldest at the end: index 2 of 3 messages. With an empty list the last
  // index is -1, so no bubble counts as the oldest.
  const isOldest = index === messages.length - 1;

  // Each new message moves every index. The message itself is given none, so it is not drawn again.
  return (
    <View testID={`msg${index}`} style={isOldest ? styles.oldest : styles.message}>
      <Message
        item={item}
        older={messages[index + 1]}
        isOldest={isOldest}
        takesReading={props.takesReading}
        accent={accentOf(props.cdmChatService)}
        speaker={props.speaker}
        phrId={props.phrId}
        sendMessage={props.sendMessage}
        onOpen={props.onOpen}
        onFailedTap={props.onFailedTap}
      />
    </View>
  );
}

type MessageProps = ReadingContext &
  Pick<BubbleProps, 'item' | 'speaker' | 'takesReading' | 'onOpen' | 'onFailedTap'> & {
    /**
     * The entry at `index + 1`, undefined for the oldest message and where no neighbours are
     * given.
     */
    older?: ChatMessage;
    isOldest: boolean;
    accent: string;
  };

/**
 * Works out the surroundings first, then the content, and joins them at the end. The content is
 * built once and placed either alone or in a row beside the failure sign.
 */
function Message(props: MessageProps) {
  const { item, older, isOldest, takesReading, accent, onOpen, onFailedTap } = props;
  const text = item.msg ?? '';
  // The own side is the start of the line, not a fixed left: the styles use start and end, so in a
  // right-to-left language it lies on the right.
  const isOwn = item.dir === 'left';
  const isFailed = item.sentStatus === MSG_STATUS.FAILED;
  // A hook has to run in every render, so the condition sits in its argument and not around the
  // call.
  useAnnouncement(isFailed ? t('chatMessageFailed') : '');
  const request = labRequestOf(text);
  const showsDay = older ? !isSameDay(item.date, older.date) : isOldest;
  // A message in a run hides its time and mark. It is compared with the older neighbour, so of
  // three messages sent by one side at 14:54 with the same status, the first one written carries
  // the time. A different status ends the run, so that a delivered message below a seen one still
  // gets its own mark.
  const isInRun =
    older &&
    older.dir === item.dir &&
    older.sentStatus === item.sentStatus &&
    isSameMinute(item.date, older.date);
  const moment = formateDate(item.date);
  // The sender and time for a screen reader, passed into each kind of content. The visible times
  // are hidden from it, or they would be read twice. `||` lets an empty speaker name fall back to
  // the general word too.
  const said = `${isOwn ? t('chatMe') : props.speaker || t('doctor')}, ${moment}`;
  // The distance is 12 where the side changes, also after a centred note, and 4 between messages
  // of one side.
  const gap = older && older.dir !== item.dir ? styles.answer : styles.place;
  // A failed message shares a row with its sign. The row then carries the gap, so the bubble must
  // drop both gap and side, or the distance would be added twice.
  const place = [
    !isFailed && [gap, isOwn ? styles.own : styles.other],
    item.sentStatus === MSG_STATUS.SENDING && styles.sending,
  ];
  const fill = isOwn ? [styles.ownBubble, { backgroundColor: accent }] : styles.otherBubble;

  // The file check comes first, and a file gets neither padding nor fill. A request offers its
  // button while `takesReading` holds; otherwise `onAdd` is undefined and the question stands
  // alone.
  const content = isFile(text) ? (
    <View style={place}>
      <FileContent url={text} file={item.file} said={said} onPress={() => onOpen(item)} />
    </View>
  ) : (
    <View style={[place, styles.bubble, fill]}>
      {request ? (
        <RequestContent
          question={request.question}
          said={said}
          accent={accent}
          onAdd={takesReading ? () => askForReading(request.labId, props) : undefined}
        />
      ) : (
        <TextContent raw={text} isOwn={isOwn} said={said} />
      )}
    </View>
  );

  // A flick builds a row in every frame, so a row has no view that it can do without.
  return (
    <>
      {showsDay && <Day date={item.date} />}
      {isFailed ? (
        <View style={[gap, styles.row]}>
          <IconButton
            icon="connection_status_none"
            label={t('chatMessageFailed')}
            size={30}
            tintColor={themeValue('$red1')}
            onPress={() => onFailedTap?.(item)}
          />
          {content}
        </View>
      ) : (
        content
      )}
      {!isInRun && isOwn && (
        <View style={[styles.row, styles.under]}>
          <Mark status={item.sentStatus} accent={accent} />
          <Text aria-hidden style={styles.small}>
            {moment}
          </Text>
        </View>
      )}
      {!isInRun && !isOwn && (
        <Text aria-hidden style={[styles.small, styles.under, styles.other]}>
          {moment}
        </Text>
      )}
    </>
  );
}

function Mark({ status, accent }: { status: ChatMessage['sentStatus']; accent: string }) {
  // Other states have no mark here: a message being sent is drawn paler, and a failed one has its
  // sign.
  if (status !== MSG_STATUS.DELIVERED && status !== MSG_STATUS.SEEN) return null;
  const isSeen = status === MSG_STATUS.SEEN;
  return (
    <View
      accessible
      role="img"
      aria-label={t(isSeen ? 'chatMessageSeen' : 'chatMessageDelivered')}
      style={unlayered}
    >
      <QVImage
        source="ic_msg_status"
        tintColor={isSeen ? accent : themeValue('$gray4')}
        style={styles.mark}
      />
    </View>
  );
}

function Day({ date }: Pick<ChatMessage, 'date'>) {
  return (
    <View style={styles.day}>
      <View style={styles.line} />
      <Text style={styles.small}>{dayHeading(date)}</Text>
      <View style={styles.line} />
    </View>
  );
}

const styles = createStyles({
  note: {
    marginVertical: 20,
    marginHorizontal: 32,
    color: '$gray4',
    fontSize: '$10n',
    lineHeight: 20,
    textAlign: 'center',
  },
  message: { ...unlayered, paddingHorizontal: 20 },
  oldest: { ...unlayered, paddingHorizontal: 20, paddingTop: 20 },
  row: { ...unlayered, flexDirection: 'row', alignItems: 'center' },
  place: { ...unlayered, marginTop: 4 },
  answer: { ...unlayered, marginTop: 12 },
  own: { alignSelf: 'flex-start' },
  other: { alignSelf: 'flex-end' },
  sending: { opacity: 0.6 },
  bubble: { maxWidth: '70%', paddingHorizontal: 12, paddingVertical: 8, borderRadius: 10 },
  ownBubble: { borderBottomStartRadius: 0 },
  otherBubble: { borderBottomEndRadius: 0, backgroundColor: '$gray7' },
  under: { gap: 4, marginBottom: 6 },
  mark: { width: 14, height: 14 },
  small: { color: '$gray4', fontSize: '$10n', lineHeight: 20 },
  day: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 10 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
});
