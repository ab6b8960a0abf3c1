import { trackEvent } from '#/core/analytics';
import { isPregnancyApp } from '#/core/settings/edition';
import { isRTL } from '#/platform/language';
import type { CardEntry } from '#/platform/storage/entries';
import { keyValue } from '#/platform/storage/keyValue';

const DAY = 86_400_000;

export type CardType = 'gender' | 'tag' | 'interest' | 'insurance' | 'video' | 'advice' | 'similarArticle';

/** A card calls one of them, once. */
export type CardProps = {
  /** It has nothing to show, or the next waiting room may ask again. */
  onComplete: () => void;
  /** It was answered or skipped, and stays away. */
  onAnswered: () => void;
};

type Wait = { consultationId: number; memberId?: number };
type Waiting = Wait & { lacksGender: boolean };

type Card = {
  isOffered: (waiting: Waiting) => boolean;
  /** With the consultation's id behind it, or the member's for a card that comes back. */
  key?: CardEntry;
  comesBackAfterDays?: number;
};

/** In the order in which they are shown. */
const cards: Record<CardType, Card> = {
  gender: { isOffered: ({ lacksGender }) => lacksGender, key: 'Gender_Question_' },
  tag: { isOffered: isRTL, key: 'Tag_Question_' },
  interest: {
    isOffered: () => isRTL() && !isPregnancyApp(),
    key: 'Interest_Question_',
    comesBackAfterDays: 14,
  },
  insurance: { isOffered: () => true, key: 'Insurance_Question_', comesBackAfterDays: 120 },
  video: { isOffered: isRTL, key: 'Video_Question_B_' },
  advice: { isOffered: isRTL, key: 'Advice_Question_' },
  similarArticle: { isOffered: isRTL },
};

/** The cards that are still to be shown. */
export async function pushQuestions(waiting: Waiting): Promise<CardType[]> {
  const due: CardType[] = [];
  for (const [type, card] of Object.entries(cards)) {
    if (card.isOffered(waiting) && !(await isAnswered(card, waiting))) due.push(type as CardType);
  }
  return due;
}

const keyOf = ({ key, comesBackAfterDays }: Card, { memberId, consultationId }: Wait) =>
  key && (`${key}${comesBackAfterDays ? memberId : consultationId}` as const);

async function isAnswered(card: Card, waiting: Waiting): Promise<boolean> {
  const key = keyOf(card, waiting);
  const stored = key ? await keyValue.get(key) : null;
  if (stored === null) return false;
  const { comesBackAfterDays } = card;
  return !comesBackAfterDays || Math.round((Date.now() - Number(stored)) / DAY) < comesBackAfterDays;
}

/** Keeps a card away. */
export async function markAnswered(type: CardType, wait: Wait): Promise<void> {
  const card = cards[type];
  const key = keyOf(card, wait);
  if (key) await keyValue.set(key, card.comesBackAfterDays ? String(Date.now()) : 'false');
}

export function trackSkip(item: string): void {
  trackEvent('Waiting Room Skip Clicked', { item });
}
