import { begunHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';

/**
 * A call rings on all phones of the account, the one that has asked among them, and nothing tells a phone that another
 * has answered. So the first answer is silence, and the end is said to be the whole consultation's. Who puts it away has
 * slipped.
 */
export function asksToReject(id: string): Promise<'silence' | 'end' | undefined> {
  const isOwn = begunHere.has(id);
  return askWhich(
    t(isOwn ? 'cantTalkNow' : 'endsForEverybody'),
    [
      [t('silenceHere'), 'silence'],
      [t(isOwn ? 'cancelConsultation' : 'voip_end'), 'end'],
    ],
    isOwn ? t('cancelKeepsQuestion') : undefined,
  );
}

export const asksToEnd = (id: string): Promise<boolean | undefined> =>
  askWhether({
    title: t(begunHere.has(id) ? 'endCallQuestion' : 'endsForEverybody'),
    // Whoever has begun it may have left it to somebody with another phone.
    body: t('endsOnAllPhones'),
    yes: t('voip_end'),
    no: t('back'),
  });

/** Nobody else is asked for on the phone that has begun it. */
export const asksToJoin = async (id: string): Promise<boolean | undefined> =>
  begunHere.has(id) ||
  askWhether({ title: t('joinsOthers'), yes: t('talkToDoctor'), no: t('somebodyElseTalks') });
