import { begunHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { answered, askFirst, askWhether } from '#/ui/overlays/askFirst';

/**
 * A call rings on all phones of the account, the one that has asked among them, and nothing tells a phone that another
 * has answered. So the first answer is silence, and the end is said to be everybody's.
 */
export const asksToReject = (): Promise<boolean> =>
  answered(false, (answer) =>
    askFirst(
      { title: t('endsForEverybody'), yes: t('silenceHere'), no: t('voip_end') },
      () => answer(false),
      () => answer(true),
    ),
  );

export const asksToEnd = (id: string): Promise<boolean> =>
  askWhether({
    title: t(begunHere.has(id) ? 'endCallQuestion' : 'endsForEverybody'),
    yes: t('voip_end'),
    no: t('back'),
  });

/** Nobody else is asked for on the phone that has begun it. */
export const asksToJoin = async (id: string): Promise<boolean> =>
  begunHere.has(id) ||
  askWhether({ title: t('joinsOthers'), yes: t('talkToDoctor'), no: t('somebodyElseTalks') });
