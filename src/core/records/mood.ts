/** The last mood check-in on this phone. Stored, its date is ISO text. */
export type MoodEntry<When extends Date | string = string> = {
  moodItem: { index: number; labelKey: string; cleverTapKey: string; imgKey: string };
  dateAdded: When;
  note: string;
  reason: { reasonIcon: string; reasonLbl: string } | null;
};
