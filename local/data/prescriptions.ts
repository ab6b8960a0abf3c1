/*
 * Holds eight sample recommendations, keyed by complaint, each with the doctor's notes, coded
 * diagnoses and a list of drugs. The helpers do the building: says and text take the Arabic and
 * then the English wording, coded takes pairs of code and name, and drug takes the medicine, a
 * trade name, the dose and optional extras such as food, route and instructions. All of it is
 * built once, when the module loads. A reminder is given for some entries only, so readers must
 * allow for its absence. The satisfies check at the end keeps the exact keys, so a misspelt one is
 * caught when compiling.
 */
import { text } from '../reply';
import { afterFood, beforeBreakfast, coded, drug, type Recommendation, says } from './recommendations';

/**
 * Used for the quick insulin, whose notes warn against taking it without eating. In the dose lists
 * the amount is a string because it can be '1-2', '1/2' or '1 1/2', and so cannot be used in sums
 * without parsing. The fourth item, the number of days, may be left out, as it is for that insulin
 * and for drugs taken upon need. The listed amount can also be only the starting point: the
 * insulin says 8 units, and its instructions add 2 above 200 and 4 above 300, making 10 or 12.
 * Instructions may be a plain string in one language.
 */
const beforeMeals = text('قبل الأكل بربع ساعة', '15 minutes before meals');

/**
 * Medicines as doctors really write them: with doses that change, with words beside the dose that say more than it, and
 * with fields left empty. The trade names are made up, and none of it is advice.
 */
export const prescriptions = {
  asthma: {
    doctor_notes: says(
      'السعال الليلي يعني أن الربو غير مضبوط. البخاخ الواقي كل يوم حتى في الأيام الجيدة، والآخر يبقى في الحقيبة المدرسية.',
      'A cough at night means that the asthma is not under control. The preventing inhaler is for every day, good days too. The other one stays in the school bag.',
    ),
    diagnosis: coded(['J45.9', 'Asthma']),
    fda_drugs: {
      tags: [
        drug('Budesonide + Formoterol 80/4.5 mcg', 'Pulmidar', ['1', 'puffs', 'Two times daily', 90], {
          instructions: text('وبخّة إضافية عند الحاجة', 'Plus one puff when needed'),
        }),
        drug('Salbutamol 100 mcg', 'Ventara', ['2', 'puffs', 'Upon need'], {
          instructions: 'Or 15 min before sports',
        }),
        drug('Montelukast 5 mg', 'Montelar', ['1', 'tablets', 'Every bedtime', 90], {
          instructions: 'يُمضغ ولا يُبلع',
        }),
      ],
    },
    reminder: { number_of_days: 30 },
  },

  throat: {
    doctor_notes: says(
      'التهاب في اللوزتين والأذن اليمنى. يُكمل المضاد الحيوي حتى آخره ولو تحسّن الطفل.',
      'The tonsils and the right ear are infected. Finish the antibiotic even when the child is better.',
    ),
    diagnosis: coded(['J03.9', 'Acute tonsillitis'], ['H66.9', 'Otitis media']),
    fda_drugs: {
      tags: [
        drug('Amoxicillin 250 mg/5 ml', 'Moxidar', ['7.5', 'ml', 'Three times daily', 7], {
          food: afterFood,
          instructions: text(
            'تُرجّ الزجاجة جيدًا وتُحفظ في الثلاجة',
            'Shake the bottle well and keep it in the fridge',
          ),
        }),
        drug('Paracetamol 125 mg', 'Calmadol Junior', ['1', 'suppositories', 'Every 6 hours', 3], {
          instructions: text('إذا زادت الحرارة عن 38.5', 'If the fever is above 38.5'),
          route: 'rectal',
        }),
        drug('Ciprofloxacin 0.3%', 'Otivar', ['3', 'drops', 'Four times daily', 7], {
          instructions: 'Right ear',
          route: 'otic',
        }),
        drug('Sodium chloride 0.9%', 'Salinda', ['', '', null], {
          instructions: 'نقطتان في كل فتحة أنف قبل النوم والرضاعة',
          route: 'nasal',
        }),
      ],
    },
    reminder: { number_of_days: 7 },
  },

  back: {
    doctor_notes: says(
      'تشنّج في عضلات أسفل الظهر. الحركة الخفيفة أفضل من السرير. راجع الطوارئ عند خدر بين الفخذين أو صعوبة في التبول.',
      'The muscles of the lower back are cramped. Gentle movement is better than bed. Go to emergency care if you feel numb between the thighs or have trouble urinating.',
    ),
    diagnosis: coded(['M54.5', 'Low back pain']),
    fda_drugs: {
      tags: [
        drug('Prednisolone 20 mg', 'Cortimed', ['2', 'tablets', 'At morning', 5], {
          food: afterFood,
          instructions: text('حبتان في اليوم الأول، ثم حبة واحدة', 'Two on the first day, then one'),
        }),
        drug('Omeprazole 20 mg', 'Omecap', ['1', 'capsules', 'One time daily', 14], {
          food: beforeBreakfast,
        }),
        drug('Diclofenac 75 mg/3 ml', 'Dicloran', ['1', 'ampoules', 'One time daily', 2], {
          route: 'intramuscular',
        }),
        drug('Lidocaine 5%', 'Flexipad', ['1', 'patches', 'One time daily', 10], {
          instructions: text('12 ساعة عليها و12 ساعة بدونها', '12 hours on, 12 hours off'),
          route: 'transdermal',
        }),
        drug('Paracetamol + Codeine 500/8 mg', 'Calmadol Plus', ['1-2', 'tablets', 'Upon need'], {
          instructions: 'Max 8 tabs/day',
        }),
      ],
    },
  },

  joints: {
    doctor_notes: says(
      'نشاط في التهاب المفاصل. الكورتيزون لفترة محدودة ولا يُقطع فجأة. الميثوتريكسات مرة في الأسبوع، وليس كل يوم.',
      'The arthritis is active. The cortisone is for a limited time and must not be stopped suddenly. Methotrexate is for once a week, never for each day.',
    ),
    diagnosis: coded(['M06.9', 'Rheumatoid arthritis'], ['M81.0', 'Osteoporosis']),
    fda_drugs: {
      tags: [
        drug('Prednisolone 5 mg', 'Cortimed', ['4', 'tablets', 'At morning', 28], {
          food: afterFood,
          instructions: text('تُخفَّض حبة كل أسبوع', 'Reduce by one tablet each week'),
        }),
        drug('Methotrexate 2.5 mg', 'Metrexar', ['3', 'tablets', 'Weekly', 84], {
          instructions: 'يوم الجمعة فقط',
        }),
        drug('Folic acid 5 mg', 'Folimax', ['1', 'tablets', 'Weekly', 84], { instructions: 'Saturdays' }),
        drug('Calcium 1000 mg', 'Calcivar', ['1', 'sachets', 'Every other day', 60], { food: afterFood }),
        drug('Denosumab 60 mg', 'Ostivar', ['1', 'injections', 'Every 6 months'], { route: 'subcutaneous' }),
      ],
    },
  },

  insulin: {
    doctor_notes: says(
      'السكر بعد الوجبات مرتفع. أضفنا الإنسولين السريع قبل الأكل. لا تأخذه إن لم تأكل.',
      'Your sugar is high after meals. We have added the quick insulin before them. Do not take it if you are not going to eat.',
    ),
    diagnosis: coded(['E11.6', 'Type 2 diabetes'], ['I20.9', 'Angina pectoris']),
    fda_drugs: {
      tags: [
        drug('Insulin aspart 100 units/ml', 'Rapidar', ['8', 'units', 'Three times daily'], {
          food: beforeMeals,
          instructions: text(
            'إذا زاد السكر عن 200 فوحدتان إضافيتان، وعن 300 فأربع',
            'Above 200 mg/dL 2 units more, above 300 mg/dL 4 more',
          ),
          route: 'subcutaneous',
        }),
        drug('Insulin glargine 100 units/ml', 'Insuvar', ['22', 'IU', 'At evening', 90], {
          route: 'subcutaneous',
        }),
        drug('Bisoprolol 5 mg', 'Cardivar', ['1/2', 'tablets', 'At morning', 90]),
        drug('Levothyroxine 50 mcg', 'Thyrodar', ['1 1/2', 'tablets', 'One time daily', 90], {
          food: beforeBreakfast,
        }),
        drug('Isosorbide dinitrate 5 mg', 'Nitrovar', ['1', 'tablets', 'Upon need'], {
          instructions: text(
            'عند ألم الصدر، والإسعاف إن لم يزل بعد 5 دقائق',
            'For chest pain; ambulance if not gone in 5 minutes',
          ),
          route: 'sublingual',
        }),
      ],
    },
    reminder: { number_of_days: 14 },
  },

  eyes: {
    doctor_notes: says(
      'التهاب في ملتحمة العينين. لا عدسات لاصقة حتى يزول الاحمرار، ومنشفة خاصة بك.',
      'Both eyes have conjunctivitis. No contact lenses until the redness is gone, and a towel of your own.',
    ),
    diagnosis: coded(['H10.9', 'Conjunctivitis']),
    fda_drugs: {
      tags: [
        drug('Ofloxacin 0.3%', 'Oculora', ['1', 'drops', 'Every 4 hours', 7], {
          instructions: text('في كل عين، ما عدا وقت النوم', 'In each eye, except while asleep'),
          route: 'ophthalmic',
        }),
        drug('Hypromellose 0.3%', 'Lacrivar', ['1-2', 'drops', 'Four-six times daily'], {
          route: 'ophthalmic',
        }),
        drug('Erythromycin 0.5%', 'Eryvar', ['', '', 'Every bedtime', 7], {
          instructions: '1 cm, lower lid',
          route: 'ophthalmic',
        }),
      ],
    },
  },

  skin: {
    doctor_notes: says(
      'فطريات في الجلد مع حكّة شديدة. يُجفَّف الجلد جيدًا بعد الاستحمام.',
      'The skin has a fungal infection that itches badly. Dry it well after a shower.',
    ),
    diagnosis: coded(['B35.4', 'Tinea corporis'], ['B00.1', 'Herpes labialis']),
    fda_drugs: {
      tags: [
        drug('Hydrocortisone + Miconazole 1/2%', 'Dermacalm', ['', '', 'Two times daily', 14], {
          instructions: text('طبقة رقيقة، وليس على الوجه', 'A thin layer, not on the face'),
          route: 'topical',
        }),
        drug('Fluconazole 150 mg', 'Fungivar', ['2', 'capsules', 'All at once', 1], { food: afterFood }),
        drug('Aciclovir 5%', 'Viracal', ['', '', 'Five times daily', 5], { route: 'topical' }),
        drug('Clotrimazole 200 mg', 'Gynocal', ['1', 'tablets', 'Every bedtime', 3], {
          instructions: 'تُوضع عميقًا قبل النوم',
          route: 'vaginal',
        }),
      ],
    },
  },

  deficiency: {
    doctor_notes: says(
      'مخزون الحديد وفيتامين د وب12 منخفض، وهذا يفسّر التعب وتساقط الشعر. نعيد الفحص بعد شهرين.',
      'Your iron, vitamin D and vitamin B12 are low, which explains the tiredness and the hair loss. We will test again in two months.',
    ),
    diagnosis: coded(['D50.9', 'Iron deficiency anaemia'], ['E55.9', 'Vitamin D deficiency']),
    fda_drugs: {
      tags: [
        drug('Vitamin D3 50000 IU', 'Solavit Forte', ['1', 'capsules', 'Weekly', 56], { food: afterFood }),
        drug('Vitamin B12 1 mg/ml', 'Cobavit', ['1', 'injections', 'Twice a month', 60], {
          route: 'intramuscular',
        }),
        drug('Iron sucrose 100 mg/5 ml', 'Ferrovita IV', ['200', 'mg', 'Weekly', 28], {
          instructions: text('في المركز الصحي فقط', 'Only at the health centre'),
          route: 'intravenous',
        }),
      ],
    },
    reminder: { number_of_days: 60 },
  },
} satisfies Record<string, Recommendation>;
