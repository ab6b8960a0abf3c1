import { momentAgo } from '../dates';
import type { Row } from '../query';
import { location } from './locations';

type Details = Row & {
  consultation_id: number;
  member_id: number;
  phr_id: number;
  question: string;
  days: number;
};

const patient = (details: Details) => ({
  phr_id: details.phr_id,
  member_id: details.member_id,
  name: details.patientName,
  gender: details.patientGender,
  age: details.patientAge,
  phr: { phr_id: details.phr_id, gender: details.patientGender },
  hasMoreConsultation: true,
});

export function consultation({
  question,
  days,
  ...details
}: Details): Row & { consultation_id: number; member_id: number } {
  const person = patient({ question, days, ...details });
  const doctor = location(2002);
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
    memberServiceRating: { score: 5 },
    recommendationInfo: {},
    allowExport: true,
    ...details,
  };
}

const recommendation = {
  doctor_notes: { answer: { body: 'استمر على الدواء وقلل النشويات، وأعد الفحص بعد ثلاثة أشهر.' } },
  diagnosis: { tags: [{ id: 1, icd_10_code: 'E11', name_en: 'Type 2 diabetes' }] },
  symptoms: { tags: [] },
  allergies: { tags: [] },
  fda_drugs: {
    tags: [
      {
        fdaDrug: { generic_name: 'Metformin', trade_name: 'Glucorid' },
        dosage: '850',
        unit_of_dose: 'mg',
        frequency: 'twice daily',
        relation_with_food: 'after food',
        duration: 90,
        route_of_administration: 'oral',
        special_instructions: '',
      },
    ],
  },
  lab_codes: { tags: [{ name_ar: 'السكر التراكمي', name_en: 'HbA1c' }], answer: { body: '' } },
  reminder: { number_of_days: 14 },
};

export const sampleConsultations = () => [
  consultation({
    consultation_id: 3001,
    member_id: 101,
    phr_id: 1014,
    patientName: 'محمود سالم',
    patientGender: 'male',
    patientAge: 74,
    question: 'سكر والدي مرتفع صباحًا رغم الدواء، هل يحتاج إلى تغيير الجرعة؟',
    days: 6,
    recommended: 1,
    recommendationInfo: recommendation,
  }),
  consultation({
    consultation_id: 3002,
    member_id: 101,
    phr_id: 1012,
    patientName: 'يوسف حداد',
    patientGender: 'male',
    patientAge: 8,
    medium: 'GSM',
    question: 'ابني يسعل ليلًا منذ ثلاثة أيام ولديه ربو.',
    days: 40,
  }),
  consultation({
    consultation_id: 3003,
    member_id: 104,
    phr_id: 1040,
    patientName: 'منى السيد',
    patientGender: 'female',
    patientAge: 29,
    question: 'هل الدوار في الأسبوع الرابع والعشرين طبيعي؟',
    days: 3,
    recommended: 1,
    recommendationInfo: { doctor_notes: { answer: { body: 'اشربي السوائل وقيسي ضغطك يوميًا.' } } },
  }),
];
