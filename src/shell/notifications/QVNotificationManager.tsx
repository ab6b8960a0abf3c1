import { useEffect } from 'react';
import { AppState } from 'react-native';
import { isWithDoctor, openScreens } from '#/consultation/shared/running';
import { stackRoutes } from '#/core/navigation';
import { begunHere } from '#/core/session/begunHere';
import { rememberMember } from '#/core/session/rememberMember';
import { onPhoneClock } from '#/core/session/serverClock';
import { useAppSelector } from '#/core/store/store';
import { doseText } from '#/core/text/doseText';
import { takerName } from '#/phr/shared/shortName';
import { notices } from '#/platform/notices';
import { keyValue } from '#/platform/storage/keyValue';
import { type PushMessage, push } from '#/platform/vendors/push';
import { followZone } from '#/shell/root/followZone';
import { showAlarm } from '#/ui/overlays/alarms';
import { showToast } from '#/ui/overlays/toast';
import { askAboutMissedDoses, callToDose } from './callToDose';
import { followMessage, isOfChat } from './followMessage';
import { handleNotification } from './handleNotification';
import { isOfNoChild } from './isOfNoChild';
import { withDay } from './notificationActions';
import { chatChannel, notificationPayload, unwrapped } from './notificationPayload';
import { isChat, isOpenChat } from './openNamed';
import { endCallNotices, sayDoctorsMessage } from './showDoctorsMessage';
import { trackReceived } from './trackReceived';

/** The first screen comes before the messages. */
const BEFORE_LISTENING = 500;

/** Who is looking away, or is in a hurry, finds them still there. */
const STAYING = [
  'lactationReminder',
  'vaccine_notification',
  // What a doctor has written
  'userPostCallNotification',
  'answer',
  'offlineChatRedirect',
  'labRequestInChat',
  // Appointments
  'consultation_reminder',
  'scheduled_consultation',
  'reject_scheduled_consultation',
  'QVBookingList',
];

/** Opens what a tapped push message names, and shows the messages that come while the app is open. */
export function QVNotificationManager() {
  useEffect(() => {
    push.initial().then((message) => message && openMessage(message));

    const ends: (() => void)[] = [];
    const timer = setTimeout(() => {
      let isRunning = false;
      ends.push(
        push.register((token) => void keyValue.set('deviceToken', token)),
        push.onMessage(showMessage),
        push.onTap((message) => openMessage(message, true)),
        // The one that started the app comes at once.
        notices.onTap((data) => openMessage({ data }, isRunning)),
      );
      isRunning = true;
    }, BEFORE_LISTENING);
    return () => {
      clearTimeout(timer);
      for (const end of ends) end();
    };
  }, []);

  const isMember = useAppSelector((state) => state.loggedUser !== null);
  useEffect(() => {
    if (!isMember) return;
    const look = () => {
      askAboutMissedDoses();
      endCallNotices();
    };
    look();
    const subscription = AppState.addEventListener('change', (state) => {
      // A dose is asked about once, and a restart would wipe that away.
      if (state === 'active') followZone().then((startsAnew) => startsAnew || look());
    });
    // Who came back to another page comes to the tabs later.
    let wasAtTabs = true;
    const unsubscribe = openScreens.subscribe(() => {
      const isAtTabs = openScreens.get().length === 0;
      if (isAtTabs && !wasAtTabs) followZone();
      wasAtTabs = isAtTabs;
    });
    return () => {
      subscription.remove();
      unsubscribe();
    };
  }, [isMember]);

  return null;
}

function openMessage(message: PushMessage, isRunning = false): void {
  const payload = payloadOf(message);
  followMessage(payload);
  handleNotification({ ...payload, ...(isRunning && { skipTimeouts: true }) });
}

function showMessage(message: PushMessage): void {
  const payload = payloadOf(message);
  followMessage(payload);
  const fields = notificationPayload(unwrapped(payload));
  const { redirect_to: kind, qvo_drug_reminder_id, phr_id } = fields;
  const chat = String(chatChannel(fields) ?? fields.consultation_id ?? '');
  if ((isOfChat(payload) && isReadHere(chat)) || isOfNoChild(kind, phr_id)) return;
  trackReceived(payload);

  const onPress = () => handleNotification({ ...payload, skipTimeouts: true });
  // A doctor who calls once more rings like the first time.
  if (kind === 'voipCall' && begunHere.has(fields.consultationId)) {
    onPress();
    return;
  }

  // What the phone itself would have shown comes first.
  const title = message.title || payload.title || payload.message || '';
  const body = message.body || payload.body;
  // Some messages carry data alone.
  if (!title && !body) return;
  const sentAt = Number(payload.sentAt) || Date.now();
  if (isOfChat(payload)) {
    const isSameMember = rememberMember();
    sayDoctorsMessage(fields).then((say) => {
      // Several from a doctor are one notice.
      if (isSameMember() && !isReadHere(chat))
        // Whoever stays with their doctor reads it afterwards.
        showAlarm({ kind: 'chat', id: chat, say, onPress, staysPressed: isWithDoctor });
    });
  } else if (kind === 'drugReminder')
    callToDose({ title, body, reminderId: qvo_drug_reminder_id, sentAt }, { ...payload, sentAt });
  else if (STAYING.includes(kind)) {
    // Two children are fed at one hour, and two questions answered in the same words.
    const say = () => ({ text: doseText(takerName(String(phr_id ?? '')), title), body });
    const id = kind === 'lactationReminder' ? phr_id : fields.redirect_id;
    showAlarm({ kind, id, sentAt, say, onPress });
  } else showToast(title, { body: withDay(body, sentAt), onPress });
}

/** The user reads these where they are. Another doctor's would be lost there. */
const isReadHere = (chat: string): boolean => stackRoutes().some(chat ? isOpenChat(chat) : isChat);

/** The texts that the phone would show and when it was sent, under the message's own fields. */
function payloadOf({ title, body, data, sentAt }: PushMessage): Record<string, string> {
  return {
    ...(title && { title }),
    ...(body && { body }),
    ...(sentAt && { sentAt: `${onPhoneClock(sentAt)}` }),
    ...data,
  };
}
