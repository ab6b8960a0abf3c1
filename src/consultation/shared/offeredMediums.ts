import { shallowEqual } from 'react-redux';
import type { Member } from '#/core/records/member';
import type { ServiceMediums } from '#/core/records/service';
import { useAppSelector } from '#/core/store/store';
import type { TextKey } from '#/core/text/translate';
import { isSubscribed } from '#/subscriptions/shared/planRules';

/** A way to talk to a doctor. */
export type MediumButton = {
  title: string;
  description: 'talkToDocCall' | 'talkToDocChat';
  icon: 'ic_call_new_b' | 'ic_chat_reskin';
  type: 'GSM' | 'Chat';
};

const call: MediumButton = {
  type: 'GSM',
  title: 'callMediumTitle',
  description: 'talkToDocCall',
  icon: 'ic_call_new_b',
};
const chat: MediumButton = {
  type: 'Chat',
  title: 'chatMediumTitle',
  description: 'talkToDocChat',
  icon: 'ic_chat_reskin',
};

/** The mediums of the member's plan, in its order, or else those of the country; each only where it is open. */
export function offeredMediums(open: ServiceMediums, member: Member | null): MediumButton[] {
  const ofPlan = member?.subscription?.subscriptionPlan?.conferenceTypes;
  if (isSubscribed(member) && ofPlan) {
    return ofPlan
      .map(({ name }) => name.toLowerCase())
      .filter((name) => open[name as keyof ServiceMediums] === 1)
      .flatMap((name) => [call, chat].filter(({ type }) => type.toLowerCase() === name));
  }
  return [...(open.gsm ? [call] : []), ...(open.chat ? [chat] : [])];
}

export const useOfferedMediums = (): MediumButton[] =>
  useAppSelector(
    ({ consultationInfo, loggedUser }) => offeredMediums(consultationInfo.serviceMediums, loggedUser),
    shallowEqual,
  );

/** What tells of both ways, or the text of the only one: nobody should pay for a way that is closed. */
export function useWaysText(ofBoth: TextKey): TextKey {
  const [only, other] = useOfferedMediums();
  return only && !other ? `${only.description}BottomBar` : ofBoth;
}
