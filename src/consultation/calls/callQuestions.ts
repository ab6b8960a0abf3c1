import { isOwnHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';

/**
 * A call rings on all phones of the account, and nothing tells a phone that another has answered, as anybody may do whose
 * doctor was booked. So the first answer is silence, and the end is said to be the whole consultation's.
 */
export function asksToReject(
  id: string,
  isBooked: boolean,
): Promise<'silence' | 'end' | 'accept' | undefined> {
  const isOwn = isOwnHere(id) && !isBooked;
  return askWhich(
    t(isOwn ? 'cantTalkNow' : 'endsForEverybody'),
    [
      [t('silenceHere'), 'silence'],
      [t(isOwn ? 'cancelConsultation' : 'voip_end'), 'end'],
      [t('voip_accept'), 'accept'],
    ],
    isOwn ? t('cancelKeepsQuestion') : undefined,
  );
}

/**
 * Who has answered on another phone than it was asked for on may have come into somebody else's call. Most have not: they
 * talk, and have touched the button by a slip.
 */
export async function asksToEnd(id: string): Promise<'leave' | 'end' | undefined> {
  if (!isOwnHere(id)) {
    const answers: [string, 'leave' | 'end' | undefined][] = [
      [t('goOnTalking'), undefined],
      [t('somebodyElseTalks'), 'leave'],
      [t('voip_end'), 'end'],
    ];
    return askWhich(t('endsForEverybody'), answers, t('endsOnAllPhones'));
  }
  const isEnd = await askWhether({
    title: t('endCallQuestion'),
    // They may have left it to somebody with another phone.
    body: t('endsOnAllPhones'),
    drops: t('voip_end'),
    no: t('back'),
  });
  return isEnd ? 'end' : undefined;
}
