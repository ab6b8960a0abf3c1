/*
 * Ends a chat once the member has confirmed it. A live chat goes straight to the question; an
 * offline one first shows a sheet with two choices, and ending it leads to the same question. The
 * server is told after the confirmation, and only its success moves things on: a live chat emits
 * 'ChatClosed', an offline one leaves the screen and asks for a rating.
 */
import { Keyboard, View } from 'react-native';

import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { showRatingView } from '#/consultation/shared/popups';
import { whenFree } from '#/consultation/shared/whenFree';
import { cancelConference, closeOfflineChat, consultationInfo } from '#/core/endpoints';
import { events } from '#/core/events';
import type { Navigation } from '#/core/routes';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { SheetHeading } from './SheetHeading';

/** The header's one action: the end of a live chat, or the choices of an offline one. */
export function confirmClosed(chatInfo: ChatInfo, offlineChat: boolean, navigation: Navigation): void {
  Keyboard.dismiss();
  if (offlineChat) showChatActions(chatInfo, navigation);
  else askBeforeEnding(() => endLiveChat(chatInfo));
}

/**
 * Shared by both kinds of chat; `end` is what differs. Going back just closes the sheet.
 */
function askBeforeEnding(end: () => void): void {
  const confirm = (close: () => void) => {
    // The sheet closes before the request starts, so a second tap cannot send it again.
    close();
    end();
  };
  QVActionSheet.show({
    theme: 'theme3',
    title: t('titleEndChat'),
    body: t('bodyEndChat'),
    buttons: [
      { label: t('confirmCloseConsultation'), action: confirm },
      { label: t('back'), secondary: true, action: (close) => close() },
    ],
  });
}

async function endLiveChat({ consultationId = '' }: ChatInfo): Promise<void> {
  const response = await cancelConference({ consultation_id: consultationId });
  // Nothing is closed here directly: the listeners of the event do that. On a failure no event is
  // sent and the chat goes on.
  if (response.code === 200) events.emit('ChatClosed', { consultation_id: consultationId });
  else showAllResponseMessage(response);
}

/**
 * The request for the service id starts as the sheet opens, and its promise is passed along to the
 * end. By the time the member has confirmed, the answer has often come.
 */
function showChatActions(chatInfo: ChatInfo, navigation: Navigation): void {
  // Only the rating needs it, so the sheet does not wait for it.
  const serviceId = consultationInfo({
    id: chatInfo.consultation_id,
    expand: 'info,offlineChatService.offlineChatServiceRate,offlineChatService',
  }).then(({ code, data }) => (code === 200 ? data?.offlineChatService?.id : undefined));

  const showRecommendation = () => {
    // The sheet goes first, so that it does not lie over the details screen.
    QVActionSheet.hide();
    navigation.push('QVConsultationDetails', { consultationId: chatInfo.consultationId ?? '' });
  };
  const end = () => askBeforeEnding(() => endOfflineChat(chatInfo, serviceId, navigation));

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

/**
 * Closes the chat on the server, then leaves the screen and shows the rating. With any code but
 * 200 or 204 the member stays in the chat and sees the response.
 */
async function endOfflineChat(
  chatInfo: ChatInfo,
  serviceId: Promise<number | undefined>,
  navigation: Navigation,
): Promise<void> {
  const { consultationId, consultation_id = '' } = chatInfo;
  // Remembered before the first wait, because another member may be active by the time the rating
  // could be shown.
  const isSameMember = rememberMember();
  const response = await closeOfflineChat({ consultation_id: consultationId });
  if (response.code !== 200 && response.code !== 204) return showAllResponseMessage(response);

  const rated = {
    consultation: { ...chatInfo, consultation_id, date_added: chatInfo.dateAdded ?? undefined },
    offlineChat: { serviceId: await serviceId },
  };
  showSuccessMessage(response);
  // Read once and kept, since `goBack` changes the answer. If the member has already moved on,
  // going back would close some other screen.
  const isStillHere = navigation.isFocused();
  if (isStillHere) navigation.goBack();
  // From the chat itself the rating follows at once. Elsewhere it waits for `whenFree`, and is
  // dropped if that gives false.
  if (isStillHere || (await whenFree(isSameMember))) showRatingView(rated);
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingBottom: 12 },
});
