import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, LayoutAnimation, Platform, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { QVOpenTok } from '#/consultation/calls/QVOpenTok';
import { type ChatInfo, MSG_STATUS } from '#/consultation/chat/chatProvider';
import { ChatLogRows } from '#/consultation/chat/history/ChatLogRows';
import { noteEndRead } from '#/consultation/chat/history/unreadMessages';
import { addressOf, unansweredIn, withQuestion } from '#/consultation/chat/messages';
import { chatKeyOf, keepUnsent, typedIn } from '#/consultation/chat/outbox';
import { QVRocketChat } from '#/consultation/chat/providers/QVRocketChat';
import { QVSendBird } from '#/consultation/chat/providers/QVSendBird';
import { accentOf } from '#/consultation/chat/widgets/accent';
import { FinishedBox } from '#/consultation/chat/widgets/FinishedBox';
import { QVChatHeader } from '#/consultation/chat/widgets/QVChatHeader';
import { QVChatInputBox } from '#/consultation/chat/widgets/QVChatInputBox';
import { QVChatTyping } from '#/consultation/chat/widgets/QVChatTyping';
import { useLeftConsultation } from '#/consultation/shared/running';
import { askDoctorAbout } from '#/consultation/shared/showConsultationMediums';
import { navigate, navigationReset } from '#/core/navigation';
import type { Navigation, ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { keepForPlan } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { takerName } from '#/phr/shared/shortName';
import { onKeyboardHeight } from '#/platform/views/keyboard';
import { useLostPhoto } from '#/ui/attachments/attachments';
import { useIsInFront } from '#/ui/hooks/useIsInFront';
import { Cover } from '#/ui/status/Cover';
import { QVLoader } from '#/ui/status/QVLoader';
import { ConnectingBar, Notices, OfflineHint, ReadFailed } from './ChatNotices';
import { ChatOver } from './ChatOver';
import { showFollowUp } from './FollowUpSheets';
import { dueFollowUp } from './followUps';
import { MessageList } from './MessageList';
import { type ChatParams, useOpening } from './opening';
import { useHeardAnswers } from './useHeardAnswers';
import { useRoom } from './useRoom';

const providers = { rocket: QVRocketChat, sendbird: QVSendBird, opentok: QVOpenTok };

/** The chat with a doctor, live or offline, and with a programme's case manager. */
export function QVNewChat({ navigation, route }: ScreenProps<ChatParams>) {
  // The flow drops its request when the chat ends, and the ended chat is still shown.
  const [request] = useState(() => Constants.store?.getState().consultation ?? {});
  const params: ChatParams = Object.keys(route.params ?? {}).length > 0 ? route.params : request;
  return <Chat key={chatKeyOf(params)} params={params} navigation={navigation} />;
}

function Chat({ params, navigation }: { params: ChatParams; navigation: Navigation }) {
  const hasAccess = useAppSelector((state) => Boolean(state.loggedUser?.canAccessService));
  const hasLeftDoctor = useLeftConsultation() !== null;
  const chatKey = chatKeyOf(params);
  const [leftText] = useState(() => typedIn(chatKey));

  const opening = useOpening(params);
  const { chatInfo, offlineChat, offlineChatClosed, stage } = opening;
  const { cdmChatService, patient } = chatInfo;
  const room = useRoom(chatInfo, offlineChat);
  const { kind, hasRoom, isWritten, messages, loadingMessages, isAlive, chatEnded, sendMessage } = room;
  const speaker = (chatInfo.doctor ?? chatInfo.location)?.name || t('doctor');
  const phrId = patient?.phr_id ?? patient?.phrId ?? chatInfo.phr?.phr_id;
  useHeardAnswers(messages, {
    chatKey,
    isLoaded: !loadingMessages,
    hasEnded: chatEnded,
    speaker,
    patient: takerName(phrId),
    comeBack: () => navigate('QVNewChat', params),
  });
  const isClosed = chatEnded || stage === 'over';
  const isOfflineOver = offlineChat && (offlineChatClosed || isClosed);
  const unanswered = isOfflineOver ? unansweredIn(messages, chatInfo) : undefined;
  const isTold = useIsInFront() && unanswered !== undefined;
  useEffect(() => {
    if (isTold) noteEndRead(chatInfo.consultationId);
  }, [isTold, chatInfo.consultationId]);
  const Provider = providers[kind as keyof typeof providers] as typeof QVSendBird | undefined;
  const followUp = useEffectEvent(async () => {
    // Nobody would read the answer, or it can't be written.
    if (isClosed || offlineChatClosed || !hasAccess) return;
    const due = await dueFollowUp(chatInfo, messages);
    if (due && navigation.isFocused()) showFollowUp(due, chatInfo, sendMessage);
  });
  const isOfflineRead = offlineChat && stage === 'read' && !loadingMessages;
  useEffect(() => void (isOfflineRead && followUp()), [isOfflineRead]);
  const place = `chat ${chatKey}`;
  const isReady = isWritten && !loadingMessages && !isClosed;
  useLostPhoto(place, (photo) => sendMessage(addressOf(photo), [], photo), isReady);

  const bottom = () => {
    if (isClosed && !offlineChat && !cdmChatService) {
      return (
        <ChatOver
          consultationId={chatInfo.consultationId ?? ''}
          chatKey={chatKey}
          isUnheard={messages.some(({ sentStatus }) => sentStatus === MSG_STATUS.FAILED)}
          hasJustEnded={chatEnded}
          onClose={room.leaveEndedChat}
        />
      );
    }
    if (!isWritten) return null;
    // A doctor who is there is answered, though the plan has ended or is used up since this was asked or booked.
    const isPaidFor = hasAccess || !(offlineChat || cdmChatService);
    if (!isPaidFor) {
      const subscribe = () => subscribeAndReturn(chatInfo);
      return <FinishedBox hasAccess={false} {...{ chatKey, unanswered }} onPress={subscribe} />;
    }
    if (isOfflineOver) return <FinishedBox hasAccess {...{ chatKey, unanswered }} onPress={askDoctorAbout} />;
    return (
      <QVChatInputBox
        place={place}
        defaultValue={leftText}
        onRest={(typed) => keepUnsent(chatKey, { typed })}
        onSendMessage={sendMessage}
        sendTyping={room.sendTyping}
        offlineChat={offlineChat}
        disabled={kind === 'sendbird' && !isAlive}
        fromCdm={cdmChatService}
      />
    );
  };

  const isLoading = !isClosed && loadingMessages && (stage === 'reading' || Boolean(isWritten && Provider));

  return (
    <View style={styles.page}>
      <QVChatHeader
        chatInfo={chatInfo}
        chatEnded={chatEnded}
        offlineChat={offlineChat}
        offlineChatClosed={offlineChatClosed}
        navigation={navigation}
      />
      {!isAlive && !isClosed && <ConnectingBar />}
      <Notices>
        {hasAccess && (cdmChatService || (offlineChat && !offlineChatClosed && !isClosed)) && (
          <OfflineHint chatKey={chatKey} />
        )}
        {hasLeftDoctor && <QVWaitingDoctorBanner innerPages isInChat />}
      </Notices>
      <View style={styles.body}>
        {hasRoom && Provider && <Provider {...room.inputs} isClosed={isClosed} />}
        {isWritten && (
          <MessageList
            messages={withQuestion(messages, chatInfo.questionBody)}
            speaker={speaker}
            phrId={phrId}
            isOpen={!isClosed && !(offlineChat && offlineChatClosed)}
            cdmChatService={cdmChatService}
            sendMessage={sendMessage}
          />
        )}
        {stage === 'over' && !hasRoom && <ChatLogRows consultationId={chatInfo.consultationId ?? ''} />}
        {isWritten && <QVChatTyping isAlive={isAlive} isTyping={room.isTyping && !isClosed} />}
        {stage === 'failed' && (
          <ReadFailed
            failure={opening.failure}
            consultationId={chatInfo.consultationId}
            onRetry={opening.retry}
            onBack={navigation.goBack}
          />
        )}
        {isLoading && cdmChatService && (
          <Cover>
            <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={accentOf(cdmChatService)} />
          </Cover>
        )}
        <QVLoader visible={isLoading && !cdmChatService} />
      </View>
      {bottom()}
      <KeyboardRoom />
    </View>
  );
}

/** The app draws to the screen's edge, also under the keyboard. */
function KeyboardRoom() {
  const [keyboardHeight, setKeyboardHeight] = useState(0);
  const { bottom } = useSafeAreaInsets();
  useEffect(
    () =>
      onKeyboardHeight((height) => {
        if (Platform.OS === 'ios') LayoutAnimation.easeInEaseOut();
        setKeyboardHeight(height);
      }),
    [],
  );
  return <View style={{ height: Math.max(keyboardHeight, bottom) }} />;
}

function subscribeAndReturn(chatInfo: ChatInfo): void {
  const params = chatInfo.cdmChatService ? chatInfo : { offlineChat: chatInfo };
  Constants.store?.dispatch(keepForPlan({ name: 'QVNewChat', params }));
  navigationReset('CallDoctorTab', { index: 0, routes: [{ name: 'QVSubscriptionOverview' }] });
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  body: { flex: 1 },
});
