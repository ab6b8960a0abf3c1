import { addConsultation, linkPatient } from '../../../local/consultations/liveConsultation';
import { sampleEnrolments } from '../../../local/programmes/samples';
import type { Member } from '../../../local/types';
import { ownPhr, type World } from '../../../local/world';
import type { Moment } from '../../../src/core/records/moments';
import type { Samples, Setting } from '../sample';

/** A chat that the doctor has just begun, and the parameters with which the flow opens it. */
export function runningChat(
  world: World,
  member: Member,
  provider: 'sendbird' | 'rocket',
  language: 'ar' | 'en' = 'ar',
) {
  const one = addConsultation(world, member, { question: 'صداع منذ يومين', medium: 'Chat', language });
  const person = ownPhr(world, member);
  if (person) linkPatient(world, one, person);
  world.doctor.chatProvider = provider;
  world.doctor.receive(one);
  world.doctor.start(one);
  const { chatUserId, groupId } = one.info.chat as { chatUserId: string; groupId: string };
  return {
    id: one.consultation_id,
    medium: 'Chat',
    serviceProvider: provider,
    dateAdded: one.accepted_date as unknown as Moment,
    doctor: { name: language === 'ar' ? 'د. باسل قاسم' : 'Dr Basel Qasem' },
    patient: { phrId: person?.phr_id, name: person?.name },
    chat: { chatUserId, groupId, endChatTime: Date.now() + 15 * 60_000 },
  };
}

const offlineId = ({ member }: Setting) => (member.member_id === 104 ? 3003 : 3001);

function live(provider: 'sendbird' | 'rocket') {
  return (setting: Setting) => {
    setting.world.doctor.hold();
    return runningChat(setting.world, setting.member, provider);
  };
}

export const chatSamples = {
  QVNewChat: [
    // Before those that run: the way back to them would lie over it.
    { name: 'offline', params: (setting) => ({ offlineChat: { consultation_id: offlineId(setting) } }) },
    // The member leaves a running chat by ending it.
    { name: 'hosted', isOneWay: true, params: live('sendbird') },
    { name: 'live', isOneWay: true, params: live('rocket') },
    {
      name: 'programme',
      as: 'sara',
      params: () => {
        const chatService = sampleEnrolments()[0]?.chatService;
        const cdmChatService = { ...chatService, date_added: chatService?.date_added as unknown as Moment };
        const location = { name: 'د. هند الزين' };
        return {
          cdmChatService,
          groupId: cdmChatService.group_id,
          serviceProvider: 'sendbird',
          location,
        };
      },
    },
  ],
  QVChatLog: [
    { params: (setting) => ({ consultationId: offlineId(setting) }) },
    { name: 'offline', as: 'sara', params: () => ({ consultationId: 3002, offlineChat: {} }) },
  ],
  QVOfflineChatList: [{}, { name: 'empty', as: 'huda' }],
} satisfies Samples;
