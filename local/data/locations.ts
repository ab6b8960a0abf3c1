/*
 * Expands short rows about doctors, hospitals, laboratories, pharmacies and insurers into wide
 * directory records. Specialties, cities and working hours are prepared first, because each row is
 * joined to them as it is mapped. This happens once, when the module loads, so lookups return
 * shared objects and the date of a next shift stays as it was worked out then.
 */
import { now } from '../clock';
import { text } from '../reply';

type Names = [arabic: string, english: string];

/**
 * The exported `specialties` keep this order, which isn't sorted by id. Places refer to a
 * specialty by its id, so a changed id has to be changed in their rows too.
 */
const specialtyNames: [id: number, names: Names][] = [
  [1, ['طب عام', 'General medicine']],
  [3, ['أمراض القلب', 'Cardiology']],
  [6, ['طب نفسي', 'Psychiatry']],
  [10, ['جلدية', 'Dermatology']],
  [20, ['أطفال', 'Paediatrics']],
  [24, ['نسائية وتوليد', 'Gynaecology']],
  [28, ['غدد وسكري', 'Endocrinology']],
  [12, ['عيون', 'Ophthalmology']],
  [14, ['عظام ومفاصل', 'Orthopaedics']],
  [16, ['أسنان', 'Dentistry']],
  [19, ['تغذية', 'Nutrition']],
  [43, ['حديثو الولادة', 'Newborn care']],
  [87, ['عقم وإخصاب', 'Fertility']],
];

export const specialties = specialtyNames.map(([id, names]) => ({
  id,
  specialty_id: id,
  name: text(...names),
  name_ar: names[0],
  name_en: names[1],
}));

/**
 * The keys are the numbers that `city` holds in the places, and they go out again as `city_id`.
 */
const cities: Record<number, Names> = { 1: ['عمّان', 'Amman'], 2: ['إربد', 'Irbid'], 3: ['الزرقاء', 'Zarqa'] };

type Place = {
  /**
   * Has to be unique, since `location` returns the first match. Other values are derived from it:
   * doctor 2001 gets `member_id` 7001, and both coordinates are shifted by id / 100,000, which
   * puts 2001 at a latitude of about 31.97001 and keeps places from sharing one point.
   */
  id: number;
  /**
   * Kind 1 switches on the member id, appointment types, booking flags and next shift; the other
   * kinds get undefined, empty lists, zeros or null there. The next shift is the UTC calendar date
   * 48 hours after `now()`, taken as the first ten characters of the ISO string.
   */
  kind: 1 | 2 | 3 | 6 | 10;
  names: Names;
  /**
   * Path below `/cdn/` without its extension, because `.svg` is added when the record is built.
   */
  picture: string;
  city: number;
  /**
   * The type doesn't demand it even of a doctor. The rows set it for doctors alone; elsewhere the
   * search finds nothing and `specialty` stays undefined.
   */
  specialty?: number;
  gender?: 'male' | 'female';
  /**
   * Street or district without the city. `address_1` joins the two in opposite orders, city first
   * in Arabic and last in English, with an underscore before the second part: `Madina Street,
   * _Amman`.
   */
  address: Names;
};

const places: Place[] = [
  {
    id: 2001,
    kind: 1,
    names: ['د. رنا شاهين', 'Dr Rana Shaheen'],
    picture: 'faces/woman-doctor-1',
    city: 1,
    specialty: 24,
    gender: 'female',
    address: ['شارع المدينة المنورة', 'Madina Street'],
  },
  {
    id: 2002,
    kind: 1,
    names: ['د. باسل قاسم', 'Dr Basel Qasem'],
    picture: 'faces/man-doctor-1',
    city: 1,
    specialty: 28,
    gender: 'male',
    address: ['الدوار الخامس', 'Fifth Circle'],
  },
  {
    id: 2003,
    kind: 1,
    names: ['د. هند الزين', 'Dr Hind Alzein'],
    picture: 'faces/woman-doctor-2',
    city: 1,
    specialty: 20,
    gender: 'female',
    address: ['شارع الجامعة', 'University Street'],
  },
  {
    id: 2004,
    kind: 1,
    names: ['د. فارس عبيد', 'Dr Fares Obeid'],
    picture: 'faces/man-doctor-2',
    city: 2,
    specialty: 3,
    gender: 'male',
    address: ['شارع الحصن', 'Husn Street'],
  },
  {
    id: 2005,
    kind: 1,
    names: ['د. ليلى نجم', 'Dr Layla Najm'],
    picture: 'faces/woman-doctor-3',
    city: 1,
    specialty: 6,
    gender: 'female',
    address: ['عبدون', 'Abdoun'],
  },
  {
    id: 2006,
    kind: 1,
    names: ['د. عادل صبري', 'Dr Adel Sabri'],
    picture: 'faces/man-doctor-3',
    city: 3,
    specialty: 10,
    gender: 'male',
    address: ['شارع السعادة', 'Saada Street'],
  },
  {
    id: 2101,
    kind: 2,
    names: ['مستشفى الأمل', 'Amal Hospital'],
    picture: 'topics/hospital',
    city: 1,
    address: ['الدوار الثالث', 'Third Circle'],
  },
  {
    id: 2102,
    kind: 2,
    names: ['مستشفى المدينة', 'City Hospital'],
    picture: 'topics/hospital',
    city: 2,
    address: ['وسط المدينة', 'City centre'],
  },
  {
    id: 2201,
    kind: 3,
    names: ['مختبر الشفاء', 'Shifa Laboratory'],
    picture: 'topics/biochemistry-laboratory',
    city: 1,
    address: ['شارع الجاردنز', 'Gardens Street'],
  },
  {
    id: 2301,
    kind: 6,
    names: ['صيدلية الياسمين', 'Yasmin Pharmacy'],
    picture: 'topics/pharmacy',
    city: 1,
    address: ['شارع مكة', 'Mecca Street'],
  },
  {
    id: 2401,
    kind: 10,
    names: ['شركة الأمان للتأمين', 'Aman Insurance'],
    picture: 'topics/insurance-card',
    city: 1,
    address: ['العبدلي', 'Abdali'],
  },
  {
    id: 2402,
    kind: 10,
    names: ['الواحة للتأمين الصحي', 'Waha Health Insurance'],
    picture: 'topics/insurance-card',
    city: 2,
    address: ['شارع الجامعة', 'University Street'],
  },
];

/**
 * Makes flat keys such as `sunday_from` and `sunday_to`, ten in all. Friday and Saturday have
 * none, so a reader has to cope with absent days. All locations share this one object.
 */
const workingHours = Object.fromEntries(
  ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday'].flatMap((day) => [
    [`${day}_from`, '09:00'],
    [`${day}_to`, '17:00'],
  ]),
);

/** The medical directory: 1 doctors, 2 hospitals, 3 laboratories, 6 pharmacies, 10 insurance companies. */
export const locations = places.map((place) => {
  // Worked out once, so that the five name fields of a record can't drift apart.
  const name = text(...place.names);
  // An unknown city id yields two empty strings, where destructuring undefined would throw and
  // stop the module from loading. The record then keeps its `city_id` with blank city names.
  const [cityArabic, cityEnglish] = cities[place.city] ?? ['', ''];
  const picture = `/cdn/${place.picture}.svg`;
  return {
    id: place.id,
    location_id: place.id,
    location_type_id: place.kind,
    member_id: place.kind === 1 ? place.id + 5000 : undefined,
    name,
    full_name: name,
    fullName: name,
    nameWithPrefix: name,
    location_name: name,
    name_ar: place.names[0],
    name_en: place.names[1],
    gender: place.gender,
    avatar: picture,
    image: picture,
    imageLink: picture,
    image_url: picture,
    specialty_id: place.specialty,
    specialty: specialties.find((one) => one.id === place.specialty),
    country_id: 14,
    country: {
      id: 14,
      country_id: 14,
      name: text('الأردن', 'Jordan'),
      name_ar: 'الأردن',
      name_en: 'Jordan',
      currency: 'JOD',
      translatedCurrency: 'دينار',
    },
    city_id: place.city,
    city: {
      id: place.city,
      city_id: place.city,
      name: text(cityArabic, cityEnglish),
      name_ar: cityArabic,
      name_en: cityEnglish,
    },
    address: text(...place.address),
    address_en: place.address[1],
    address_1: text(`${cityArabic}، _${place.address[0]}`, `${place.address[1]}, _${cityEnglish}`),
    latitude: String(31.95 + place.id / 100_000),
    longitude: String(35.91 + place.id / 100_000),
    phone_1: '+962 6 500 0000',
    description: text('<p>خبرة تزيد على خمسة عشر عامًا.</p>', '<p>More than fifteen years of experience.</p>'),
    professional_background: text('<p>البورد الأردني</p>', '<p>Jordanian board</p>'),
    serviceTags: [{ tag_name: text('استشارة', 'Consultation') }, { tag_name: text('متابعة', 'Follow-up') }],
    insurances: [{ name: text('شركة الأمان للتأمين', 'Aman Insurance') }],
    locationWorkingHours: workingHours,
    visit_fees: text('25.00 دينار', '25.00 JOD'),
    inclinic_service_fee: text('15.00 دينار', '15.00 JOD'),
    waiting_time: 15,
    appointment_examination_type: text('بموعد مسبق', 'By appointment'),
    availableAppointmentTypes: place.kind === 1 ? ['Walk-in', 'Video'] : [],
    appointment_types: place.kind === 1 ? ['Walk-in', 'Video'] : [],
    subCategories: [],
    clinic_user: place.kind === 1 ? 1 : 0,
    allow_appointment: place.kind === 1 ? 1 : 0,
    tags: ['consultationAppointment'],
    nextShift:
      place.kind === 1 ? { date: new Date(now() + 2 * 86_400_000).toISOString().slice(0, 10) } : null,
  };
});

/**
 * Gives undefined for an unknown id, so callers have to handle that case.
 */
export const location = (id: number) => locations.find((place) => place.id === id);
