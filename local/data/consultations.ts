/*
 * Builds sample consultations in the nested form of a reply, where the same patient, doctor and
 * question turn up in several places. A short description of each goes through one builder, which
 * fills in a closed, answered chat and lets the description override it. Small helpers supply the
 * parts that recur: who the patient is and whether a recommendation has been read. Doctors, files
 * and recommendations come from the neighbouring tables.
 */
import { momentAgo } from '../dates';
import type { Row } from '../query';
import { sampleAttachments } from './attachments';
import { location } from './locations';
import { type Recommendation, recommendations } from './recommendations';

/**
 * The patient's name, gender and age aren't declared here; they pass through Row, so leaving one
 * out is no type error and shows up as undefined in the result.
 */
type Details = Row & {
  consultation_id: number;
  member_id: number;
  phr_id: number;
  question: string;
  /**
   * Age of the consultation; fractions are allowed, as in 6.3, and set the time of day apart from
   * others.
   */
  days: number;
  /** The doctor's entry in the directory; null when none took it. */
  doctorId?: number | null;
};

/**
 * Gathers the patient's fields, with phr_id and gender repeated in an inner phr object.
 */
const patient = (details: Details) => ({
  phr_id: details.phr_id,
  member_id: details.member_id,
  name: details.patientName,
  gender: details.patientGender,
  age: details.patientAge,
  phr: { phr_id: details.phr_id, gender: details.patientGender },
  hasMoreConsultation: true,
});

/**
 * Leaving doctorId out means doctor 2002, while null means that no doctor took it; the default
 * applies only to undefined. Question, days and doctorId are taken out of the details so that the
 * final spread doesn't copy them into the result.
 */
export function consultation({
  question,
  days,
  doctorId = 2002,
  ...details
}: Details): Row & { consultation_id: number; member_id: number } {
  // Question and days are put back only because the parameter type demands them; the patient
  // record doesn't use them.
  const person = patient({ question, days, ...details });
  const doctor = doctorId === null ? null : location(doctorId);
  // The details come last and replace whole top-level fields, but never reach inside info. A
  // consultation without a doctor must therefore also override call_completed, callCompleted and
  // the rating, as 2997 does, since the defaults describe a finished one. The person and doctor
  // objects are each used in more than one place, so changing one in place shows everywhere.
  return {
    medium: 'Chat',
    status: 'closed',
    date_added: momentAgo(days),
    accepted_date: momentAgo(days),
    call_completed: 1,
    callCompleted: 1,
    recommended: 0,
    seen_recommendation: 0,
    country_id: 14,
    qvo_consultation_category_id: 1,
    serviceQuestion: { question_body: question },
    location: doctor,
    phr: { phr_id: details.phr_id, name: person.name, age: person.age, gender: person.gender },
    patient: person,
    attachment: [],
    attachments: [],
    info: {
      questionBody: question,
      patient: person,
      phr: { phr_id: details.phr_id },
      location: doctor,
      attachments: [],
      symptoms: [],
      predictedSubcategories: [],
      predictedSpecialties: [{ specialty_id: 28 }],
      predictedIcd10s: [],
    },
    longWaitInfo: { isLongWait: false },
    memberServiceRating: { rating_score: 5 },
    recommendationInfo: {},
    allowExport: true,
    ...details,
  };
}

/**
 * The member is the account and phr_id the person asked about, so member 101 appears with 1010,
 * 1012, 1013 and 1014.
 */
const who = (
  member_id: number,
  phr_id: number,
  patientName: string,
  patientGender: string,
  patientAge: number,
) => ({ member_id, phr_id, patientName, patientGender, patientAge });

const sara = who(101, 1010, 'سارة حداد', 'female', 36);
const sarasSon = who(101, 1012, 'يوسف حداد', 'male', 8);
/**
 * The extra country_id travels with the details and replaces the default 14 by 45.
 */
const omar = { ...who(102, 1020, 'عمر ناصر', 'male', 41), country_id: 45 };

/**
 * Leaves seen_recommendation at the builder's default of 0; its counterpart below sets it to 1.
 */
const unread = (recommendationInfo: Recommendation) => ({ recommended: 1, recommendationInfo });
const read = (recommendation: Recommendation) => ({ ...unread(recommendation), seen_recommendation: 1 });

/** Within one list, a higher id is a later consultation. */
export const sampleConsultations = () => [
  consultation({
    consultation_id: 3001,
    ...who(101, 1014, 'محمود سالم', 'male', 74),
    question: 'سكر والدي مرتفع صباحًا رغم الدواء، هل يحتاج إلى تغيير الجرعة؟',
    days: 6,
    ...unread(recommendations.diabetes),
  }),
  consultation({
    consultation_id: 3002,
    ...sarasSon,
    medium: 'GSM',
    qvo_consultation_category_id: 4,
    question: 'ابني يسعل ليلًا منذ ثلاثة أيام ولديه ربو.',
    days: 40,
  }),
  consultation({
    consultation_id: 3003,
    ...who(104, 1040, 'منى السيد', 'female', 29),
    question: 'هل الدوار في الأسبوع الرابع والعشرين طبيعي؟',
    days: 3,
    ...unread(recommendations.pregnancy),
  }),
  consultation({
    consultation_id: 2998,
    ...sarasSon,
    doctorId: 2003,
    medium: 'GSM',
    question: 'حرارة يوسف 38.5 منذ أمس ويشكو من حلقه، هل يذهب إلى المدرسة؟',
    days: 6.3,
  }),
  consultation({
    consultation_id: 2997,
    ...sara,
    doctorId: null,
    medium: 'GSM',
    question: 'أشعر بصداع في آخر النهار منذ أسبوع.',
    days: 18.6,
    call_completed: 0,
    callCompleted: 0,
    memberServiceRating: null,
  }),
  consultation({
    consultation_id: 2996,
    ...sara,
    question: 'أشعر بالتعب ويتساقط شعري رغم انتظامي على دواء الغدة. أرفقت آخر فحص.',
    days: 45.2,
    attachments: sampleAttachments().slice(-2),
    ...read(recommendations.thyroid),
  }),
  consultation({
    consultation_id: 2995,
    ...who(101, 1013, 'ليان حداد', 'female', 3),
    doctorId: 2003,
    question: 'ظهر طفح أحمر على رقبة ليان بعد اللعب في الشمس.',
    days: 80.8,
    ...read(recommendations.reassurance),
  }),
  consultation({
    consultation_id: 2991,
    ...omar,
    doctorId: 2004,
    question: 'سعال وضيق في الصدر منذ العاصفة الرملية.',
    days: 62.4,
    ...unread(recommendations.chest),
  }),
  consultation({
    consultation_id: 2990,
    ...omar,
    medium: 'GSM',
    question: 'لا أنام أكثر من أربع ساعات، وأفكر في العمل طوال الليل.',
    days: 95.1,
    ...read(recommendations.sleep),
  }),
];
