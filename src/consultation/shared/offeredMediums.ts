import { shallowEqual } from 'react-redux';
import type { Member } from '#/core/records/member';
import type { ServiceMediums } from '#/core/records/service';
import { useAppSelector } from '#/core/store/store';

/** A way to talk to a doctor. */
export type MediumButton = {
  title: string;
  description: string;
  icon: 'ic_call_new_b' | 'ic_chat_reskin';
  type: 'GSM' | 'Chat';
};

const ACTIVE = 1;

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
  const { subscription } = member ?? {};
  const plan = subscription?.subscriptionPlan as { conferenceTypes?: { name: string }[] } | undefined;
  if (subscription?.qvo_subscription_status_id === ACTIVE && plan?.conferenceTypes) {
    return plan.conferenceTypes
      .filter(({ name }) => open[name.toLowerCase() as keyof ServiceMediums] === 1)
      .flatMap(({ name }) => [call, chat].filter(({ type }) => type === name));
  }
  return [...(open.gsm ? [call] : []), ...(open.chat ? [chat] : [])];
}

export const useOfferedMediums = (): MediumButton[] =>
  useAppSelector(
    ({ consultationInfo, loggedUser }) => offeredMediums(consultationInfo.serviceMediums, loggedUser),
    shallowEqual,
  );
