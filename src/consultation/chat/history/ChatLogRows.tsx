import { type ReactElement, useRef } from 'react';

import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { openFile } from '#/consultation/chat/widgets/openFile';
import { QVChatBubble } from '#/consultation/chat/widgets/QVChatBubble';
import type { ChatLogRow } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { EmptySection } from '#/ui/status/EmptySection';
import { LOG_PAGE, messageOf, readLog } from './chatLog';
import { markAsRead } from './unreadMessages';

/** With what was written before it, or nothing. */
type Line = [message: ChatMessage, ...older: ChatMessage[]];

type Props = { consultationId: number | string; end?: ReactElement | null };

/** What was written in a chat that has ended, from its first message on. */
export function ChatLogRows({ consultationId, end }: Props) {
  const last = useRef<ChatMessage>(undefined);
  const lineOf = (row: ChatLogRow): Line => {
    const message = messageOf(row);
    const older = last.current;
    if (message.dir) last.current = message;
    return older ? [message, older] : [message];
  };
  const fetchData = async (offset: number) => {
    const page = pageAt(offset, LOG_PAGE);
    const response = await readLog(consultationId, page);
    // Only a log that does not exist is "not found". One that could not be read is offered again.
    if (response.code === 403 || response.code === 404) return { ...response, code: 200, data: [] };
    if (offset === 0) last.current = undefined;
    if (response.data?.length && !response.readAt) markAsRead(consultationId);
    return { ...response, data: response.data?.map(lineOf) };
  };

  return (
    <QVPaginatedList<Line>
      fetchData={fetchData}
      requestCapacity={LOG_PAGE}
      // Its rows take no focus, so a keyboard could not scroll it otherwise.
      tabIndex={0}
      renderItem={({ item }) => <QVChatBubble item={item[0]} index={0} messages={item} onOpen={openFile} />}
      emptyView={<EmptySection icon="ic_message_chat" title={t('consultation_details_chat_log_not_exist')} />}
      ListFooterComponent={end}
      contentContainerStyle={styles.rows}
    />
  );
}

const styles = createStyles({ rows: { paddingVertical: 12 } });
