import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { serverTime } from '#/consultation/chat/chatTime';
import { serverNow } from '#/core/session/serverClock';
import type { TextKey } from '#/core/text/translate';
import type { FollowUpEntry } from '#/platform/storage/entries';
import { keyValue } from '#/platform/storage/keyValue';
import type { IconName } from '#/ui/icons/registry';

const DAY_MS = 24 * 60 * 60 * 1000;
/** Among a recommendation's follow-up options. */
const LAB_OPTION = 1;

export type Reminder = {
  icon: IconName;
  title: TextKey;
  text: TextKey;
  badge?: IconName;
  isWarning?: true;
  /** Its button goes on to the choice of a file. */
  asksForFile?: true;
};

export type Question = {
  question: TextKey;
  /** `tracked` and the follow-up's `kind` are the analytics service's words. */
  answers: { label: TextKey; tracked: string; sends: TextKey; next: Reminder }[];
};

export type FollowUp = {
  kind: 'lab' | 'general' | 'drug';
  /** With the consultation's id, the key that a reminder's button stores. */
  prefix: FollowUpEntry;
  /** `d` counts the days since the recommendation, `n` those until the doctor's follow-up. */
  isDue(d: number, n: number): boolean;
  sheet: Reminder | Question;
};

const bell = (title: TextKey, text: TextKey): Reminder => ({ icon: 'ic_bellReminderNew', title, text });
const yes = (sends: TextKey, next: Reminder) => ({ label: 'yes' as const, tracked: 'yes', sends, next });
const no = (sends: TextKey, next: Reminder) => ({ label: 'no' as const, tracked: 'no', sends, next });

const upload: Reminder = {
  icon: 'ic_new_upload',
  title: 'labResultsToDoctor',
  text: 'uploadResults',
  asksForFile: true,
};
const instructions: Reminder = {
  icon: 'ic_lab',
  badge: 'ic_warning_new',
  title: 'offline_start_box_header',
  text: 'doLabsTest',
};
const wellness: Reminder = { icon: 'ic_new_care', title: 'key3Title', text: 'key3SubTitle' };
const symptoms: Reminder = { icon: 'ic_write', title: 'key4Title', text: 'key4SubTitle' };
const medicine: Reminder = {
  icon: 'ic_warning_new',
  isWarning: true,
  title: 'key5Title',
  text: 'key5SubTitle',
};

const onFirstDay = (d: number, n: number) => n > 0 && d <= 1;
const onFollowUpDay = (d: number, n: number) => n > 0 && d >= n && d <= n + 1;

const followUps: FollowUp[] = [
  {
    kind: 'lab',
    prefix: 'firstLabPopUp_',
    isDue: (d) => d >= 1 && d < 2,
    sheet: bell('labResultsToDoctor', 'labResultResponse'),
  },
  {
    kind: 'lab',
    prefix: 'doctorsInstructionsPopUp_',
    isDue: (d) => d >= 5 && d < 6,
    sheet: {
      question: 'labsTestTitle',
      answers: [yes('reflectChatLab1', upload), no('reflectChatLab2', instructions)],
    },
  },
  {
    kind: 'general',
    prefix: 'firstNoLabNoDrug',
    isDue: onFirstDay,
    sheet: bell('keyPublicTitle3', 'keyPublicSubTitle3'),
  },
  {
    kind: 'general',
    prefix: 'healthImproved_',
    isDue: onFollowUpDay,
    sheet: {
      question: 'noLabsDrugsTxt',
      answers: [yes('reflectChatX1', wellness), no('reflectChatX2', symptoms)],
    },
  },
  {
    kind: 'drug',
    prefix: 'genericPopUp1_',
    isDue: onFirstDay,
    sheet: bell('keyPublicTitle1', 'keyPublicSubTitle1'),
  },
  {
    kind: 'drug',
    prefix: 'genericPopUp2_',
    isDue: (d, n) => d > 1 && d <= n - 1,
    sheet: bell('keyPublicTitle2', 'keyPublicSubTitle2'),
  },
  {
    kind: 'drug',
    prefix: 'medicationPopUp_',
    isDue: onFollowUpDay,
    sheet: {
      question: 'medicinePopUpTitle',
      answers: [
        yes('reflectChatDrug1', wellness),
        no('reflectChatDrug2', symptoms),
        {
          label: 'didntTakeMedicine',
          tracked: 'i didnt take medicine',
          sends: 'reflectChatDrug3',
          next: medicine,
        },
      ],
    },
  },
];

export const markerOf = ({ prefix }: FollowUp, { consultationId }: ChatInfo) =>
  `${prefix}${consultationId}` as const;

/** What an offline chat asks or recalls today, unless the member has seen it through. Of two, the later. */
export async function dueFollowUp(chatInfo: ChatInfo): Promise<FollowUp | undefined> {
  const { recommendationInfo } = chatInfo;
  const recommendedAt = serverTime(chatInfo.recommended_at);
  if (!recommendationInfo || recommendedAt === undefined) return undefined;

  const { followUp, fda_drugs, reminder } = recommendationInfo;
  const isLabCase = followUp?.data?.some((option) => Number(option.follow_up_option_id) === LAB_OPTION);
  const kind = isLabCase ? 'lab' : fda_drugs?.tags?.length ? 'drug' : 'general';
  const days = (serverNow() - recommendedAt) / DAY_MS;
  const due = followUps.filter(
    (one) => one.kind === kind && one.isDue(days, Number(reminder?.number_of_days)),
  );

  for (const one of due.reverse()) if (!(await keyValue.get(markerOf(one, chatInfo)))) return one;
  return undefined;
}
