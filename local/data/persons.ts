/*
 * Turns a set of sample members into the persons of their health records and supplies two matching
 * pregnancies. Own persons copy their identity from the member, relatives are described in place,
 * and both go through one builder that fills in defaults. One counter runs through samplePersons
 * and is also handed to the helpers that make doses and readings, so that their records are
 * numbered in the same sequence. Pregnancies point to persons by fixed ids, which must stay equal
 * to those given here.
 */
import { dosesUpTo } from '../children/samples';
import { daysAgo, momentAgo, yearsAgo } from '../dates';
import { sampleReadings } from '../programmes/readings';
import type { Member, Person, Pregnancy } from '../types';
import type { SampleName } from './members';
import {
  allergyRecord,
  diseaseRecord,
  drugRecord,
  familyRecord,
  labRecord,
  labResult,
  surgeryRecord,
} from './records';

/**
 * Gives every list field an empty array of its own, so code that reads a person need not check for
 * a missing list. Given details replace defaults because they are spread last. A person without a
 * stated relation gets type 5, which is how own persons receive it.
 */
export const newPerson = (
  details: Partial<Person> & Pick<Person, 'phr_id' | 'member_id' | 'name'>,
): Person => ({
  phr_relation_type_id: 5,
  gender: null,
  date_of_birth: null,
  imageLink: null,
  phrDrugs: [],
  phrDiseases: [],
  phrAllergies: [],
  phrSurgeries: [],
  phrFamilyHistories: [],
  phrLabs: [],
  phrVaccinations: [],
  ...details,
});

/** The member's own person of the health record. */
export const ownPerson = (member: Member, phr_id: number, details: Partial<Person> = {}): Person =>
  newPerson({
    phr_id,
    member_id: member.member_id,
    name: `${member.first_name} ${member.last_name}`.trim(),
    first_name: member.first_name,
    last_name: member.last_name,
    gender: member.gender,
    date_of_birth: member.date_of_birth,
    imageLink: member.imageLink,
    ...details,
  });

/**
 * Looks members up by name and copies their fields, so a change made to a member afterwards does
 * not reach the persons already returned.
 */
export function samplePersons(members: Record<SampleName, Member>): Person[] {
  // Local to the call: a second call begins at 9000 again and repeats the numbering instead of
  // continuing it.
  let lastId = 9000;
  // Passed as a function to dosesUpTo and sampleReadings, which lets them take as many ids as they
  // need from the shared counter.
  const id = () => ++lastId;
  // The days argument sets both the test date and the creation moment, so '3.1' with 30 is a test
  // dated and entered 30 days ago. Without a readingMessage the field is passed on as undefined.
  const result = (labId: number, value: string, days: number, readingMessage?: string) =>
    labResult(id(), labId, {
      result: value,
      lab_date: daysAgo(days),
      center_name: 'مختبر الشفاء',
      created_at: momentAgo(days),
      readingMessage,
    });

  // Taken out by name because each has a hand-written person below, and sara and huda have
  // relatives too.
  const { sara, mona, huda } = members;
  // Numbers relatives after the own person: huda is member 105, so her own person is 1050 and her
  // children are 1051 to 1054. More than nine relatives would run into the ids of the next member.
  // A full name needs its first and last name as the first two words, separated by one space.
  const family = (
    member: Member,
    place: number,
    relation: number,
    details: Partial<Person> & { name: string },
  ) =>
    newPerson({
      phr_id: member.member_id * 10 + place,
      member_id: member.member_id,
      phr_relation_type_id: relation,
      first_name: details.name.split(' ')[0],
      last_name: details.name.split(' ')[1],
      ...details,
    });

  // Entries are evaluated in order, and each draws its ids on the way. The having_ answers are set
  // by hand; nothing here derives them from the record lists, so adding a record means deciding on
  // its answer as well. For three of huda's children the birth date is written twice, once as the
  // field and once as the start for dosesUpTo, and both must agree. The loop at the end gives the
  // remaining named members a plain own person with id member_id × 10.
  return [
    ownPerson(sara, 1010, {
      height: 164,
      weight: 62,
      blood_type: 'O+',
      smoker: 'no',
      alchoholic: 'no',
      marital_status: 'married',
      having_drug: 'yes',
      having_disease: 'yes',
      having_allergy: 'yes',
      phrDrugs: [drugRecord(id(), 7006, undefined, 'حبة صباحًا على الريق')],
      phrDiseases: [diseaseRecord(id(), 20703, undefined, 'منذ أربع سنوات')],
      phrAllergies: [allergyRecord(id(), 20731)],
      phrSurgeries: [
        surgeryRecord(id(), 20723, {
          surgery_date: yearsAgo(3, 20),
          medical_provider: 'مستشفى الأمل',
          doctor_name: 'د. رنا شاهين',
        }),
      ],
      phrFamilyHistories: [familyRecord(id(), 20699, 1)],
      phrLabs: [
        labRecord(id(), 307, undefined, [result(307, '3.1', 30), result(307, '6.8', 210, 'elevated')]),
        labRecord(id(), 305, undefined, [result(305, '12.4', 30)]),
      ],
    }),
    family(sara, 1, 4, {
      name: 'رامي حداد',
      gender: 'male',
      date_of_birth: yearsAgo(40, 77),
      imageLink: '/cdn/faces/man-2.svg',
    }),
    family(sara, 2, 6, {
      name: 'يوسف حداد',
      gender: 'male',
      date_of_birth: yearsAgo(8, 30),
      imageLink: '/cdn/faces/boy-1.svg',
      having_drug: 'yes',
      having_disease: 'yes',
      phrDiseases: [diseaseRecord(id(), 20702)],
      phrDrugs: [drugRecord(id(), 7005, undefined, 'بختان عند الحاجة')],
    }),
    family(sara, 3, 6, { name: 'ليان حداد', gender: 'female', date_of_birth: yearsAgo(3, 20) }),
    family(sara, 4, 1, {
      name: 'محمود سالم',
      gender: 'male',
      date_of_birth: yearsAgo(74, 100),
      imageLink: '/cdn/faces/grandfather-1.svg',
      height: 171,
      weight: 84,
      blood_type: 'A+',
      smoker: 'yes',
      marital_status: 'married',
      having_disease: 'yes',
      having_drug: 'yes',
      having_lab: 'yes',
      phrDiseases: [diseaseRecord(id(), 20699, undefined, 'النوع الثاني'), diseaseRecord(id(), 20701)],
      phrDrugs: [
        drugRecord(id(), 7003, undefined, 'مرتان يوميًا بعد الأكل'),
        drugRecord(id(), 7004, undefined, 'حبة كل صباح'),
      ],
      phrLabs: [
        labRecord(id(), 301, undefined, [
          result(301, '7.4', 14, 'elevated'),
          result(301, '8.1', 120, 'elevated'),
        ]),
        ...sampleReadings(id),
      ],
    }),
    family(sara, 5, 2, {
      name: 'فاطمة سالم',
      gender: 'female',
      date_of_birth: yearsAgo(70, 9),
      imageLink: '/cdn/faces/grandmother-1.svg',
      marital_status: 'married',
      having_disease: 'yes',
      phrDiseases: [diseaseRecord(id(), 20706)],
      phrSurgeries: [
        surgeryRecord(id(), 20724, { surgery_date: yearsAgo(2, 50), medical_provider: 'مستشفى المدينة' }),
      ],
    }),
    ownPerson(mona, 1040, {
      height: 160,
      weight: 68,
      blood_type: 'B+',
      marital_status: 'married',
      having_pregnancy: 'yes',
      phrDrugs: [drugRecord(id(), 7007, undefined, 'حبة يوميًا')],
    }),
    ownPerson(huda, 1050, { marital_status: 'married', having_pregnancy: 'no', blood_type: 'AB+' }),
    family(huda, 1, 6, {
      name: 'كريم علي',
      gender: 'male',
      date_of_birth: yearsAgo(17, 3),
      delivery_method: 'normal',
    }),
    family(huda, 2, 6, {
      name: 'جنى علي',
      gender: 'female',
      date_of_birth: yearsAgo(7, 45),
      imageLink: '/cdn/faces/girl-1.svg',
      delivery_method: 'normal',
      phrVaccinations: dosesUpTo(2190, yearsAgo(7, 45), id),
    }),
    family(huda, 3, 6, {
      name: 'زيد علي',
      gender: 'male',
      date_of_birth: yearsAgo(2, 60),
      delivery_method: 'caesarean',
      phrVaccinations: dosesUpTo(365, yearsAgo(2, 60), id),
    }),
    family(huda, 4, 6, {
      name: 'مريم علي',
      gender: 'female',
      date_of_birth: daysAgo(152),
      delivery_method: 'caesarean',
      phrVaccinations: dosesUpTo(90, daysAgo(152), id),
    }),
    ...(['omar', 'lina', 'khaled', 'nour', 'tariq', 'dalia', 'ali'] as const).map((name) =>
      ownPerson(members[name], members[name].member_id * 10),
    ),
  ];
}

/**
 * The ids 1040 and 1050 are the own persons of mona and huda above. An active pregnancy has null
 * for its end, gender and birth; the inactive one carries all three. Its end, 152 days ago, equals
 * the birth date of huda's child 1054, who is also a girl born by caesarean, so edit both
 * together.
 */
export const samplePregnancies = (): Pregnancy[] => [
  {
    id: 8001,
    phr_id: 1040,
    status: 'active',
    date_of_last_period_first_day: daysAgo(24 * 7),
    end_date: null,
    baby_gender: null,
    childbirth: null,
    miscarriage: 0,
  },
  {
    id: 8002,
    phr_id: 1050,
    status: 'inactive',
    date_of_last_period_first_day: daysAgo(152 + 275),
    end_date: daysAgo(152),
    baby_gender: 'female',
    childbirth: 'caesarean',
    miscarriage: 0,
  },
];
