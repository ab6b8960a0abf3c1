/*
 * Builds the sample accounts, the persons of their health records and two pregnancies, with dates
 * counted back from the moment of the call. Sign-in details sit in one table by name;
 * sampleMembers turns them into full members, and samplePersons takes those members and derives
 * its persons from them, so members must be built first. Default values come first in the two
 * builders and the given details are spread over them, so a detail wins. The pregnancies refer to
 * persons only by phr_id, written out by hand, and have to follow any change to those ids.
 */
import { daysAgo, momentAgo, yearsAgo } from '../dates';
import type { Member, Person, Pregnancy } from '../types';
import {
  allergyRecord,
  diseaseRecord,
  drugRecord,
  familyRecord,
  labRecord,
  labResult,
  surgeryRecord,
} from './records';
import { subscription } from './subscriptions';

/** Every sample member signs in with this one. */
export const samplePassword = 'welcome1';

/**
 * The key of both the samples table and the result of sampleMembers. Both are full Records over
 * it, so a name added here fails to compile until it has an entry in each.
 */
export type SampleName = 'sara' | 'omar' | 'lina' | 'mona' | 'huda' | 'khaled' | 'nour' | 'tariq' | 'sami';

/**
 * The ids here also decide the ids of persons, as phr_id is built from member_id times ten. A null
 * phone makes account mark the phone as not verified.
 */
export const samples: Record<SampleName, { id: number; phone: string | null; email: string; about: string }> =
  {
    sara: {
      id: 101,
      phone: '962790000001',
      email: 'sara@example.com',
      about: 'subscribed, with a husband, two children and elderly parents, and records of every kind',
    },
    omar: { id: 102, phone: '966500000002', email: 'omar@example.com', about: 'subscription expired' },
    lina: { id: 103, phone: '962790000003', email: 'lina@example.com', about: 'new: phone not verified' },
    mona: {
      id: 104,
      phone: '962790000004',
      email: 'mona@example.com',
      about: 'subscribed, pregnant (week 24)',
    },
    huda: { id: 105, phone: '962790000005', email: 'huda@example.com', about: 'mother of four' },
    khaled: {
      id: 106,
      phone: null,
      email: 'khaled@example.com',
      about: "signed up with Google, no phone yet; adding omar's phone leads to merging the accounts",
    },
    nour: { id: 107, phone: '962790000007', email: 'nour@example.com', about: 'consultation limit reached' },
    tariq: { id: 108, phone: '962790000008', email: 'tariq@example.com', about: 'subscription suspended' },
    sami: {
      id: 109,
      phone: '962790000009',
      email: 'sami@example.com',
      about: 'a doctor, who may not use this app',
    },
  };

/**
 * Four fields are required because account has no default for them; any other field of a member
 * may be given to replace its default.
 */
type Details = Partial<Member> & Pick<Member, 'first_name' | 'last_name' | 'gender' | 'date_of_birth'>;

/**
 * Merges the sign-in row of a sample with defaults, then with the details, which come last so that
 * they win. A phone that is present counts as verified: sara gets true and khaled, with null, gets
 * false. Lina has a phone but must count as unverified, so her details set phone_verified to
 * false. Since canAccessService starts as false and is not worked out from the subscription, a
 * member who may use the service needs both fields set. The vendors object and interests array are
 * new on each call, so accounts do not share them.
 */
const account = (name: SampleName, details: Details): Member => ({
  member_id: samples[name].id,
  member_type_id: 1,
  email: samples[name].email,
  phone: samples[name].phone,
  phone_verified: samples[name].phone !== null,
  password: samplePassword,
  vendors: {},
  country_id: 14,
  imageLink: null,
  registrationStatus: momentAgo(400),
  subscription: null,
  canAccessService: false,
  pendingFreeSubscription: null,
  interests: [],
  ...details,
});

/**
 * Fills in a person from the three required fields. Relation type 5 is the default, and ownPerson
 * relies on it by passing none. Each call makes its own empty lists, so adding a record to one
 * person leaves the others alone. The details are spread last, and a key given with the value
 * undefined would therefore replace its default too.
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
 * Returns new member objects on each call, with the date helpers called again, so a caller may
 * change the result without touching the samples table.
 */
export function sampleMembers(): Record<SampleName, Member> {
  // Each entry gives only what differs from the defaults in account. Omar, nour and tariq hold a
  // subscription but keep canAccessService false; sara and mona have both. Khaled shares omar's
  // last name and birth date, in line with the account merge his sample describes. Sami alone has
  // member type 2.
  return {
    sara: account('sara', {
      first_name: 'سارة',
      last_name: 'حداد',
      gender: 'female',
      date_of_birth: yearsAgo(36, 40),
      imageLink: '/cdn/faces/woman-1.svg',
      vendors: { google: 'google-sara' },
      subscription: subscription(1),
      canAccessService: true,
      interests: [39, 20, 9],
    }),
    omar: account('omar', {
      first_name: 'عمر',
      last_name: 'ناصر',
      gender: 'male',
      date_of_birth: yearsAgo(41, 10),
      country_id: 45,
      subscription: subscription(2),
    }),
    lina: account('lina', {
      first_name: 'لينا',
      last_name: 'عودة',
      gender: 'female',
      date_of_birth: yearsAgo(24, 100),
      phone_verified: false,
      registrationStatus: momentAgo(0, 1),
    }),
    mona: account('mona', {
      first_name: 'منى',
      last_name: 'السيد',
      gender: 'female',
      date_of_birth: yearsAgo(29, 200),
      imageLink: '/cdn/faces/woman-3.svg',
      subscription: subscription(1),
      canAccessService: true,
      interests: [17],
    }),
    huda: account('huda', {
      first_name: 'هدى',
      last_name: 'المصري',
      gender: 'female',
      date_of_birth: yearsAgo(38, 5),
      imageLink: '/cdn/faces/woman-2.svg',
      interests: [13, 20, 74],
    }),
    khaled: account('khaled', {
      first_name: 'خالد',
      last_name: 'ناصر',
      gender: 'male',
      date_of_birth: yearsAgo(41, 10),
      vendors: { google: 'google-khaled', apple: 'apple-khaled', facebook: 'facebook-khaled' },
    }),
    nour: account('nour', {
      first_name: 'نور',
      last_name: 'خليل',
      gender: 'female',
      date_of_birth: yearsAgo(31, 60),
      subscription: subscription(6),
    }),
    tariq: account('tariq', {
      first_name: 'طارق',
      last_name: 'منصور',
      gender: 'male',
      date_of_birth: yearsAgo(52, 12),
      subscription: subscription(4),
    }),
    sami: account('sami', {
      member_type_id: 2,
      first_name: 'سامي',
      last_name: 'الخطيب',
      gender: 'male',
      date_of_birth: yearsAgo(47, 30),
    }),
  };
}

/**
 * Needs the complete set of members, because names, birth dates and pictures of the own persons
 * are copied from it at the time of the call. Sami gets no person here.
 */
export function samplePersons(members: Record<SampleName, Member>): Person[] {
  // Starts again at 9000 for each call, so the same sequence of ids comes back every time.
  // Inserting a record in the middle shifts all ids after it.
  let lastId = 9000;
  // Counts up before returning, so the first record gets 9001. Drugs, diseases, allergies,
  // surgeries, family histories, labs, readings and vaccinations all draw from this one counter
  // and cannot share an id.
  const id = () => ++lastId;
  // Makes one reading of a lab test, with the test date and the creation moment the same number of
  // days back. A labRecord takes its own id before its readings are built: sara's first lab record
  // is 9006 and its two readings are 9007 and 9008.
  const result = (labId: number, value: string, days: number, readingMessage?: string) =>
    labResult(id(), labId, {
      result: value,
      lab_date: daysAgo(days),
      center_name: 'مختبر الشفاء',
      created_at: momentAgo(days),
      readingMessage,
    });

  // These three have details of their own below; the other accounts are looked up by name in the
  // loop that ends the list.
  const { sara, mona, huda } = members;
  // Adds a relative under a member's account. The id is the member id times ten plus the place, so
  // place 2 of member 101 gives 1012. Places have to be unique per member and stay within 1 to 9:
  // 0 is the member's own person, and 10 would give 1020, which belongs to member 102. The name is
  // split at spaces and only the first two words are used, unless the details give first_name or
  // last_name themselves. Relation 4 is used for the husband, 6 for children, 1 and 2 for the
  // father and mother.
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

  // The order matters, since ids are drawn as the entries are evaluated from top to bottom. The
  // own persons of sara, mona and huda have written ids that follow the same rule as the loop at
  // the end, member id times ten, which gives omar 1020. The const assertion there keeps the names
  // as literal types, so that they can index members. The vaccinations of huda's youngest are
  // dated 150 and 90 days back, 2 and 62 days after a birth 152 days ago.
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
      ],
    }),
    family(sara, 5, 2, {
      name: 'فاطمة سالم',
      gender: 'female',
      date_of_birth: yearsAgo(70, 9),
      imageLink: '/cdn/faces/grandmother-1.svg',
      marital_status: 'married',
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
    }),
    family(huda, 3, 6, {
      name: 'زيد علي',
      gender: 'male',
      date_of_birth: yearsAgo(2, 60),
      delivery_method: 'caesarean',
    }),
    family(huda, 4, 6, {
      name: 'مريم علي',
      gender: 'female',
      date_of_birth: daysAgo(152),
      delivery_method: 'caesarean',
      phrVaccinations: [
        { qvo_phr_vaccination_id: id(), qvo_vaccine_calculator_configuration_id: 1, taken_at: daysAgo(150) },
        { qvo_phr_vaccination_id: id(), qvo_vaccine_calculator_configuration_id: 2, taken_at: daysAgo(90) },
      ],
    }),
    ...(['omar', 'lina', 'khaled', 'nour', 'tariq'] as const).map((name) =>
      ownPerson(members[name], members[name].member_id * 10),
    ),
  ];
}

/**
 * One running and one finished pregnancy, tied to the own persons of mona (1040) and huda (1050).
 * The first began 24 × 7 = 168 days ago, which keeps mona in week 24 whenever the samples are
 * built. The second ended 152 days ago, the birth date of huda's youngest child, and started 275
 * days before that, 427 days ago. Its gender and kind of birth also match that child, so the two
 * places have to change together.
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
