/*
 * Lists scripted errands on a phone with the pregnancy edition, done as Huda or as Mona. An entry
 * says which screen opens, which steps follow in order, and what text, pattern or test marks the
 * end and, for many, the result. Where the world's usual records don't suit, `setUp` changes them
 * in place first. The steps and patterns are built once, as the module loads, while the dates
 * inside `pregnancySince` are worked out when a set-up runs.
 */
import { authorOf, postOf } from '../../local/community/records';
import { daysAgo } from '../../local/dates';
import type { World } from '../../local/world';
import { type Errand, enter, pick, press, type } from './errand';

/** The younger boy of Huda, and her youngest. */
const [ZAID, MARYAM] = [1053, 1054];

/**
 * Both ways for a pregnancy to end begin with these two presses, so they are spread in front of
 * the steps of either errand. The first already names the button that the second one presses.
 */
const ended = [press('هل انتهى الحمل؟', 'btn_has_ended'), press('btn_has_ended')];

/**
 * Turns the parts round without reading them as a date: 2024-05-17 becomes 17-05-2024. The
 * vaccination errand picks a day in the first form and looks for it in the second.
 */
const asShown = (day: string) => day.split('-').reverse().join('-');

/** Mona's, without the question about the baby and the topics for subscribers, which come by lot. */
const pregnancySince = (days: number) => (world: World) => {
  // Counted back from the day of the run, so the pregnancy is equally old whenever the errand is
  // done: 275 days are 39 weeks and 2 days, 70 days are 10 weeks.
  const known = { date_of_last_period_first_day: daysAgo(days), baby_gender: 'male' };
  // The record in the world is changed itself, not a copy. If there is no pregnancy, the fields go
  // to an empty object that nobody keeps, and nothing is thrown.
  Object.assign(world.pregnancies[0] ?? {}, known);
  Object.assign(world.sample.mona, { subscription: null, canAccessService: false });
};

/** Hers and one more. */
const ownPost = ({ community, sample }: World) => {
  Object.assign(postOf(community, 906), { member: authorOf(sample.huda) });
  // Two posts have to stay: after one is deleted, the errand looks for the text that says one
  // post, 2 - 1 = 1. The filtered list is a new array, so it has to be put back on the community.
  community.posts = community.posts.filter(({ post_id }) => post_id === 906 || post_id === 907);
};

export const mothersErrands: Record<string, Errand> = {
  'begin a pregnancy': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVPregnancyDetails'],
    steps: [
      press('calculator_card', 'last_period'),
      pick('last_period', daysAgo(60)),
      press('btn_pregnancyCallNow'),
    ],
    end: 'status_card',
    result: 'status_card',
  },
  'tell a birth': {
    as: 'mona',
    edition: 'pregnancy',
    setUp: pregnancySince(275),
    opens: ['QVPregnancyDetails'],
    steps: [
      ...ended,
      press('الولادة', 'corona_personal_info_name'),
      enter('corona_personal_info_name', 'يوسف أحمد'),
      pick('dateOfBirth', daysAgo(3)),
      press('ولادة طبيعية'),
      press('btn_profile_save_btn'),
    ],
    end: /تهانينا/,
    result: 'calculator_card',
  },
  'tell a loss': {
    as: 'mona',
    edition: 'pregnancy',
    setUp: pregnancySince(70),
    opens: ['QVPregnancyDetails'],
    steps: [...ended, press('فقدان الجنين'), press('تابعي')],
    end: /نتمنى لك السلامة/,
    result: 'الرئيسية',
  },
  'add the newborn': {
    as: 'mona',
    edition: 'pregnancy',
    setUp: pregnancySince(275),
    opens: ['QVChooseChild'],
    steps: [
      press('أضيفي طفلاً جديداً', 'corona_personal_info_name'),
      enter('corona_personal_info_name', 'سلمى أحمد'),
      pick('dateOfBirth', daysAgo(3)),
      press('gender_female'),
      press('ولادة طبيعية'),
      press('btn_profile_save_btn'),
    ],
    end: /سلمى أحمد/,
    result: /سلمى أحمد/,
  },
  'date a dose of the second child': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVVaccinationBook', { phr: { phr_id: ZAID } }],
    steps: [press('vaccine_13_header'), press('btn_yes'), pick('vaccine_date', daysAgo(9))],
    end: new RegExp(asShown(daysAgo(9))),
    result: new RegExp(asShown(daysAgo(9))),
  },
  'tick a milestone': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVDevelopmentalMilestones', { phr: { phr_id: MARYAM } }],
    steps: [press('milestone_1803')],
    // A plain text wouldn't do, since the name of the milestone is there before the press too. The
    // same stop must say the name and, after one more part between commas, "checked"; the name
    // followed at once by "checked" doesn't match.
    end: (phone) => phone.stops().some(({ says }) => /معرفة الوجوه المألوفة, .*, checked/.test(says)),
  },
  'set a feeding alarm': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVLactationAlarms', { phr_id: ZAID }],
    steps: [
      press('إضافة منبّه جديد', 'feedingTime'),
      press('الحليب الصناعي'),
      pick('feedingTime', '13:00'),
      press('btn_drugReminderAddEditAddReminderCTA'),
    ],
    end: /بنجاح/,
    result: /1:00/,
  },
  'write a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['HomePage'],
    steps: [
      press('addPostButton'),
      type('PISPostText', 'Which colour for the room?'),
      press('btn_createNow'),
    ],
    end: 'Which colour for the room?',
  },
  'comment on a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVPostDetails', { post_id: 906 }],
    steps: [type('addComment_txt', 'How lovely'), press('sendComment')],
    end: 'How lovely',
    result: 'How lovely',
  },
  'like and save a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVPostDetails', { post_id: 906 }],
    steps: [press('أعجبني', 'إلغاء الإعجاب')],
    end: 'إلغاء الإعجاب',
    result: 'إلغاء الإعجاب',
  },
  'correct the weeks': {
    as: 'mona',
    edition: 'pregnancy',
    // Starts at 56 days, which is 8 weeks and leaves 32 of 40. The step then picks 70 days, which
    // is 10 weeks and leaves the 30 that the end looks for, so the old date can't pass for the
    // corrected one.
    setUp(world) {
      // This has to run first, because it writes a gender of its own, which the line after it
      // clears again.
      pregnancySince(56)(world);
      // She is asked for it later on.
      Object.assign(world.pregnancies[0] ?? {}, { baby_gender: null });
    },
    opens: ['QVPregnancyDetails'],
    steps: [press('تعديل', 'last_period'), pick('last_period', daysAgo(70)), press('btn_pregnancyCallNow')],
    end: /الولادة 30 أسبوعاً/,
    result: /الولادة 30 أسبوعاً/,
  },
  'delete a feeding alarm': {
    as: 'huda',
    edition: 'pregnancy',
    setUp(world) {
      const [first] = world.lactationReminders;
      // Zaid gets a copy of the first alarm under an id of its own, and the first one stays with
      // its owner. The errand deletes the copy and then expects an empty list, so a second alarm
      // for him here would break its end.
      if (first) world.lactationReminders.push({ ...first, id: 4709, phr_id: ZAID });
    },
    opens: ['QVLactationAlarms', { phr_id: ZAID }],
    steps: [press('تعديل', /^حذف/), press(/^حذف/, 'alert_action_0'), press('alert_action_0')],
    end: 'لا توجد منبّهات بعد',
    result: 'لا توجد منبّهات بعد',
  },
  'save a post': {
    as: 'huda',
    edition: 'pregnancy',
    setUp: ownPost,
    opens: ['HomePage'],
    steps: [press('save1', 'إزالة من المفضلة')],
    end: 'إزالة من المفضلة',
    result: 'إزالة من المفضلة',
  },
  'edit a post': {
    as: 'huda',
    edition: 'pregnancy',
    setUp: ownPost,
    opens: ['HomePage'],
    steps: [
      press('postMenu0', 'تعديل المنشور'),
      press('تعديل المنشور', 'PISPostText'),
      type('PISPostText', 'Which colour for the door?'),
      press('btn_createNow'),
    ],
    end: 'Which colour for the door?',
    result: 'Which colour for the door?',
  },
  'delete a post': {
    as: 'huda',
    edition: 'pregnancy',
    setUp: ownPost,
    opens: ['HomePage'],
    steps: [press('postMenu0', 'حذف المنشور'), press('حذف المنشور')],
    end: 'منشور واحد',
    result: 'منشور واحد',
  },
};
