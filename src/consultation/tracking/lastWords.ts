import { missedWords } from '#/consultation/chat/history/chatLog';
import {
  convertResponseToConsultation,
  isChat,
  metDoctor,
  missedTitle,
  wasMissed,
} from '#/consultation/shared/consultationRecord';
import { openScreens } from '#/consultation/shared/running';
import { navigate, stackRoutes } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { openOver } from '#/ui/overlays/openOver';
import { showToast } from '#/ui/overlays/toast';
import { placeOf } from './showing';

/**
 * They may be what counts, and the phone was closed, had no line, or showed something else. Who looks something up for the
 * doctor hears there that he has gone, and reads them once back at the tabs.
 */
export async function showLastWords(record: Consultation, hasEndedUnseen?: boolean): Promise<void> {
  const id = record.consultation_id;
  const isSameMember = rememberMember();
  const isMissed = wasMissed(record);
  const isIn = (...places: ReturnType<typeof placeOf>[]) => places.includes(placeOf(id, stackRoutes()));
  if (isIn('room') || !(isMissed || metDoctor(record))) return;
  const isOfChat = isChat(record.medium);
  const open = () => openOver(() => navigate('QVNewChat', convertResponseToConsultation(record)));
  // Who has talked on the phone knows that it is over, and of one that was missed without a line `tellOfVainWait` tells.
  if (isIn('elsewhere') && (isMissed ? !hasEndedUnseen : isOfChat)) {
    showToast(t(isMissed ? missedTitle(record) : 'conversationEnded'), {
      // The member may be with another.
      body: record.location?.name,
      onPress: isOfChat ? open : undefined,
    });
  }
  // A doctor who found nobody there may have written what to do at once. The chat reads again what can't be read yet.
  if (!isOfChat || (isMissed && (await missedWords(id, []))?.length === 0)) return;
  if (isIn('elsewhere')) await untilSeen(() => isIn('free', 'room'));
  if (isSameMember() && isIn('free', 'wait')) open();
}

/** Settles with the step that leads there, before anything else is asked. */
const untilSeen = (isThere: () => boolean) =>
  new Promise<void>((resolve) => {
    const stop = openScreens.subscribe(() => {
      if (!isThere()) return;
      stop();
      resolve();
    });
  });
