/*
 * Runs one chat with a doctor or a case manager from opening to end. The opening hook reads the
 * record and gives a stage; from these the screen picks a provider component, which connects and
 * reports messages and state through callbacks. What the member writes goes back through the
 * provider's ref, or by another way when no provider is mounted. An end reported by the provider,
 * by the ChatClosed event or by a later read goes through endChat, while the member's step out of
 * an ended chat is separate.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, LayoutAnimation, Platform, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { QVBridge } from '#/bridge/QVBridge';
import { QVOpenTok } from '#/consultation/calls/QVOpenTok';
import type {
  ChatInfo,
  ChatMessage,
  ChatProvider,
  ChatStateChange,
  SendMessage,
} from '#/consultation/chat/chatProvider';
import { ChatLogRows } from '#/consultation/chat/history/ChatLogRows';
import { addressOf } from '#/consultation/chat/messages';
import { chatKeyOf, keepUnsent, typedIn } from '#/consultation/chat/outbox';
import { QVRocketChat } from '#/consultation/chat/providers/QVRocketChat';
import { QVSendBird } from '#/consultation/chat/providers/QVSendBird';
import { sendUnseen } from '#/consultation/chat/providers/sendLeftTexts';
import { QVChatHeader, QVChatInputBox, QVChatTyping } from '#/consultation/chat/widgets';
import { accentOf } from '#/consultation/chat/widgets/accent';
import { FinishedBox } from '#/consultation/chat/widgets/FinishedBox';
import { closeRooms } from '#/consultation/flow/steps';
import { idOf, stageOf } from '#/consultation/shared/consultationRecord';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { closeIfCurrent } from '#/consultation/tracking/closeConsultation';
import { look, truth } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { useEvent } from '#/core/events';
import { navigationReset } from '#/core/navigation';
import type { Navigation, ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { begunHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import { keepForPlan } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { onKeyboardHeight } from '#/platform/views/keyboard';
import { useLostPhoto } from '#/ui/attachments/attachments';
import { QVButton } from '#/ui/buttons/QVButton';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useBackButton } from '#/ui/overlays/backButton';
import { Cover } from '#/ui/status/Cover';
import { QVLoader } from '#/ui/status/QVLoader';
import { useAnnouncement } from '#/ui/text/announcements';
import { ConnectingBar, OfflineHint, ReadFailed } from './ChatNotices';
import { showFollowUp } from './FollowUpSheets';
import { dueFollowUp } from './followUps';
import { MessageList } from './MessageList';
import { type ChatParams, useOpening } from './opening';
import { useHeardAnswers } from './useHeardAnswers';

/**
 * Offline chats take sendbird whatever their record says. A service that is not listed gives
 * undefined, and then no provider is mounted.
 */
const providers = { rocket: QVRocketChat, sendbird: QVSendBird, opentok: QVOpenTok };

/** The chat with a doctor, live or offline, and with a programme's case manager. */
export function QVNewChat({ navigation, route }: ScreenProps<ChatParams>) {
  // The flow drops its request when the chat ends, and the ended chat is still shown.
  const [request] = useState(() => Constants.store?.getState().consultation ?? {});
  // An empty parameter object counts as none, so the flow's own request is used.
  const params: ChatParams = Object.keys(route.params ?? {}).length > 0 ? route.params : request;
  // The key gives another chat a new component, so messages, flags and typed text do not carry
  // over from the one before.
  return <Chat key={chatKeyOf(params)} params={params} navigation={navigation} />;
}

function Chat({ params, navigation }: { params: ChatParams; navigation: Navigation }) {
  const hasAccess = useAppSelector((state) => Boolean(state.loggedUser?.canAccessService));
  const provider = useRef<ChatProvider>(null);
  // A ref and not state, since nothing drawn depends on it.
  const isMemberTyping = useRef(false);
  const [messages, setMessages] = useState<ChatMessage[]>([]);
  const [loadingMessages, setLoadingMessages] = useState(true);
  const [isAlive, setIsAlive] = useState(true);
  const [isTyping, setIsTyping] = useState(false);
  const [chatEnded, setChatEnded] = useState(false);
  const chatKey = chatKeyOf(params);
  const [leftText] = useState(() => typedIn(chatKey));

  // Looks for a due follow-up once the opening has a result, and leaves out chats that are over,
  // failed or closed.
  const opening = useOpening(params, async ({ stage, chatInfo, offlineChat, offlineChatClosed }) => {
    if (stage === 'over' || stage === 'failed' || chatEnded) return;
    // Nobody would read the answer.
    if (offlineChat && offlineChatClosed) return;
    const followUp = await dueFollowUp(chatInfo);
    // The lookup takes time, and the member may have gone to another screen meanwhile. The sheet
    // would then open over that one.
    if (followUp && navigation.isFocused()) showFollowUp(followUp, chatInfo, sendMessage);
  });
  const { chatInfo, offlineChat, offlineChatClosed, stage } = opening;
  const { cdmChatService, patient } = chatInfo;
  const hasRoom = Boolean(chatInfo.chat || cdmChatService);
  // The location is asked when there is no doctor at all. A doctor without a name gives the
  // general word, not the location's name.
  const speaker = (chatInfo.doctor ?? chatInfo.location)?.name || t('doctor');
  useHeardAnswers(messages, !loadingMessages, speaker);
  useAnnouncement(chatEnded ? t('conversationEnded') : '');
  const isClosed = chatEnded || stage === 'over';
  const kind = offlineChat ? 'sendbird' : chatInfo.serviceProvider;
  const Provider = providers[kind as keyof typeof providers] as typeof QVSendBird | undefined;
  // A video carries no messages, so an input under it would send nowhere.
  const isWritten = hasRoom && kind !== 'opentok';
  // The ref is null before the provider mounts and after the screen is left, for example when a
  // photo is ready late. A written chat then sends without it; a video sends nothing.
  const sendMessage: SendMessage = (...message) => {
    if (provider.current) provider.current.sendMessage?.(...message);
    else if (isWritten) sendUnseen(chatInfo, kind === 'rocket', ...message);
  };
  const place = `chat ${chatKey}`;
  const isReady = isWritten && !loadingMessages && !isClosed;
  // A photo left over from before waits until the messages are loaded and the chat is known to be
  // open.
  useLostPhoto(place, (photo) => sendMessage(addressOf(photo), [], photo), isReady);
  // No camera and no microphone open for a video that is found to be over.
  const hasProvider = isWritten || (hasRoom && stage !== 'over');
  // A slip of the thumb must not leave the doctor.
  const isHeld = Boolean(cdmChatService) || begunHere.has(chatInfo.consultationId);
  // The empty handler swallows the back press. It is in force for a programme's chat and for one
  // begun on this phone, and is released when the chat closes.
  useBackButton(isHeld && hasProvider && !offlineChat && !isClosed, () => {});

  // The member may be waiting for another doctor while an offline chat ends, or an old push opens an ended one.
  const closeOwnConsultation = () => closeIfCurrent(chatInfo.consultationId);

  // One end can be reported twice, for instance by the provider and then by a read, so whatever is
  // added here has to bear a second run.
  const endChat = () => {
    QVBridge.chatClose?.();
    setChatEnded(true);
    closeOwnConsultation();
    provider.current?.disconnect?.();
  };

  const onChangeState = ({ action, state }: ChatStateChange) => {
    if (action === 'isTyping') setIsTyping(state);
    // A state of false is ignored: a chat that has ended is not opened again from here.
    if (action === 'isClosed' && state) endChat();
    if (action !== 'isAlive') return;
    QVBridge[state ? 'chatOpen' : 'chatClose']?.();
    setIsAlive(state);
  };

  const onMessagesChange = (list: ChatMessage[]) => {
    setMessages(list);
    // An empty list also ends the loading, as a new chat may have no messages yet.
    setLoadingMessages(false);
  };

  // Passes on changes only. A call for each keystroke, such as true, true, false, reaches the
  // provider as true, false.
  const sendTyping = (state: boolean) => {
    if (state === isMemberTyping.current) return;
    isMemberTyping.current = state;
    provider.current?.sendTyping?.(state);
  };

  const leaveEndedChat = () => {
    provider.current?.disconnect?.();
    closeRooms(chatInfo.consultationId);
    closeOwnConsultation();
  };

  const { latest } = useTinyStore(truth);
  // The shared record may belong to another consultation, so the ids must match before it ends
  // this chat. Offline chats are left out, because their consultation is already over while they
  // run.
  const isEndKnown =
    !offlineChat && latest && stageOf(latest) === 'over' && isSameId(idOf(latest), chatInfo.consultationId);
  // Lets the effect depend on isEndKnown alone and still call the endChat of the latest render.
  const takeEnd = useEffectEvent(endChat);
  useEffect(() => void (isEndKnown && takeEnd()), [isEndKnown]);

  useEvent('ChatClosed', endChat);
  useEffect(() => {
    trackEvent('ChatRoom Presented');
    look();
    QVBridge.chatOpen?.();
    return () => QVBridge.chatClose?.();
  }, []);

  // The order of the checks decides. A closed live chat gets its button first, also for a video;
  // the plan comes before the closed state, so a member without access is led to subscribe even if
  // the offline chat has ended.
  const bottom = () => {
    if (isClosed && !offlineChat && !cdmChatService) {
      return <QVButton label={t('continue')} onPress={leaveEndedChat} containerStyle={styles.continue} />;
    }
    if (!isWritten) return null;
    // A live chat may have used up the plan that has paid for it.
    const isPaidFor = hasAccess || !(offlineChat || cdmChatService);
    if (!isPaidFor) return <FinishedBox hasAccess={false} onPress={() => subscribeAndReturn(chatInfo)} />;
    if (offlineChat && (offlineChatClosed || isClosed)) {
      return <FinishedBox hasAccess onPress={() => showConsultationMediums()} />;
    }
    return (
      <QVChatInputBox
        place={place}
        defaultValue={leftText}
        onRest={(typed) => keepUnsent(chatKey, { typed })}
        onSendMessage={sendMessage}
        sendTyping={sendTyping}
        offlineChat={offlineChat}
        disabled={kind === 'sendbird' && !isAlive}
        fromCdm={cdmChatService}
      />
    );
  };

  // Waiting for messages makes sense when a provider is there to report them. Without that
  // condition a video or an unknown service would keep the loader up for good.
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
      {offlineChat && !offlineChatClosed && !isClosed && <OfflineHint />}
      {!isAlive && !isClosed && <ConnectingBar />}
      <View style={styles.body}>
        {hasProvider && Provider && (
          <Provider
            ref={provider}
            chatInfo={chatInfo}
            offlineChat={offlineChat}
            onChangeState={onChangeState}
            onMessagesChange={onMessagesChange}
            onDoneLoading={() => setLoadingMessages(false)}
          />
        )}
        {isWritten && (
          <MessageList
            messages={messages}
            speaker={speaker}
            phrId={patient?.phr_id ?? patient?.phrId ?? chatInfo.phr?.phr_id}
            takesReading={!(offlineChat && offlineChatClosed)}
            cdmChatService={cdmChatService}
            sendMessage={sendMessage}
          />
        )}
        {stage === 'over' && !hasRoom && <ChatLogRows consultationId={chatInfo.consultationId ?? ''} />}
        {isWritten && <QVChatTyping isAlive={isAlive} isTyping={isTyping && !isClosed} />}
        {stage === 'failed' && (
          <ReadFailed
            message={getErrorMsg(opening.failure)}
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
  // The effect returns what onKeyboardHeight returns, so React calls it as the clean-up when the
  // screen goes.
  useEffect(
    () =>
      onKeyboardHeight((height) => {
        // Has to come before the state is set, because it animates the next layout change.
        if (Platform.OS === 'ios') LayoutAnimation.easeInEaseOut();
        setKeyboardHeight(height);
      }),
    [],
  );
  // The larger of the two, not their sum, as the keyboard covers the inset: a keyboard of 300 over
  // an inset of 34 gives 300, and 34 once it is closed.
  return <View style={{ height: Math.max(keyboardHeight, bottom) }} />;
}

/**
 * Keeps the way back before the navigation is reset, since the reset drops this screen. An offline
 * chat is wrapped as { offlineChat }, the form in which it is opened, while a programme's chat is
 * itself the parameters.
 */
function subscribeAndReturn(chatInfo: ChatInfo): void {
  const params = chatInfo.cdmChatService ? chatInfo : { offlineChat: chatInfo };
  Constants.store?.dispatch(keepForPlan({ name: 'QVNewChat', params }));
  navigationReset('CallDoctorTab', { index: 0, routes: [{ name: 'QVSubscriptionOverview' }] });
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  body: { flex: 1 },
  continue: { margin: 16, marginTop: 8 },
});
