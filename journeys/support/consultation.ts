import { expect, type Page } from '@playwright/test';

import {
  addConsultation,
  type LiveConsultation,
  linkPatient,
} from '../../local/consultations/liveConsultation';
import type { SampleName } from '../../local/data/members';
import type { LocalService } from '../../local/service';
import { ownPhr } from '../../local/world';
import { topRoute } from './find';

type Asking = {
  /** Who is signed in on the page. */
  member?: SampleName;
  medium?: 'Chat' | 'GSM';
  /** The member's own record, unless another is named. */
  phrId?: number;
  question?: string;
};

type Provider = 'sendbird' | 'rocket' | 'opentok' | 'phone';

/**
 * Brings a member who is signed in to the waiting room, as a start of the app would. The doctor is held: the journey
 * goes on with `service.world.doctor.accept()`, `.start()` and `.close()`.
 */
export async function waitForDoctor(
  page: Page,
  { world }: LocalService,
  { member = 'sara', medium = 'Chat', phrId, question = 'أشعر بصداع ودوار منذ يومين.' }: Asking = {},
): Promise<LiveConsultation> {
  const asker = world.sample[member];
  const patient = phrId ? world.persons.find((one) => one.phr_id === phrId) : ownPhr(world, asker);
  if (!patient) throw new Error(`${member} has no such person.`);
  const language = new URL(page.url()).searchParams.get('lang') === 'en' ? 'en' : 'ar';
  const consultation = addConsultation(world, asker, { question, medium, language });
  linkPatient(world, consultation, patient);
  world.doctor.hold();
  world.doctor.receive(consultation);

  await page.evaluate(async (id) => {
    journeyHandle.begunHere(id);
    await journeyHandle.checkLastConsultation();
  }, consultation.consultation_id);
  await expect.poll(() => world.realtime.listeners(consultation.pusherConnection.channel_name)).toBe(1);
  return consultation;
}

/** The same, and on into the chat or the call. A call by "phone" stays in the waiting room. */
export async function talkToDoctor(
  page: Page,
  service: LocalService,
  { provider = 'sendbird', ...asking }: Omit<Asking, 'medium'> & { provider?: Provider } = {},
): Promise<LiveConsultation> {
  const { doctor } = service.world;
  const isChat = provider === 'sendbird' || provider === 'rocket';
  if (isChat) doctor.chatProvider = provider;
  else doctor.callProvider = provider;

  const consultation = await waitForDoctor(page, service, { ...asking, medium: isChat ? 'Chat' : 'GSM' });
  doctor.start();
  if (provider !== 'phone') await expect.poll(() => topRoute(page)).toBe(isChat ? 'QVNewChat' : 'QVVoIPPage');
  return consultation;
}
