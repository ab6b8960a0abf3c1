/*
 * Holds the moods and reasons on offer and reads back the entry that the mood sheet stored last.
 * Banner and sheet share the one mood list, and the header finds its picture in it. There is a
 * single entry under one key, so a new one replaces the old.
 */
import type { MoodEntry } from '#/core/records/mood';
import type { TextKey } from '#/core/text/translate';
import { storedValue } from '#/core/utils/storedValue';
import type { IconName } from '#/ui/icons/registry';

export const MOOD_KEY = 'currentMoodItem';
const ASK_AGAIN_MS = 24 * 60 * 60 * 1000;

export type Mood = { index: number; labelKey: TextKey; cleverTapKey: string; imgKey: IconName };
export type MoodReason = { reasonIcon: IconName; reasonLbl: TextKey };

/**
 * The first mood is the sheet's fallback, so the order matters there. Each index has to stay
 * unique, as the banner uses it as key.
 */
export const homeEmojisData = [
  { index: 0, labelKey: 'emojiLblNeutral', cleverTapKey: 'Neutral', imgKey: 'largeEmojiNeutral' },
  { index: 1, labelKey: 'emojiLblHappy', cleverTapKey: 'Happy', imgKey: 'largeEmojiHappy' },
  { index: 2, labelKey: 'emojiLblTired', cleverTapKey: 'Tired', imgKey: 'largeEmojiTired' },
  { index: 3, labelKey: 'emojiLblSad', cleverTapKey: 'Sad', imgKey: 'largeEmojiSad' },
  { index: 4, labelKey: 'emojiLblWorried', cleverTapKey: 'Worried', imgKey: 'largeEmojiWorried' },
  { index: 5, labelKey: 'emojiLblSatisfied', cleverTapKey: 'Satisfied', imgKey: 'largeEmojiSatisfied' },
  { index: 6, labelKey: 'emojiLblAngry', cleverTapKey: 'Angry', imgKey: 'largeEmojiAngry' },
] as const satisfies Mood[];

export const moodReasons: MoodReason[] = [
  { reasonIcon: 'ic_heart_new', reasonLbl: 'moodReasonRelation' },
  { reasonIcon: 'ic_mood_exercise', reasonLbl: 'moodReasonExercise' },
  { reasonIcon: 'ic_mood_relax', reasonLbl: 'moodReasonRelax' },
  { reasonIcon: 'ic_mood_family', reasonLbl: 'moodReasonFamily' },
  { reasonIcon: 'ic_mood_friends', reasonLbl: 'moodReasonFriends' },
  { reasonIcon: 'ic_mood_sleep', reasonLbl: 'moodReasonSleep' },
  { reasonIcon: 'ic_mood_healthyFood', reasonLbl: 'moodReasonHealthyFood' },
  { reasonIcon: 'ic_mood_shopping', reasonLbl: 'shop_tab_label' },
  { reasonIcon: 'ic_mood_games', reasonLbl: 'moodReasonGames' },
  { reasonIcon: 'ic_mood_reading', reasonLbl: 'reading' },
  { reasonIcon: 'ic_mood_cleaning', reasonLbl: 'moodReasonCleaning' },
  { reasonIcon: 'ic_mood_movies', reasonLbl: 'moodReasonMovies' },
];

/**
 * Takes any string, as a stored entry may hold one, and gives back only names that the list knows.
 */
export function getImageSrc(imgKey: string | undefined): IconName | undefined {
  return homeEmojisData.find((mood) => mood.imgKey === imgKey)?.imgKey;
}

/** An entry that can't be read counts as none. */
export async function storedMood(): Promise<MoodEntry | undefined> {
  const entry = await storedValue<MoodEntry>(MOOD_KEY);
  // For an entry such as {} this ends at the missing moodItem, so the caller gets undefined.
  return entry?.moodItem && entry;
}

export function isMoodDue(entry: MoodEntry | undefined): boolean {
  // Exactly 24 hours is not due yet, a millisecond more is. A date that can't be parsed gives NaN,
  // the comparison fails, and the question is due.
  return !(entry && Date.now() - Date.parse(entry.dateAdded) <= ASK_AGAIN_MS);
}
