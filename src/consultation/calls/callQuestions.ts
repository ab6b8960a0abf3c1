import { isOwnHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';

/**
 * A call rings on all phones of the account, and nothing tells a phone that another has answered. So the first answer is
 * silence, and the end is said to be the whole consultation's.
 */
export function asksToReject(
  id: string,
  isBooked: boolean,
): Promise<'silence' | 'end' | 'accept' | undefined> {
  // A booked doctor is answered on whichever phone is at hand, and who refuses him would wait for his next call.
  const [title, end, body] = isBooked
    ? (['cantTalkNow', 'cancelBookingTitle', 'cancelGivesUpAppointment'] as const)
    : isOwnHere(id)
      ? (['cantTalkNow', 'cancelConsultation', 'cancelKeepsQuestion'] as const)
      : (['endsForEverybody', 'voip_end'] as const);
  return askWhich(
    t(title),
    [
      [t('silenceHere'), 'silence'],
      [t(end), 'end'],
      [t('voip_accept'), 'accept'],
    ],
    body && t(body),
  );
}

/** Who talks to the doctor alone ends it. Who has come into a call of their family may leave it to them. */
export async function asksToEnd(mayBeShared: boolean): Promise<'leave' | 'end' | undefined> {
  if (mayBeShared) {
    const answers: [string, 'leave' | 'end' | undefined][] = [
      [t('goOnTalking'), undefined],
      [t('somebodyElseTalks'), 'leave'],
      [t('voip_end'), 'end'],
    ];
    return askWhich(t('endsForEverybody'), answers, t('endsOnAllPhones'));
  }
  const isEnd = await askWhether({
    title: t('endCallQuestion'),
    // Another phone may just be joining.
    body: t('endsOnAllPhones'),
    drops: t('voip_end'),
    no: t('back'),
  });
  return isEnd ? 'end' : undefined;
}
