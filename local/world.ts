import { startChats } from './chat/start';
import { sampleTimeline } from './clinics/samples';
import { sampleCommunity } from './community/samples';
import { createCalls } from './consultations/calls';
import { createDoctor } from './consultations/doctor';
import { writeRecommendations } from './consultations/recommend';
import { sampleAttachments } from './data/attachments';
import { sampleConfiguration } from './data/configuration';
import { sampleConsultations } from './data/consultations';
import { sampleAppointments } from './data/directory';
import { type SampleName, sampleMembers } from './data/members';
import { sampleNotifications } from './data/notifications';
import { samplePersons, samplePregnancies } from './data/persons';
import { sampleFeedingAlarms, sampleReminders } from './data/reminders';
import { sampleOrders } from './orders/history';
import { samplePayments } from './payments/records';
import { sampleProgrammes } from './programmes/samples';
import type { Row } from './query';
import type { Picture } from './questions/records';
import { sampleQuestions } from './questions/samples';
import { sampleBlogs } from './reading/blogs';
import { createRealtime } from './realtime/server';
import { sampleAddresses, sampleStore } from './store/records';
import type { Member, Notification, Person, Pregnancy, SentCode, StoredFile } from './types';

/** Everything the servers know. A test may read and change it; `reset()` of the service starts it afresh. */
export type World = ReturnType<typeof createWorld>;

export function createWorld() {
  const sample = sampleMembers();
  const realtime = createRealtime();
  const doctor = createDoctor(realtime);
  writeRecommendations(doctor);
  const consultations = sampleConsultations();
  return {
    /** The sample members by name, so that a test can say `world.sample.sara`. */
    sample: sample as Record<SampleName, Member>,
    members: Object.values(sample) as Member[],
    persons: samplePersons(sample) as Person[],
    pregnancies: samplePregnancies() as Pregnancy[],
    notifications: sampleNotifications() as Notification[],
    consultations,
    questions: sampleQuestions(),
    blogs: sampleBlogs(),
    questionPictures: [] as Picture[],
    community: sampleCommunity(sample.huda),
    store: sampleStore(),
    payments: samplePayments(),
    orders: sampleOrders(),
    programmes: sampleProgrammes(),

    realtime,
    doctor,
    calls: createCalls(doctor),
    chats: startChats(doctor, consultations),

    /** Whose messages and calls go to which phone. A logout ends all of its phone, whoever has registered it since. */
    phones: [] as { udid?: string; member_id?: number; rings: 'messages' | 'calls' }[],

    /** Uploaded files by id, and the records that lists show of them. */
    files: new Map<number, StoredFile>(),
    attachments: sampleAttachments(),

    verification: {
      /** Every phone receives this code; where the app asks for four digits, the first four do. */
      code: '123456',
      /** How long a code is good for, which is also how long the app waits before it offers another. */
      seconds: 120,
      /** Codes that one phone may ask for before it is told to wait. */
      most: 10,
      sent: [] as SentCode[],
      /** Numbers whose code was typed back. */
      proven: new Set<string>(),
      /** Tokens of reset mails, the newest last. */
      mails: [] as { email: string; token: string }[],
      /** What the challenge before a code answers with; null: it closes without a token. */
      challenge: 'challenge-passed' as string | null,
    },

    /** Magic links by the code at their end. */
    magicLinks: {
      chat: { member_id: 101, action: 'chat', redirect_url: '/consultation/new-consultation?body=صداع' },
      subscribe: { member_id: 102, action: 'subscribe', redirect_url: '/subscribe?id=1' },
      plain: { member_id: 101, action: 'login', redirect_url: '/' },
    } as Record<string, { member_id: number; action: string; redirect_url: string }>,

    configuration: sampleConfiguration(),

    /** Milestones that children reached. */
    reachedStages: [140, 141, 142, 600, 601, 602, 1200, 1202].map(
      (development_stage_id, place): Row => ({ id: 8501 + place, phr_id: 1054, development_stage_id }),
    ),
    drugReminders: sampleReminders(),
    lactationReminders: sampleFeedingAlarms(),
    appointments: sampleAppointments(),
    clinicTimeline: sampleTimeline(),
    clinicUploads: [] as Row[],
    addresses: sampleAddresses(),
    lastId: 50_000,
  };
}

/** The app looks for this text, so it is the same in both languages. */
export const PHONE_TAKEN = 'Mobile Already Registered.';

export const newId = (world: World): number => {
  world.lastId += 1;
  return world.lastId;
};

const digits = (phone: unknown): string => String(phone ?? '').replace(/\D/g, '');

/** Some screens send a number with its dialling code, others without it, with or without leading zeros. */
export function memberByPhone(world: World, phone: unknown): Member | undefined {
  const number = digits(phone).replace(/^0+/, '');
  if (number.length < 7) return undefined;
  return (
    world.members.find((member) => member.phone === number) ??
    world.members.find((member) => member.phone?.endsWith(number))
  );
}

/** The number as the servers keep it: the dialling code and the rest without its leading zeros. */
export function storedPhone(phone: unknown): string {
  const [code = '', ...rest] = String(phone ?? '')
    .replace('+', '')
    .trim()
    .split(' ');
  return `${digits(code)}${digits(rest.join('')).replace(/^0+/, '')}`.replace(/^0+/, '');
}

export const ownPhr = (world: World, member: Member): Person | undefined =>
  world.persons.find((person) => person.member_id === member.member_id && person.phr_relation_type_id === 5);
