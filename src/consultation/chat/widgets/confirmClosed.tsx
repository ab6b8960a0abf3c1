import { Keyboard, View } from 'react-native';

import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { noteEndRead } from '#/consultation/chat/history/unreadMessages';
import { showRatingView } from '#/consultation/shared/popups';
import { whenFree } from '#/consultation/shared/whenFree';
import { cancelConference, closeOfflineChat, consultationInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import type { Navigation } from '#/core/routes';
import { isTaken } from '#/core/service/responses';
import { isOwnHere } from '#/core/session/begunHere';
import { rememberMember } from '#/core/session/rememberMember';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { SheetHeading } from './SheetHeading';

/** The header's one action: the end of a live chat, or the choices of an offline one. */
export function confirmClosed(chatInfo: ChatInfo, offlineChat: boolean, navigation: Navigation): void {
  Keyboard.dismiss();
  if (offlineChat) showChatActions(chatInfo, navigation);
  else {
    // Whoever has begun it may have left it to somebody with another phone.
    const title = isOwnHere(chatInfo.consultationId) ? 'titleEndChat' : 'endsForEverybody';
    askBeforeEnding(() => endLiveChat(chatInfo), title, 'endsOnAllPhones');
  }
}

const askBeforeEnding = (
  end: () => void,
  title: TextKey = 'titleEndChat',
  body: TextKey = 'bodyEndChat',
): void =>
  askFirst({ title: t(title), body: t(body), drops: t('confirmCloseConsultation'), no: t('back') }, end);

async function endLiveChat({ consultationId = '' }: ChatInfo): Promise<void> {
  const response = await cancelConference({ consultation_id: consultationId });
  if (response.code === 200) events.emit('ChatClosed', { consultation_id: consultationId });
  else showAllResponseMessage(response);
}

function showChatActions(chatInfo: ChatInfo, navigation: Navigation): void {
  // Only the rating needs it, so the sheet does not wait for it.
  const serviceId = consultationInfo({
    id: chatInfo.consultation_id,
    expand: 'info,offlineChatService.offlineChatServiceRate,offlineChatService',
  }).then(({ code, data }) => (code === 200 ? data?.offlineChatService?.id : undefined));

  const showRecommendation = () => {
    QVActionSheet.hide();
    navigation.push('QVConsultationDetails', { consultationId: chatInfo.consultationId ?? '' });
  };
  const end = () => {
    QVActionSheet.hide();
    askBeforeEnding(() => endOfflineChat(chatInfo, serviceId, navigation));
  };

  QVActionSheet.show({
    customView: (
      <View style={styles.sheet}>
        <SheetHeading title={t('chat_actions')} />
        <MenuRow
          isFirst
          isFlush
          icon="ic_consultations"
          label={t('show_consultation_recommendation')}
          onPress={showRecommendation}
        />
        <MenuRow isFlush hideArrow icon="ic_cancel_circle" label={t('end_offline_chat')} onPress={end} />
      </View>
    ),
  });
}

async function endOfflineChat(
  chatInfo: ChatInfo,
  serviceId: Promise<number | undefined>,
  navigation: Navigation,
): Promise<void> {
  const { consultationId, consultation_id = '' } = chatInfo;
  const isSameMember = rememberMember();
  const response = await closeOfflineChat({ consultation_id: consultationId });
  if (!isTaken(response)) return showAllResponseMessage(response);
  noteEndRead(consultationId);

  const rated = {
    consultation: { ...chatInfo, consultation_id, date_added: chatInfo.dateAdded ?? undefined },
    offlineChat: { serviceId: await serviceId },
  };
  showSuccessMessage(response);
  const isStillHere = navigation.isFocused();
  if (isStillHere) navigation.goBack();
  if (isStillHere || (await whenFree(isSameMember))) showRatingView(rated);
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingBottom: 12 },
});
