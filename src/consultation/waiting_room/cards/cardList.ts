import { trackEvent } from '#/core/analytics';
import { isPregnancyApp } from '#/core/settings/edition';
import { isRTL } from '#/platform/language';
import type { CardEntry } from '#/platform/storage/entries';
import { keyValue } from '#/platform/storage/keyValue';

const DAY = 86_400_000;

export type CardType = 'gender' | 'tag' | 'interest' | 'insurance' | 'video' | 'advice' | 'similarArticle';

/** A card calls `onComplete` once: when it was answered or skipped, or at once when it has nothing to show. */
export type CardProps = { onComplete: () => void };

type Waiting = { consultationId: number; memberId?: number; lacksGender: boolean };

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

async function isAnswered({ key, comesBackAfterDays }: Card, waiting: Waiting): Promise<boolean> {
  if (!key) return false;
  const stored = await keyValue.get(
    `${key}${comesBackAfterDays ? waiting.memberId : waiting.consultationId}`,
  );
  if (stored === null) return false;
  return !comesBackAfterDays || Math.round((Date.now() - Number(stored)) / DAY) < comesBackAfterDays;
}

/** Keeps a card away. `id` is the member's for a card that comes back, else the consultation's. */
export async function markAnswered(type: CardType, id: number | undefined): Promise<void> {
  const { key, comesBackAfterDays } = cards[type];
  if (!key || id === undefined) return;
  await keyValue.set(`${key}${id}`, comesBackAfterDays ? String(Date.now()) : 'false');
}

export function trackSkip(item: string): void {
  trackEvent('Waiting Room Skip Clicked', { item });
}
