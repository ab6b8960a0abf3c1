/*
 * Generates a directory of doctors, hospitals, laboratories and pharmacies for ten cities, and the
 * sample appointments. Nothing is random: names, addresses, fees and gaps in the data are picked
 * by remainders of a place's id or position, so each load gives the same directory. Every city
 * gets a block of 1000 ids, and its size decides how many places fill it. A common base record is
 * built first, and each kind of place then overrides parts of it. The known locations stand in
 * front of the generated ones.
 */
import { now } from '../clock';
import { DAY, dayText } from '../dates';
import type { Row } from '../query';
import { text } from '../reply';
import { location, locations, specialties } from './locations';

type Names = [arabic: string, english: string];

/**
 * Reads a list of Arabic/English pairs. A comma with a space separates the pairs and a slash the
 * languages, so neither may occur within a name. The cast isn't checked at run time.
 */
const pairs = (list: string): Names[] => list.split(', ').map((pair) => pair.split('/') as Names);
/**
 * Starts over when the list is used up, so any whole number from zero upwards is a valid place. An
 * empty list would give undefined in spite of the type.
 */
const nth = <Item>(items: Item[], place: number): Item => items[place % items.length] as Item;

/**
 * The fee is the base that all prices in the country are multiplied from, in its own currency. The
 * satisfies clause checks the shape but keeps the exact keys, so a misspelt country code is a type
 * error.
 */
const countries = {
  JO: { id: 14, names: ['الأردن', 'Jordan'], currency: ['دينار', 'JOD'], fee: 5, phone: '+962 6' },
  SA: { id: 45, names: ['السعودية', 'Saudi Arabia'], currency: ['ريال', 'SAR'], fee: 50, phone: '+966 11' },
  EG: { id: 214, names: ['مصر', 'Egypt'], currency: ['جنيه', 'EGP'], fee: 100, phone: '+20 2' },
  AE: {
    id: 16,
    names: ['الإمارات', 'United Arab Emirates'],
    currency: ['درهم', 'AED'],
    fee: 75,
    phone: '+971 4',
  },
} satisfies Record<string, { names: Names; currency: Names; [field: string]: unknown }>;

/** The cities that have places, by the ids of the app's own table. `size` says how many. */
export const cities = [
  { id: 1, names: ['عمّان', 'Amman'] as Names, country: countries.JO, at: [31.95, 35.91], size: 12 },
  { id: 2, names: ['إربد', 'Irbid'] as Names, country: countries.JO, at: [32.55, 35.85], size: 4 },
  { id: 3, names: ['الزرقاء', 'Zarqa'] as Names, country: countries.JO, at: [32.07, 36.09], size: 3 },
  { id: 4, names: ['العقبة', 'Aqaba'] as Names, country: countries.JO, at: [29.53, 35.01], size: 2 },
  { id: 5, names: ['الكرك', 'Karak'] as Names, country: countries.JO, at: [31.18, 35.7], size: 1 },
  { id: 8, names: ['مادبا', 'Madaba'] as Names, country: countries.JO, at: [31.72, 35.79], size: 1 },
  { id: 45001, names: ['الرياض', 'Riyadh'] as Names, country: countries.SA, at: [24.71, 46.68], size: 4 },
  { id: 45002, names: ['جدة', 'Jeddah'] as Names, country: countries.SA, at: [21.54, 39.17], size: 2 },
  { id: 214001, names: ['القاهرة', 'Cairo'] as Names, country: countries.EG, at: [30.04, 31.24], size: 4 },
  { id: 16002, names: ['دبي', 'Dubai'] as Names, country: countries.AE, at: [25.2, 55.27], size: 2 },
] as const;

type City = (typeof cities)[number];

/**
 * With 9 first names, 17 family names and women on even ids, a full name comes back only after 306
 * ids, far more than the 72 doctors of the largest city.
 */
const women = pairs(
  'سلمى/Salma, دانة/Dana, ريم/Reem, نور/Nour, لينا/Lina, هالة/Hala, مريم/Mariam, عبير/Abeer, سوسن/Sawsan',
);
const men = pairs(
  'أحمد/Ahmad, خالد/Khaled, سامر/Samer, يوسف/Yousef, طارق/Tareq, مازن/Mazen, زياد/Ziad, نبيل/Nabil, وليد/Walid',
);
const families = pairs(
  'الخطيب/Khatib, حداد/Haddad, النجار/Najjar, منصور/Mansour, العلي/Ali, درويش/Darwish, سليمان/Suleiman, البيطار/Bitar, حمدان/Hamdan, الصالح/Saleh, عوض/Awad, ناصر/Nasser, بركات/Barakat, الشامي/Shami, زيدان/Zeidan, مراد/Murad, ياسين/Yasin',
);
const signs = pairs(
  'النور/Nour, السلام/Salam, الحياة/Hayat, الريحان/Rayhan, الواحة/Waha, الندى/Nada, الزيتون/Zaytoun, الربيع/Rabee, الهدى/Huda, الصفاء/Safa, البلسم/Balsam, الروضة/Rawda, النخيل/Nakheel, الفجر/Fajr, الكرمة/Karma, العافية/Afia, اللؤلؤة/Lulua, السنابل/Sanabel, الغدير/Ghadeer, المنار/Manar, الوفاء/Wafa, البستان/Bustan, الأفق/Ofoq',
);
/**
 * The first entry is blank, so a sign is used plain until all signs have had a turn; the next
 * round takes the second entry.
 */
const branches: Names[] = [
  ['', ''],
  ...pairs(' الحديثة/New , المركزية/Central , الكبرى/Grand , الأولى/First '),
];
const streets = pairs(
  'شارع الجامعة/University Street, شارع الاستقلال/Independence Street, شارع المطار/Airport Road, شارع السوق/Market Street, شارع الحرية/Hurriya Street, شارع الحدائق/Gardens Street, شارع النهضة/Nahda Street',
);

/**
 * Makes two keys per day, such as saturday_from and saturday_to. A day that isn't named gets no
 * keys at all, which is how Friday is left out of the usual working week.
 */
const openOn = (days: string, from: string, to: string) =>
  Object.fromEntries(
    days.split(' ').flatMap((day) => [
      [`${day}_from`, from],
      [`${day}_to`, to],
    ]),
  );
const WORKDAYS = 'saturday sunday monday tuesday wednesday thursday';

/**
 * The base record of any place, derived from its id. Place 11000 in Amman stands at 21 Market
 * Street, because 11000 leaves 3 for the seven streets and 20 for the house numbers, which run
 * from 1 to 90. The booking fields are zero or empty here, and only doctors override them.
 */
function placeIn(city: City, id: number, kind: number, names: Names, picture: string): Row {
  const { country } = city;
  const [street, streetEnglish] = nth(streets, id);
  const house = (id % 90) + 1;
  // Lower case has to come first, since the title is looked for as "dr ". "Dr Reem Haddad" becomes
  // reem-haddad, which then serves the site, the email and the page name.
  const account = names[1].toLowerCase().replace('dr ', '').replaceAll(' ', '-');
  const site = `${account}.example.com`;
  return {
    id,
    location_id: id,
    location_type_id: kind,
    name: text(...names),
    full_name: text(...names),
    name_ar: names[0],
    name_en: names[1],
    avatar: `/cdn/${picture}.svg`,
    imageLink: `/cdn/${picture}.svg`,
    image_url: `/cdn/${picture}.svg`,
    country_id: country.id,
    country: {
      id: country.id,
      name: text(...country.names),
      name_ar: country.names[0],
      name_en: country.names[1],
      translatedCurrency: country.currency[0],
      currency: country.currency[1],
    },
    city_id: city.id,
    city: { name: text(...city.names), name_ar: city.names[0], name_en: city.names[1] },
    address: text(`${street}، بناية ${house}`, `${house} ${streetEnglish}`),
    address_1: text(`${street}، بناية ${house}`, `${house} ${streetEnglish}`),
    address_en: `${house} ${streetEnglish}`,
    latitude: (city.at[0] + (id % 17) / 1000).toFixed(4),
    longitude: (city.at[1] + (id % 13) / 1000).toFixed(4),
    phone_1: `${country.phone} 555 ${String(id).slice(-4)}`,
    email: id % 2 ? `info@${site}` : null,
    website: id % 3 ? null : site,
    face_book: id % 5 ? null : id % 2 ? String(10_000_000_000 + id) : `facebook.com/${account}`,
    clinic_user: 0,
    allow_appointment: 0,
    clinic_patients_count: 0,
    availableAppointmentTypes: [],
  };
}

/**
 * Multiplies the country's base fee by a number of steps and keeps two decimals: 4 steps in Jordan
 * give 20.00 JOD, and 0 steps give 0.00 JOD.
 */
function feeIn({ country }: City, steps: number) {
  const amount = (country.fee * steps).toFixed(2);
  return text(`${amount} ${country.currency[0]}`, `${amount} ${country.currency[1]}`);
}

/**
 * Adds a doctor's fields to the base record; the base is spread first so that these win. Even ids
 * are women. Id 11000 picks first name 2 and family name 1, which makes Dr Reem Haddad. Each
 * multiple of 11 has a visit fee of zero, the others 3 to 6 steps of the base fee.
 */
function doctorIn(city: City, id: number): Row {
  const isWoman = id % 2 === 0;
  const [first, family] = [nth(isWoman ? women : men, id), nth(families, id)];
  const specialty = nth(specialties, id);
  // Every seventh id shows a plain avatar in place of a portrait. The portraits are numbered 0 to
  // 8 for each gender.
  const face =
    id % 7
      ? `faces/${isWoman ? 'woman' : 'man'}-doctor-${id % 9}`
      : `avatars/${isWoman ? 'female' : 'male'}-new`;
  // Five cases in turn: both kinds of visit, walk-in only, none, video only, none. The flags
  // further down follow from this choice: clinic_user is 1 with any kind, allow_appointment only
  // with a walk-in.
  const visits = nth([['Video', 'Walk-in'], ['Walk-in'], [], ['Video'], []], id);
  const years = 6 + (id % 20);
  return {
    ...placeIn(city, id, 1, [`د. ${first[0]} ${family[0]}`, `Dr ${first[1]} ${family[1]}`], face),
    member_id: id + 50_000,
    specialty,
    description: text(
      `<p>${isWoman ? 'طبيبة' : 'طبيب'} في ${city.names[0]} (${specialty.name_ar})، وسنوات الخبرة في المستشفيات التعليمية والعيادات الخاصة: ${years}.</p><p>تبدأ كل زيارة بالاستماع إلى المريض ومراجعة فحوصاته السابقة، ثم توضع خطة علاج واضحة تناسب حياته اليومية، مع متابعة منتظمة حتى تستقر حالته.</p>`,
      `<p>Practises ${specialty.name_en.toLowerCase()} in ${city.names[1]}, with ${years} years in teaching hospitals and private clinics.</p><p>Each visit begins with listening and a look at earlier tests, and ends with a clear plan of treatment that fits the patient's day, followed up until things are stable.</p>`,
    ),
    professional_background: text(
      `بكالوريوس الطب والجراحة<br>البورد العربي: ${specialty.name_ar}`,
      `Bachelor of medicine and surgery<br>Arab board: ${specialty.name_en}`,
    ),
    serviceTags: pairs('كشف وتشخيص/Examination, متابعة العلاج/Follow-up, رأي طبي ثانٍ/Second opinion').map(
      (names) => ({ tag_name: text(...names) }),
    ),
    insurances: locations
      .filter((one) => one.location_type_id === 10)
      .slice(id % 3)
      .map(({ name }) => ({ name })),
    locationWorkingHours: openOn(WORKDAYS, '10:00', '18:00'),
    visit_fees: feeIn(city, id % 11 ? 3 + (id % 4) : 0),
    inclinic_service_fee: feeIn(city, 2 + (id % 2)),
    appointment_types: visits,
    availableAppointmentTypes: visits,
    clinic_user: Number(visits.length > 0),
    allow_appointment: Number(visits.includes('Walk-in')),
    clinic_patients_count: (id * 37) % 400,
    answers_count: (id * 53) % 900,
    profile_completion: 60 + (id % 40),
  };
}

/**
 * The kind is the location type and, times 100, also the offset of its ids within a city. The
 * share is multiplied by the city's size and rounded up, so Karak with size 1 still gets two
 * laboratories.
 */
const kinds = [
  {
    kind: 2,
    share: 1,
    words: ['مستشفى', 'Hospital'],
    picture: 'hospital',
    hours: openOn(`${WORKDAYS} friday`, '07:00', '23:00'),
    about: text(
      'طوارئ على مدار الساعة، وعيادات خارجية، وأقسام للجراحة والولادة والأشعة.',
      'Emergency care day and night, outpatient clinics, surgery, maternity and imaging.',
    ),
  },
  {
    kind: 3,
    share: 1.5,
    words: ['مختبر', 'Laboratory'],
    picture: 'biochemistry-laboratory',
    hours: openOn(WORKDAYS, '07:30', '20:00'),
    about: text(
      'تحاليل الدم والهرمونات والفيتامينات، وتصدر معظم النتائج في اليوم نفسه.',
      'Blood, hormone and vitamin tests, with most results on the same day.',
    ),
  },
  {
    kind: 6,
    share: 9,
    words: ['صيدلية', 'Pharmacy'],
    picture: 'pharmacy',
    hours: openOn(`${WORKDAYS} friday`, '08:00', '24:00'),
    about: text(
      'أدوية ومستلزمات للأم والطفل، وقياس للضغط والسكر.',
      'Medicines, care for mother and child, and checks of blood pressure and sugar.',
    ),
  },
];

/**
 * Amman, with size 12, gets 72 doctors, 12 hospitals, 18 laboratories and 108 pharmacies. Doctors
 * take the ids from firstId on and hospitals begin 200 later, so a size above 33 would make the
 * two overlap. The other kinds have more room.
 */
function placesIn(city: City, firstId: number): Row[] {
  const doctors = Array.from({ length: city.size * 6 }, (_, place) => doctorIn(city, firstId + place));
  const others = kinds.flatMap(({ kind, share, words, picture, hours, about }) =>
    Array.from({ length: Math.ceil(city.size * share) }, (_, place) => {
      // Adding the kind and the size shifts the starting sign, so lists don't all open with the
      // same name. Amman's first pharmacy has 0 + 6 + 12 = 18 and is Ghadeer Pharmacy; 23 places
      // later the sign returns as New Ghadeer Pharmacy.
      const sign = nth(signs, place + kind + city.size);
      const branch = nth(branches, Math.floor(place / signs.length));
      const names: Names = [`${words[0]} ${sign[0]}${branch[0]}`, `${branch[1]}${sign[1]} ${words[1]}`];
      // Hospitals charge four steps of the base fee, and the other two kinds have no visit fee.
      // Waiting times go round 10, 20 and 30, except in pharmacies, where they are null. Every
      // third place shows the picture of its kind.
      return {
        ...placeIn(
          city,
          firstId + kind * 100 + place,
          kind,
          names,
          place % 3 ? 'avatars/male-new' : `topics/${picture}`,
        ),
        description: about,
        locationWorkingHours: hours,
        waiting_time: kind === 6 ? null : 10 * (1 + (place % 3)),
        visit_fees: kind === 2 ? feeIn(city, 4) : null,
      };
    }),
  );
  return [...doctors, ...others];
}

/** Every place of the directory. Those that also answer questions and hold consultations are the best known. */
export const directory: Row[] = [
  ...locations.map((place) => ({
    ...place,
    clinic_patients_count: 1000,
    answers_count: 0,
    profile_completion: 100,
  })),
  ...cities.flatMap((city, place) => placesIn(city, 11_000 + place * 1000)),
];

/** Sara sees her endocrinologist next week, as she has every month. Another doctor can't take her tomorrow. Mona waits for a confirmation. */
export function sampleAppointments(): Row[] {
  // Days count from now, and negative ones lie in the past; the hour is always 10:30. The defaults
  // describe a confirmed visit still to come, so a past one has to override its state.
  const visit = (member_id: number, doctor: number, inDays: number, details: Row = {}) => ({
    member_id,
    appointment_date: `${dayText(now() + inDays * DAY)} 10:30:00`,
    status: 'confirmed',
    visit_status: 'uncompleted',
    consultation_type: 'Walk-in',
    location: location(doctor),
    ...details,
  });
  const done = { visit_status: 'completed' };
  // Ids follow the order of this list, from 7001 to 7025, so a new entry belongs at the end. The
  // 20 monthly visits reach from 12 to 582 days back, in steps of 30.
  return [
    visit(101, 2002, 6),
    visit(101, 2006, -5, { status: 'cancelled', consultation_type: 'Video' }),
    visit(101, 2004, -9, { status: 'rejected' }),
    ...Array.from({ length: 20 }, (_, months) => visit(101, 2002, -12 - months * 30, done)),
    visit(104, 2001, 4, { status: 'pending' }),
    visit(104, 2001, -9, done),
  ].map((one, place) => ({ appointment_id: 7001 + place, ...one }));
}
