import { View } from 'react-native';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { dayHeading, formateDate, isSameDay, isSameMinute } from '#/consultation/chat/chatTime';
import { isFile, labRequestOf } from '#/consultation/chat/messages';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { stacked, unlayered } from '#/ui/frame/stacked';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { accentOf } from './accent';
import { askForReading, type ReadingContext } from './askForReading';
import { FileContent, RequestContent, TextContent } from './BubbleContents';

export type BubbleProps = ReadingContext & {
  item: ChatMessage;
  index: number;
  /** Newest first. */
  messages: readonly ChatMessage[];
  onOpen: (item: ChatMessage) => void;
  onFailedTap?: (item: ChatMessage) => void;
  /** The doctor still gets what the member says here. */
  isOpen?: boolean;
  cdmChatService?: object;
  /** The name of who answers the member. */
  speaker?: string;
};

/** As opposed to a note of who has joined or what was asked. */
const isSaid = ({ dir }: ChatMessage): boolean => dir === 'left' || dir === 'right';

export function QVChatBubble(props: BubbleProps) {
  const { item, index, messages } = props;
  if (!isSaid(item)) return <Text style={[styles.note, stacked]}>{item.msg}</Text>;
  const isOldest = index === messages.length - 1;

  // Each new message moves every index. The message itself is given none, so it is not drawn again.
  return (
    <View testID={`msg${index}`} style={isOldest ? styles.oldest : styles.message}>
      <Message
        item={item}
        older={messages.slice(index + 1).find(isSaid)}
        isOpen={props.isOpen}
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
  Pick<BubbleProps, 'item' | 'speaker' | 'isOpen' | 'onOpen' | 'onFailedTap'> & {
    older?: ChatMessage;
    accent: string;
  };

function Message(props: MessageProps) {
  const { item, older, isOpen, accent, onOpen, onFailedTap } = props;
  const text = item.msg ?? '';
  const isOwn = item.dir === 'left';
  const isFailed = item.sentStatus === MSG_STATUS.FAILED;
  const request = labRequestOf(text);
  const showsDay = !older || !isSameDay(item.date, older.date);
  const isWaiting = item.sentStatus === MSG_STATUS.SENDING;
  const isInRun =
    !isWaiting &&
    older &&
    older.dir === item.dir &&
    older.sentStatus === item.sentStatus &&
    isSameMinute(item.date, older.date);
  const moment = formateDate(item.date);
  const stands = isWaiting ? [moment, t('chatMessageWaits')] : [moment];
  const said = [isOwn ? t('chatMe') : props.speaker || t('doctor'), ...stands].join(', ');
  const gap = older && older.dir !== item.dir ? styles.answer : styles.place;
  // Of larger letters a line would hold two words.
  const maxWidth = `${Math.min(useGrown(70), 85)}%` as const;
  const place = [gap, isOwn ? styles.own : styles.other, isWaiting && styles.sending];
  const fill = isOwn ? [styles.ownBubble, { backgroundColor: accent }] : styles.otherBubble;

  const content = isFile(text) ? (
    <View style={place}>
      <FileContent url={text} file={item.file} said={said} onPress={() => onOpen(item)} />
    </View>
  ) : (
    <View style={[place, styles.bubble, { maxWidth }, fill]}>
      {request ? (
        <RequestContent
          question={request.question}
          said={said}
          accent={accent}
          onAdd={isOpen ? () => askForReading(request.labId, props) : undefined}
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
      {content}
      {isFailed && isOpen && (
        <Pressable
          accessibilityLabel={t('chatMessageFailed')}
          onPress={() => onFailedTap?.(item)}
          style={[styles.row, styles.again]}
        >
          <QVImage source="connection_status_none" tintColor={themeValue('$red1')} style={{ size: 20 }} />
          <AnnouncedText style={[styles.small, styles.failed]}>{t('chatMessageFailed')}</AnnouncedText>
        </Pressable>
      )}
      {isFailed && !isOpen && (
        <AnnouncedText style={[styles.small, styles.failed]}>{t('leftTextNotSent')}</AnnouncedText>
      )}
      {!isInRun && isOwn && (
        <View style={[styles.row, styles.under]}>
          <Mark status={item.sentStatus} accent={accent} />
          <Text aria-hidden style={[styles.small, isWaiting && styles.waits]}>
            {stands.join(' · ')}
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
    color: '$gray3',
    fontSize: '$12n',
    lineHeight: 22,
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
  bubble: { paddingHorizontal: 12, paddingVertical: 8, borderRadius: 10 },
  ownBubble: { borderBottomStartRadius: 0 },
  otherBubble: { borderBottomEndRadius: 0, backgroundColor: '$gray7' },
  under: { gap: 4, marginBottom: 6 },
  mark: { width: 14, height: 14 },
  small: { color: '$gray4', fontSize: '$10n', lineHeight: 20 },
  waits: { flexShrink: 1, color: '$gray1', fontSize: '$12n' },
  again: { alignSelf: 'flex-start', minHeight: 44, gap: 6 },
  failed: { flexShrink: 1, color: '$red1' },
  day: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 10 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
});
