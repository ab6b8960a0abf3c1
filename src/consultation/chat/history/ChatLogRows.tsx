import type { ReactElement } from 'react';

import type { ChatMessage } from '#/consultation/chat/chatProvider';
import { openFile } from '#/consultation/chat/widgets/openFile';
import { QVChatBubble } from '#/consultation/chat/widgets/QVChatBubble';
import { getChatLog } from '#/core/endpoints';
import type { ChatLogRow } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { EmptySection } from '#/ui/status/EmptySection';
import { LOG_PAGE, messageOf } from './chatLog';

const NO_NEIGHBOURS: ChatMessage[] = [];

type Props = { consultationId: number | string; end?: ReactElement | null };

/** What was written in a chat that has ended, from its first message on. */
export function ChatLogRows({ consultationId, end }: Props) {
  const fetchData = async (offset: number) => {
    const page = pageAt(offset, LOG_PAGE);
    const response = await getChatLog({ consultation_id: consultationId, page, 'per-page': LOG_PAGE });
    // Only a log that does not exist is "not found". One that could not be read is offered again.
    return response.code === 403 || response.code === 404 ? { ...response, code: 200, data: [] } : response;
  };

  return (
    <QVPaginatedList<ChatLogRow>
      fetchData={fetchData}
      requestCapacity={LOG_PAGE}
      // Its rows take no focus, so a keyboard could not scroll it otherwise.
      tabIndex={0}
      renderItem={({ item, index }) => (
        <QVChatBubble item={messageOf(item)} index={index} messages={NO_NEIGHBOURS} onOpen={openFile} />
      )}
      emptyView={<EmptySection icon="ic_message_chat" title={t('consultation_details_chat_log_not_exist')} />}
      ListFooterComponent={end}
      contentContainerStyle={styles.rows}
    />
  );
}

const styles = createStyles({ rows: { paddingVertical: 12 } });
