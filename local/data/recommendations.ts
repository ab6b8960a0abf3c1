/*
 * Holds the written outcome of sample consultations, one per kind of case: notes, referral,
 * diagnosis, drugs, tests and a reminder. Small builders turn short tuples into the nested shape,
 * where a part may carry a list of tags, a spoken answer or both. The cases are assembled once,
 * while the module loads, so the builders and shared values they use have to be defined above them
 * and the specialties must be loaded by then. Anyone who reads a case gets the same objects, not a
 * new copy.
 */
import { type Text, text } from '../reply';
import { specialties } from './locations';

/**
 * Derived from what drug() returns, so a field added there reaches this type by itself.
 */
export type Drug = ReturnType<typeof drug>;

/**
 * Both halves are optional, so a part can be tags alone, an answer alone or the two together. With
 * never as the tag type, no tag can be put in, which leaves the answer as the useful half.
 */
type Part<Tag> = { tags?: Tag[]; answer?: { body: Text } };
type Named = { name_ar: string; name_en: string };
type Coded = { id: number; icd_10_code: string; name_en: string };

/**
 * A case gives just the parts it needs; reassurance, for one, has notes and nothing else. The
 * cases are checked against this type with satisfies, which keeps their exact shape, so code can
 * read recommendations.diabetes.reminder without first testing that it exists.
 */
export type Recommendation = {
  doctor_notes?: Part<never>;
  doctorReferral?: { data: (Named & { specialty_id: number })[] };
  symptoms?: Part<Coded>;
  /**
   * The id is that of the allergy's entry in the encyclopaedia: 20731 is penicillin in both
   * places, and the two should be changed together.
   */
  allergies?: Part<Named & { id: number }>;
  diagnosis?: Part<Coded>;
  fda_drugs?: Part<Drug>;
  /**
   * Differs from fda_drugs by one letter: that one lists the drugs, this one carries a remark
   * about them as a whole.
   */
  fda_drug?: Part<never>;
  lab_codes?: Part<Named>;
  diagnostic_image?: Part<{ name: string }>;
  /**
   * The notes often name the same span in words, so the two have to agree: the diabetes case says
   * two weeks and has 14 here.
   */
  reminder?: { number_of_days: number };
};

/**
 * Returns the answer already wrapped, so it can stand as a whole part or be spread beside tags, as
 * the thyroid case does for its lab tests.
 */
export const says = (arabic: string, english: string) => ({ answer: { body: text(arabic, english) } });

/**
 * Ids are the places counted from 1, so they are unique within one call only. Fatigue and hair
 * loss in the thyroid case get 1 and 2, and its diagnosis starts at 1 again.
 */
export const coded = (...entries: [code: string, name: string][]) => ({
  tags: entries.map(([icd_10_code, name_en], place) => ({ id: place + 1, icd_10_code, name_en })),
});

/**
 * Looks the specialty up by id but passes on its specialty_id and names only. Filtering instead of
 * finding keeps data an array in any case: an id that matches nothing gives an empty list, not an
 * error.
 */
const referral = (id: number) => ({
  data: specialties
    .filter((one) => one.id === id)
    .map(({ specialty_id, name_ar, name_en }) => ({ specialty_id, name_ar, name_en })),
});

/**
 * The amount is text because it can be a range such as '1-2' or a decimal such as '2.5'. Without
 * days the duration is left undefined.
 */
type Dose = [amount: string, unit: string, frequency: string | null, days?: number];

type Details = {
  food?: Text;
  /** Some doctors write them in one language alone. */
  instructions?: Text | string;
  /**
   * Needed only where the route differs from the one that drug() derives from the unit.
   */
  route?: string;
};

/**
 * The default route reads unit_of_dose from the parameter before it, which works because
 * parameters are filled from left to right; swapping the two would break it. A dose in 'puffs'
 * gives 'inhalation', while 'ml', 'mg' or 'tablets' give 'oral'. The last argument can be left out
 * altogether, as for Amlodipine.
 */
export function drug(
  generic_name: string,
  trade_name: string,
  [dosage, unit_of_dose, frequency, duration]: Dose,
  { food, instructions, route = unit_of_dose === 'puffs' ? 'inhalation' : 'oral' }: Details = {},
) {
  // Food, duration and instructions that were not given stay as keys with the value undefined, and
  // such keys vanish when the object is written as JSON.
  return {
    fdaDrug: { generic_name, trade_name },
    dosage,
    unit_of_dose,
    frequency,
    duration,
    relation_with_food: food,
    route_of_administration: route,
    special_instructions: instructions,
  };
}

export const afterFood = text('بعد الأكل', 'after food');
export const beforeBreakfast = text('قبل الفطور', 'before breakfast');
/**
 * The same object sits in the lab lists of several cases, so changing it through one of them would
 * change the others.
 */
const bloodCount = { name_ar: 'تعداد الدم الكامل (CBC)', name_en: 'Complete blood count (CBC)' };

/**
 * Used by both the adult and the chest case. The limit in the instructions follows from the dose:
 * at most 2 tablets every 8 hours is 3 times 2, or 6 a day. Change the two together.
 */
const painRelief = drug('Paracetamol 500 mg', 'Calmadol', ['1-2', 'tablets', 'Every 8 hours', 3], {
  food: afterFood,
  instructions: text(
    'عند الحاجة فقط، وبحد أقصى 6 أقراص في اليوم',
    'Only when needed, and 6 tablets a day at most',
  ),
});

/** What the sample doctors write. The trade names are made up, and none of it is advice. */
export const recommendations = {
  diabetes: {
    doctor_notes: says(
      'ارتفاع السكر صباحًا شائع في هذا العمر. يستمر الوالد على دوائه بالجرعة الجديدة، مع عشاء مبكر وقليل النشويات. سجّلوا قراءة الصباح يوميًا لنراجعها معًا بعد أسبوعين.',
      'High sugar in the morning is common at this age. Your father stays on his medicine at the new dose, with an early dinner low in starch. Note the morning reading every day, and we will go through them in two weeks.',
    ),
    symptoms: coded(['R73.9', 'Hyperglycaemia'], ['R63.1', 'Excessive thirst']),
    diagnosis: coded(['E11', 'Type 2 diabetes']),
    fda_drugs: {
      tags: [
        drug('Metformin', 'Glucorid', ['850', 'mg', 'Two times daily', 90], { food: afterFood }),
        drug('Vitamin B12 1000 mcg', 'Cobavit', ['1', 'tablets', 'Once daily', 30], {
          food: beforeBreakfast,
        }),
        drug('Metformin', 'Glucorid XR', ['500', 'mg', 'Once daily', 90], { food: afterFood }),
        drug('Amlodipine', 'Amlovar', ['5', 'mg', 'Once daily', 90]),
        drug('Atorvastatin', 'Lipovar', ['20', 'mg', 'Once daily', 90]),
        drug('Vitamin D3 1000 IU', 'Solavit', ['1', 'tablets', 'Once daily', 60], { food: afterFood }),
      ],
    },
    fda_drug: says(
      'إن نزل السكر عن 70 mg/dL فليشرب نصف كوب عصير، وتواصلوا معنا.',
      'If his sugar falls below 70 mg/dL, give him half a glass of juice and get in touch.',
    ),
    lab_codes: {
      tags: [
        { name_ar: 'السكر التراكمي (HbA1c)', name_en: 'HbA1c' },
        { name_ar: 'وظائف الكلى', name_en: 'Kidney function' },
      ],
    },
    reminder: { number_of_days: 14 },
  },

  thyroid: {
    doctor_notes: says(
      'التعب وتساقط الشعر قد يعنيان أن جرعة الغدة لم تعد كافية. لا تغيّري الجرعة قبل ظهور النتائج.',
      'Tiredness and hair loss may mean that your thyroid dose is no longer enough. Do not change it before the results are in.',
    ),
    doctorReferral: referral(28),
    symptoms: coded(['R53', 'Fatigue'], ['L65.9', 'Hair loss']),
    allergies: { tags: [{ id: 20731, name_ar: 'حساسية البنسلين', name_en: 'Penicillin allergy' }] },
    diagnosis: coded(['E03.9', 'Hypothyroidism']),
    lab_codes: {
      tags: [
        { name_ar: 'هرمون الغدة الدرقية (TSH)', name_en: 'Thyroid-stimulating hormone (TSH)' },
        bloodCount,
      ],
      ...says('تُسحب العينة صباحًا قبل أخذ الدواء.', 'Give the sample in the morning, before your medicine.'),
    },
    diagnostic_image: {
      tags: [{ name: 'Thyroid ultrasound' }],
      ...says('أحضري الصورة السابقة للمقارنة.', 'Bring the earlier scan for comparison.'),
    },
  },

  reassurance: {
    doctor_notes: says(
      'الطفح يبدو تهيّجًا بسيطًا من الحر. ملابس قطنية وحمّام فاتر يكفيان، ولا حاجة إلى دواء.',
      'The rash looks like mild heat irritation. Cotton clothes and a lukewarm bath will do; she needs no medicine.',
    ),
  },

  pregnancy: {
    doctor_notes: says(
      'اشربي السوائل، وانهضي ببطء، وقيسي ضغطك يوميًا. راجعي الطوارئ عند صداع شديد أو تشوّش في الرؤية.',
      'Drink plenty, get up slowly and take your blood pressure daily. Go to emergency care with a severe headache or blurred sight.',
    ),
    doctorReferral: referral(24),
    diagnosis: coded(['Z34', 'Supervision of normal pregnancy']),
    fda_drugs: {
      tags: [
        drug('Ferrous sulfate 200 mg', 'Ferrovita', ['1', 'tablets', 'Once daily', 30], { food: afterFood }),
      ],
    },
    lab_codes: { tags: [bloodCount] },
    reminder: { number_of_days: 7 },
  },

  child: {
    doctor_notes: says(
      'الأرجح أنه التهاب فيروسي يزول خلال أيام. أكثروا من السوائل والراحة، وراجعوا الطوارئ عند صعوبة التنفس أو الخمول.',
      'It is most likely a virus that passes within days. Give plenty of fluids and rest, and go to emergency care if breathing is hard or the child is listless.',
    ),
    doctorReferral: referral(20),
    diagnosis: coded(['J06.9', 'Upper respiratory infection']),
    fda_drugs: {
      tags: [
        drug('Paracetamol 120 mg/5 ml', 'Calmadol Junior', ['2.5', 'ml', 'Every 8 hours', 3], {
          food: afterFood,
        }),
      ],
    },
    lab_codes: { tags: [bloodCount] },
    reminder: { number_of_days: 3 },
  },

  adult: {
    doctor_notes: says(
      'لا تدل الأعراض على ما يقلق. يلزم نوم كافٍ وسوائل كثيرة، والمسكّن عند الحاجة. نراجع نتائج الفحوصات معًا بعد أسبوع.',
      'Nothing in your symptoms is alarming. Sleep enough, drink plenty and take the painkiller when you need it. We will go through your results in a week.',
    ),
    doctorReferral: referral(1),
    symptoms: coded(['R51', 'Headache'], ['R53', 'Fatigue']),
    diagnosis: coded(['G44.2', 'Tension-type headache']),
    fda_drugs: { tags: [painRelief] },
    lab_codes: { tags: [bloodCount, { name_ar: 'فيتامين د', name_en: 'Vitamin D' }] },
    reminder: { number_of_days: 7 },
  },

  chest: {
    doctor_notes: says(
      'السعال من تهيّج الشعب بعد الغبار. يُستعمل البخاخ كما هو موصوف، مع الابتعاد عن الدخان والبخور.',
      'The cough comes from airways that the dust has irritated. Use the inhaler as prescribed, and keep away from smoke and incense.',
    ),
    doctorReferral: referral(28),
    diagnosis: coded(['J20.9', 'Acute bronchitis']),
    fda_drugs: {
      tags: [drug('Salbutamol 100 mcg', 'Ventara', ['2', 'puffs', 'Three times daily', 7]), painRelief],
    },
    lab_codes: {
      tags: [
        bloodCount,
        { name_ar: 'البروتين التفاعلي (CRP)', name_en: 'C-reactive protein (CRP)' },
        { name_ar: 'سكر الدم الصائم', name_en: 'Fasting blood sugar' },
        { name_ar: 'أجسام الحساسية الكلية (IgE)', name_en: 'Total IgE' },
      ],
    },
    diagnostic_image: { tags: [{ name: 'Chest X-ray' }] },
  },

  sleep: {
    doctor_notes: says(
      'الأرق مرتبط بالقلق على الأغلب، وهو يتحسن بالعلاج. أنصحك بجلسة مع طبيب نفسي.',
      'Your sleeplessness most likely comes from anxiety, which treatment helps. I advise a session with a psychiatrist.',
    ),
    doctorReferral: referral(6),
    diagnosis: coded(['G47.0', 'Insomnia']),
  },
} satisfies Record<string, Recommendation>;
