import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type ChatMessage, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { serverTime } from '#/consultation/chat/chatTime';
import { FinishedBox } from '#/consultation/chat/widgets/FinishedBox';
import { openFile } from '#/consultation/chat/widgets/openFile';
import { QVChatBubble } from '#/consultation/chat/widgets/QVChatBubble';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { getChatLog } from '#/core/endpoints';
import type { ChatLogRow } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { usePinned } from '#/ui/hooks/usePinned';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { EmptySection } from '#/ui/status/EmptySection';

const PAGE = 50;
const NO_NEIGHBOURS: ChatMessage[] = [];

type Params = { consultationId?: number | string; offlineChat?: object };

/** What was written in a past consultation, from its first message on. */
export function QVChatLog({ navigation, route }: ScreenProps<Params>) {
  const { consultationId = '', offlineChat } = route.params ?? {};
  const memberId = useAppSelector((state) => state.loggedUser?.member_id);
  const { bottom } = useSafeAreaInsets();
  const isPinned = usePinned();

  const fetchData = async (offset: number) => {
    const page = pageAt(offset, PAGE);
    const response = await getChatLog({ consultation_id: consultationId, page, 'per-page': PAGE });
    // Only a log that does not exist is "not found". One that could not be read is offered again.
    return response.code === 403 || response.code === 404 ? { ...response, code: 200, data: [] } : response;
  };

  const end = offlineChat ? (
    <FinishedBox hasAccess onPress={() => showConsultationMediums()} />
  ) : (
    <QVButton
      removeShadow
      label={t('cancelCloseConsultation')}
      onPress={navigation.goBack}
      containerStyle={styles.back}
    />
  );

  return (
    <View style={[styles.page, { paddingBottom: bottom }]}>
      <QVPaginatedList<ChatLogRow>
        fetchData={fetchData}
        requestCapacity={PAGE}
        // Its rows take no focus, so a keyboard could not scroll it otherwise.
        tabIndex={0}
        renderItem={({ item, index }) => (
          <QVChatBubble
            item={messageOf(item, memberId)}
            index={index}
            messages={NO_NEIGHBOURS}
            onOpen={openFile}
          />
        )}
        emptyView={
          <EmptySection icon="ic_message_chat" title={t('consultation_details_chat_log_not_exist')} />
        }
        ListFooterComponent={isPinned ? null : end}
        contentContainerStyle={styles.rows}
      />
      {isPinned && end}
    </View>
  );
}

function messageOf({ message, sent_time, member_id }: ChatLogRow, memberId: number | undefined): ChatMessage {
  const side = String(member_id) === String(memberId) ? 'left' : 'right';
  const dir = member_id === null || member_id === undefined ? undefined : side;
  return { msg: message, date: serverTime(sent_time), dir, sentStatus: MSG_STATUS.SEEN };
}

const styles = createStyles({
  page: { flex: 1 },
  rows: { paddingVertical: 12 },
  back: { minHeight: 50, borderRadius: 0 },
});
