/**
 * Supplies the reasons a member can choose from when rating, cancelling or missing something.
 * Lists are kept as compact tuples, looked up by the name of the action, and turned into objects
 * on request with one shared closing reason added at the end.
 */
type Reason = [id: number, english: string, arabic: string];

/**
 * Added by reasonsFor after the chosen list, so a list that held it too would show it twice.
 */
const other: Reason = [3, 'other', 'سبب آخر'];
/**
 * Shared by the call and chat lists, so the id stays 30 in both.
 */
const unanswered: Reason = [30, 'My question was not answered', 'لم أحصل على إجابة لسؤالي'];
const hurried: Reason = [31, 'The doctor was in a hurry', 'كان الطبيب مستعجلًا'];

const ofCall: Reason[] = [unanswered, hurried, [38, 'The sound was poor', 'الصوت غير واضح']];

/**
 * The fallback for an action that has no entry in the map. It skips id 3, which the closing reason
 * uses.
 */
const ofCancel: Reason[] = [
  [1, 'The wait was too long', 'طال الانتظار'],
  [2, 'I feel better', 'تحسنت حالتي'],
  [4, 'I want to change my question', 'أريد تعديل سؤالي'],
  [5, 'I will ask later', 'سأستشير لاحقًا'],
];

/**
 * Keys are matched exactly, and unknown as key type lets a caller pass an unchecked value. For
 * 'chat_user_rating' the ids come out as 30, 31, 61 and 3.
 */
const byAction = new Map<unknown, Reason[]>([
  ['low rating', ofCall],
  ['video_user_rating', ofCall],
  ['chat_user_rating', [unanswered, hurried, [61, 'The replies were slow', 'كانت الردود بطيئة']]],
  [
    'high rating',
    [
      [40, 'The doctor listened to me', 'أصغى إليّ الطبيب'],
      [41, 'The advice was clear', 'كانت النصيحة واضحة'],
      [42, 'I did not wait long', 'لم أنتظر طويلًا'],
    ],
  ],
  [
    'member_unreachable',
    [
      [50, 'I was busy', 'لم يكن الوقت مناسبًا'],
      [54, 'My phone did not ring', 'لم يرنّ هاتفي'],
      [59, 'The signal was weak', 'كانت التغطية ضعيفة'],
    ],
  ],
  [
    'cancel_schedule',
    [
      [10, 'The time no longer suits me', 'لم يعد الموعد يناسبني'],
      [2, 'I feel better', 'تحسنت حالتي'],
      [11, 'I have seen another doctor', 'راجعت طبيبًا آخر'],
    ],
  ],
  [
    'cdm_unsubscribe',
    [
      [20, 'I have no time for it', 'ليس لديّ وقت للبرنامج'],
      [21, 'It did not help me', 'لم أستفد منه'],
    ],
  ],
]);

/** What a member may tick on an occasion. Any other than those named is a cancel. */
export const reasonsFor = (action: unknown) =>
  [...(byAction.get(action) ?? ofCancel), other].map(([reason_id, reason_text, text]) => ({
    reason_id,
    reason_text,
    text,
  }));
