/*
 * Reads three stored entries and opens what each one names. readRedirects only reads; the text it
 * returns is handed to the matching opener, which also sees to the removal of its entry. They
 * share Constants.hashRedirectPending: while it is set, the follow-up and the subscription return
 * early and keep their entries.
 */
import { askDoctor } from '#/consultation/shared/askDoctor';
import type { MediumButton } from '#/consultation/shared/offeredMediums';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { navigate } from '#/core/navigation';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { readJson } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

const FOLLOW_UP = 'FollowUpAutoLogin';
const SUBSCRIPTION = 'subscriptionRedirect';
const CONSULTATION = '@consultationRedirect';

type FollowUp = { consultationId: string; attachmentId?: string; redirect_to?: string };
type ConsultationStart = { medium?: string; questionBody?: string };

/** What a magic link has left to be opened once its sign-in has restarted the app. */
export async function readRedirects() {
  const [followUp, subscription, consultation] = await Promise.all(
    ([FOLLOW_UP, SUBSCRIPTION, CONSULTATION] as const).map(keyValue.get),
  );
  return { followUp, subscription, consultation };
}

export function openFollowUp(stored: string): void {
  if (Constants.hashRedirectPending) return;
  const { consultationId, attachmentId, redirect_to } = readJson<FollowUp>(stored) ?? {};
  if (consultationId) {
    const params = { consultationId, followup: !redirect_to, attachmentId, redirect_to };
    navigate('QVConsultationDetails', params);
  }
  // Also reached when the entry holds no consultation id, so that a useless one does not come back
  // at each start.
  keyValue.remove(FOLLOW_UP);
}

export function openSubscription(address: string): void {
  if (Constants.hashRedirectPending) return;
  // The entry is removed by the callback, so it stays stored until the handler calls it.
  upward.handleOpenSubscription(currentMember() !== null, address, () => keyValue.remove(SUBSCRIPTION));
}

/** Begins by the link's medium, with its question. Where that medium is not open, the member chooses one. */
export function openConsultation(stored: string, mediums: MediumButton[]): void {
  const { medium, questionBody } = readJson<ConsultationStart>(stored) ?? {};
  const open = mediums.find(({ type }) => type.toLowerCase() === String(medium).toLowerCase());
  if (open && !Constants.hashRedirectPending) {
    // Set before the doctor is asked, so that an opener called later does not navigate over this
    // consultation.
    Constants.hashRedirectPending = true;
    QVActionSheet.hide();
    askDoctor(open.type, questionBody);
  } else {
    showConsultationMediums();
  }
  // Removed on both paths, also when the member still has to choose a medium.
  keyValue.remove(CONSULTATION);
}
