/*
 * Plays the doctor's side of a chat on timers. A started consultation opens its room, and the
 * lines of the first step go into the room's queue. `sayNext` takes them one by one, reading,
 * typing and speaking, and hands over to `wait` when the queue is empty. From there a text of the
 * member's or a long silence leads to the next step, and after the last step the consultation is
 * closed. `talks` holds the step, the queue and the one pending timer of a room.
 */
import { later } from '../clock';
import type { DoctorOnDuty } from '../consultations/doctor';
import type { LiveConsultation } from '../consultations/liveConsultation';
import { type Text, text } from '../reply';
import { type Chats, hasOfflineChat, type Room } from './rooms';
import { setOfflineChat } from './samples';

/**
 * With both delays a line takes 3 seconds, so the two opening lines come at 3 and 6 seconds. If
 * the member stays silent, the later steps end at 72, 138 and 201 seconds, and the consultation
 * closes at 205.
 */
const READS_AFTER = 1000;
const TYPES_FOR = 2000;
/** He goes on by himself when the member has been quiet for this long. */
const PATIENCE = 60_000;

const joined = text('انضم الطبيب إلى المحادثة', 'The doctor has joined the chat');

/** One step for each text of the member's. */
const steps: Text[][] = [
  [
    text('أهلًا بك، قرأت سؤالك.', 'Hello, I have read your question.'),
    text(
      'منذ متى بدأت الأعراض؟ ويمكن إرفاق صورة أو تقرير PDF إن وُجد.',
      'When did the symptoms begin? You can attach a photo or a PDF report if you have one.',
    ),
  ],
  [
    text('شكرًا. أحتاج إلى قياس حديث لضغط الدم.', 'Thank you. I need a recent blood pressure reading.'),
    text('checkLab_pressure-345', 'checkLab_pressure-345'),
  ],
  [
    text(
      'Paracetamol 500 mg حبة كل 8 ساعات لمدة 3 أيام، مع الراحة والإكثار من الماء.',
      'Take Paracetamol 500 mg every 8 hours for 3 days, rest, and drink plenty of water.',
    ),
    text('هل من سؤال آخر قبل أن أكتب التوصية؟', 'Is there anything else before I write my recommendation?'),
  ],
  [text('سأكتب التوصية الآن. سلامتك!', 'I will write my recommendation now. Get well soon!')],
];

const gotPhoto = text('وصلتني الصورة، شكرًا.', 'I have the photo, thank you.');
const gotDocument = text('وصلني التقرير، سأطّلع عليه الآن.', 'I have the report and will read it now.');
const laterAnswer = text(
  'وصلتني رسالتك. الخطة كما هي، وأنا هنا إن تغيّر شيء.',
  'I have your message. The plan stays as it is, and I am here if anything changes.',
);

/** What the doctor does in a chat by himself. A journey that holds him speaks for him through `chats`. */
export function scriptDoctor(doctor: DoctorOnDuty, chats: Chats): void {
  type Talk = { step: number; lines: Text[]; stop?: () => void };
  const talks = new Map<Room, Talk>();

  const liveOf = ({ consultation }: Room) =>
    consultation?.status === 'in_progress' ? (consultation as LiveConsultation) : undefined;

  // Makes the talk at first use, so a room that was filled before the script began starts at step
  // 0.
  function talkIn(room: Room): Talk {
    const talk = talks.get(room) ?? { step: 0, lines: [] };
    talks.set(room, talk);
    return talk;
  }

  function plan(room: Room, milliseconds: number, step: () => void): void {
    // A room has one timer. Planning anew drops the old one, which is how typing puts off the
    // doctor's next step.
    talkIn(room).stop?.();
    // The hold is looked at when the timer fires, not when it is set. A step that comes due during
    // a hold is dropped, not postponed.
    talkIn(room).stop = later(milliseconds, () => doctor.isHeld() || step());
  }

  // While he is speaking, new lines just join the queue and the running chain reaches them. A
  // second call of `sayNext` would cancel the timer of the line under way.
  function speak(room: Room, lines: Text[]): void {
    const talk = talkIn(room);
    const isSpeaking = talk.lines.length > 0;
    talk.lines.push(...lines);
    if (!isSpeaking) sayNext(room);
  }

  function sayNext(room: Room): void {
    const { lines } = talkIn(room);
    if (lines.length === 0) {
      wait(room);
      return;
    }
    plan(room, READS_AFTER, () => {
      chats.read(room, 'doctor');
      chats.type(room, 'doctor', true);
      plan(room, TYPES_FOR, () => {
        // The line leaves the queue only now, so a non-empty queue also means that he is still
        // reading or typing.
        const line = lines.shift() as Text;
        chats.type(room, 'doctor', false);
        chats.say(room, 'doctor', line[languageIn(room)]);
        sayNext(room);
      });
    });
  }

  // Without a running consultation no timer is set, and the room rests until the member writes.
  function wait(room: Room): void {
    const live = liveOf(room);
    if (!live) return;
    if (talkIn(room).step < steps.length) plan(room, PATIENCE, () => goOn(room));
    else plan(room, TYPES_FOR * 2, () => doctor.close('completed', live));
  }

  // Takes the current step and moves on. Past the last one it speaks nothing, which leads back to
  // `wait` and starts the 4 seconds before closing again.
  const goOn = (room: Room) => speak(room, steps[talkIn(room).step++] ?? []);

  chats.on((room, event) => {
    if (doctor.isHeld()) return;
    const isSpeaking = talkIn(room).lines.length > 0;
    // Both the start and the end of typing restart the wait, also the short one before closing.
    if (event.kind === 'typing' && event.who === 'member' && !isSpeaking) wait(room);
    if (event.kind !== 'message' || event.line.from !== 'member') return;
    const said = event.line.text;
    // An attachment is answered even while he is speaking, after the lines already queued, and
    // does not use up a step.
    if (said.includes('/cdn/')) speak(room, [/pdf/i.test(said) ? gotDocument : gotPhoto]);
    // Several texts in a row get one answer.
    else if (isSpeaking) return;
    else if (liveOf(room)) goOn(room);
    else speak(room, [laterAnswer]);
  });

  doctor.on('started', (one) => {
    if (one.medium !== 'Chat' || one.service_provider === 'opentok') return;
    const room = chats.open(String(one.consultation_id), one.member_id, one);
    chats.say(room, 'system', joined[one.language]);
    goOn(room);
  });

  doctor.on('closed', (one, ending) => {
    const room = chats.rooms.get(String(one.consultation_id));
    if (!room) return;
    // A timer left running would let him speak after the end.
    talkIn(room).stop?.();
    talks.delete(room);
    room.typing.doctor = false;
    // Set before `end`, so that listeners told of the end already find the offline chat open.
    if (ending === 'completed' && !hasOfflineChat(one)) setOfflineChat(one, true);
    chats.end(room);
  });
}

/** A live consultation's own, else that of the member's last words. */
function languageIn({ consultation, lines }: Room): 'ar' | 'en' {
  // Outside a running consultation one Arabic letter in the last text is enough for Arabic, and so
  // is having no text at all. Attachments are passed over because their links say nothing of the
  // language.
  if (consultation?.status === 'in_progress') return (consultation as LiveConsultation).language;
  const last = lines.findLast(({ from, text }) => from === 'member' && !text.includes('/cdn/'));
  return !last || /[ء-ي]/.test(last.text) ? 'ar' : 'en';
}
