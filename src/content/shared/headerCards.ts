import type { Member } from '#/core/records/member';
import type { ServiceMediums } from '#/core/records/service';

const CARDS = [
  {
    type: 'GSM',
    medium: 'gsm',
    title: 'overviewBtngsm',
    description: 'talkToDocCall',
    icon: 'ic_call_new_b',
  },
  {
    type: 'Chat',
    medium: 'chat',
    title: 'overviewBtnChat',
    description: 'talkToDocChat',
    icon: 'ic_chat_cdm',
  },
] as const;

export type HeaderCard = (typeof CARDS)[number];

/** The plan says which mediums can appear, and in which order; the country's mediums filter them. */
export function headerCards(
  isSupported: boolean,
  member: Member | null,
  open: Partial<ServiceMediums> | null | undefined,
): HeaderCard[] {
  if (!isSupported && !member?.canAccessService) return [];
  const ofPlan = member?.subscription?.subscriptionPlan?.conferenceTypes;
  if (!ofPlan) return CARDS.filter(({ medium }) => open?.[medium]);
  return ofPlan.flatMap(({ name }) =>
    CARDS.filter(({ type, medium }) => type === name && open?.[medium] === 1),
  );
}
