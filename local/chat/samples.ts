/*
 * Fills the chats with conversations for the sample consultations and programme enrolments. Lines
 * go through `chats.say` like real ones, with their times set in the past, so they get rising ids
 * and would reach a listener that was already there. The order of filling and reading decides what
 * is unread: what is said after `chats.read` counts as new.
 */
import { now } from '../clock';
import { sampleEnrolments } from '../programmes/samples';
import type { Row } from '../query';
import type { Chats, Line, Room } from './rooms';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

type Said = [from: Line['from'], text: string];

/** What came after a sample consultation. One that is still open ends with messages that the member has not read. */
const offlineChats: Record<number, { isActive: boolean; lines: Said[] }> = {
  3001: {
    isActive: true,
    lines: [
      ['doctor', 'كيف كانت قراءات السكر هذا الأسبوع؟'],
      ['doctor', 'checkLab_bloodSugar-302'],
    ],
  },
  3002: { isActive: false, lines: [['system', 'انتهت المحادثة']] },
  3003: { isActive: true, lines: [['doctor', 'هل خفّ الدوار بعد الراحة؟']] },
};

/** What the case managers wrote, by the enrolled person. */
const programmeChats: Record<number, Said[]> = {
  1010: [
    ['doctor', 'مرحبًا، أنا مديرة حالتك في برنامج السكري.'],
    ['doctor', 'checkLab_weight-304'],
  ],
  1014: [['doctor', 'كيف كانت قراءات الوالد بعد تعديل الجرعة؟']],
};

/**
 * Puts a new record in place of the old one on the row itself, with the flag as 1 or 0.
 */
export function setOfflineChat(consultation: Row, isActive: boolean): void {
  consultation.offlineChatService = { id: consultation.consultation_id, is_active: Number(isActive) };
}

/** Gives the sample consultations and programmes their conversations. */
export function addSampleChats(chats: Chats, consultations: Row[]): void {
  function fill(room: Room, from: number, lines: Said[]): void {
    // The given `at` overrides the present time in `say`. A chat that began at 10:00 has its fifth
    // line at 10:04.
    for (const [place, [who, text]] of lines.entries())
      chats.say(room, who, text, { at: from + place * MINUTE });
  }

  for (const one of consultations) {
    const offline = offlineChats[Number(one.consultation_id)];
    // A closed consultation of another medium gets a room too if an offline chat followed it.
    if (one.status !== 'closed' || (one.medium !== 'Chat' && !offline)) continue;
    const room = chats.open(String(one.consultation_id), Number(one.member_id), one);
    // The stored time has no zone, and the added `Z` makes it UTC whatever the machine's zone is.
    const began = Date.parse(`${one.date_added}Z`);
    fill(room, began, [
      ['system', 'انضم الطبيب إلى المحادثة'],
      ['member', String((one.serviceQuestion as Row).question_body)],
      ['doctor', 'أهلًا بك. منذ متى بدأ ذلك؟ وهل من فحوصات حديثة؟'],
      ['member', 'منذ 3 أيام تقريبًا، وآخر تحليل HbA1c كان 7.4'],
      ['doctor', 'شكرًا. كتبت التوصية، ويمكن مراسلتي هنا عند الحاجة.'],
    ]);
    // Both have read the consultation itself. The offline lines come after this, so 3001 shows 2
    // unread messages and 3003 shows 1, while the system's line in 3002 doesn't count.
    chats.read(room, 'member');
    chats.read(room, 'doctor');
    if (!offline) continue;
    setOfflineChat(one, offline.isActive);
    // An open chat has its last words a few hours before the start of the service, and a closed
    // one two days after the consultation began.
    fill(room, offline.isActive ? now() - 3 * HOUR : began + 48 * HOUR, offline.lines);
  }

  for (const { member_id, phr_id, chatService } of sampleEnrolments()) {
    // No consultation is given, so the room counts as open for good. An enrolled person without
    // lines here gets an empty room.
    fill(chats.open(chatService.group_id, member_id), now() - 26 * HOUR, programmeChats[phr_id] ?? []);
  }
}
