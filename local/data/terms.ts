/*
 * Forms a small medical encyclopaedia from two sources: full entries written out here and short
 * rows from another module, which are first brought into the same shape. The joined list is then
 * mapped once, at load, into the records that the rest of the program reads, with names in several
 * forms, HTML text, the topic and a picture. Lookups by id go through that finished list. Because
 * the topic is resolved during the mapping, the topics have to be loaded before this module runs.
 */
import { shortTerms } from '../encyclopedia/shortEntries';
import { text } from '../reply';
import { subCategory } from './subCategories';

/**
 * Used for names as well as for passages of text; index 0 is read as Arabic and index 1 as
 * English, so swapping them would switch the languages without a type error.
 */
type Section = [arabic: string, english: string];
/**
 * The source form of an entry, before it is mapped. The about text is required because the
 * definition is built from it without a check, while the optional sections may be missing and then
 * come out as undefined.
 */
type Entry = {
  /**
   * Kept as the bare number in term_type_id. The union guards the entries written by hand; the
   * short rows reach it through a cast, which checks nothing while the program runs.
   */
  id: number;
  /** A disease, a plain term, a symptom, an operation, an allergy. */
  type: 1 | 2 | 11 | 13 | 14;
  name: Section;
  /**
   * Must be the id of a topic in subCategories. It is resolved while the list is mapped and put
   * under both subCategory and sub_category; an unknown id would leave both undefined.
   */
  topic: number;
  /**
   * The file name without folder or ending: 'diabetes' becomes /cdn/topics/diabetes.svg. An entry
   * without one borrows its topic's picture, so a short row on topic 39 shows that same file.
   */
  icon?: string;
  /**
   * Bare text, since the paragraph tags are added when the definition is made; tags written here
   * would end up nested.
   */
  about: Section;
  symptoms?: Section;
  treatment?: Section;
  prevention?: Section;
};

/**
 * Hand-written entries come first, and the short rows follow with ids by place: the third becomes
 * 21002. Inserting a row in the middle therefore moves the ids of those after it, and records that
 * point to them would name another term. Ids such as 23846 lie above that start, so row 2847 would
 * be the first to meet one, and a lookup would then return the hand-written entry. Type and topic
 * pass through Number() because the topic lookup compares strictly. The single about text of a
 * short row serves both languages.
 */
const entries: Entry[] = [
  {
    id: 20699,
    type: 1,
    name: ['السكري', 'Diabetes'],
    topic: 39,
    icon: 'diabetes',
    about: [
      'مرض مزمن يرتفع فيه سكر الدم لأن الجسم لا ينتج ما يكفي من الإنسولين أو لا يستجيب له كما يجب.',
      'A long-term disease in which blood sugar is high because the body makes too little insulin or does not respond to it.',
    ],
    symptoms: [
      'العطش وكثرة التبول والتعب وتشوش النظر.',
      'Thirst, passing water often, tiredness and blurred sight.',
    ],
    treatment: [
      'غذاء متوازن ونشاط يومي وأدوية يصفها الطبيب، مع قياس السكر بانتظام.',
      'Balanced food, daily activity and the medicines your doctor prescribes, with regular measuring.',
    ],
    prevention: [
      'الحفاظ على وزن صحي والحركة نصف ساعة يوميًا.',
      'Keep a healthy weight and move for half an hour a day.',
    ],
  },
  {
    id: 20701,
    type: 1,
    name: ['ارتفاع ضغط الدم', 'High blood pressure'],
    topic: 57,
    icon: 'blood-pressure',
    about: [
      'ضغط الدم على جدران الشرايين أعلى من الطبيعي معظم الوقت، وغالبًا بلا أعراض.',
      'The blood presses on the artery walls more than it should most of the time, usually without symptoms.',
    ],
    symptoms: ['غالبًا لا أعراض له، وقد يسبب صداعًا أو دوارًا.', 'Often none; sometimes headache or dizziness.'],
    treatment: ['تقليل الملح والحركة والأدوية المنتظمة.', 'Less salt, more movement and regular medicines.'],
  },
  {
    id: 20702,
    type: 1,
    name: ['الربو', 'Asthma'],
    topic: 86,
    icon: 'asthma-inhaler',
    about: [
      'تضيق متكرر في الشعب الهوائية يسبب صفيرًا وضيقًا في التنفس.',
      'The airways narrow again and again, which causes wheezing and shortness of breath.',
    ],
    treatment: [
      'بخاخات موسعة ووقائية وتجنب المثيرات.',
      'Reliever and preventer inhalers, and avoiding triggers.',
    ],
  },
  {
    id: 20703,
    type: 1,
    name: ['قصور الغدة الدرقية', 'Underactive thyroid'],
    topic: 66,
    icon: 'thyroid',
    about: [
      'لا تنتج الغدة ما يكفي من هرمونها، فيشعر المريض بالتعب والبرد ويزداد وزنه.',
      'The gland makes too little hormone, so people feel tired and cold and gain weight.',
    ],
  },
  {
    id: 20704,
    type: 1,
    name: ['فقر الدم', 'Anaemia'],
    topic: 66,
    icon: 'blood-drop',
    about: [
      'نقص في خلايا الدم الحمراء أو الحديد، وأبرز علاماته الشحوب والتعب.',
      'Too few red blood cells or too little iron; paleness and tiredness are the main signs.',
    ],
  },
  {
    id: 20705,
    type: 1,
    name: ['ارتفاع الكوليسترول', 'High cholesterol'],
    topic: 57,
    icon: 'heart-organ',
    about: [
      'زيادة الدهون في الدم، وهي ترفع خطر أمراض القلب.',
      'Too much fat in the blood, which raises the risk of heart disease.',
    ],
  },
  {
    id: 20706,
    type: 1,
    name: ['التهاب المفاصل', 'Arthritis'],
    topic: 86,
    icon: 'joints',
    about: ['ألم وتيبس في المفاصل يشتد صباحًا.', 'Pain and stiffness in the joints, worst in the morning.'],
  },
  {
    id: 20711,
    type: 11,
    name: ['الصداع', 'Headache'],
    topic: 86,
    icon: 'headache',
    about: [
      'ألم في الرأس له أسباب كثيرة، معظمها بسيط.',
      'Pain in the head with many causes, most of them harmless.',
    ],
    treatment: [
      'راحة وسوائل ومسكن بسيط؛ تجب مراجعة الطبيب إن كان مفاجئًا وشديدًا.',
      'Rest, fluids and a simple painkiller; see a doctor if it is sudden and severe.',
    ],
  },
  {
    id: 20712,
    type: 11,
    name: ['السعال', 'Cough'],
    topic: 86,
    icon: 'coughing',
    about: ['وسيلة الجسم لتنظيف مجرى التنفس.', 'The way the body clears its airways.'],
  },
  {
    id: 20713,
    type: 11,
    name: ['الحمى', 'Fever'],
    topic: 20,
    icon: 'fever',
    about: [
      'حرارة فوق 38 درجة، وغالبًا ما تكون علامة على عدوى.',
      'A temperature above 38 °C, usually a sign of an infection.',
    ],
  },
  {
    id: 20721,
    type: 13,
    name: ['استئصال المرارة', 'Gallbladder removal'],
    topic: 86,
    icon: 'gallbladder',
    about: [
      'عملية بالمنظار غالبًا يعود المريض بعدها إلى بيته خلال يوم.',
      'Usually keyhole surgery; most people go home within a day.',
    ],
  },
  {
    id: 20722,
    type: 13,
    name: ['استئصال الزائدة', 'Appendix removal'],
    topic: 86,
    icon: 'general-surgery',
    about: ['تجرى عند التهاب الزائدة.', 'Done when the appendix is inflamed.'],
  },
  {
    id: 20723,
    type: 13,
    name: ['الولادة القيصرية', 'Caesarean section'],
    topic: 17,
    icon: 'sexual-reproductive-health',
    about: ['ولادة الطفل عبر شق في البطن والرحم.', 'The baby is born through a cut in the belly and womb.'],
  },
  {
    id: 20724,
    type: 13,
    name: ['استبدال مفصل الركبة', 'Knee replacement'],
    topic: 86,
    icon: 'orthopaedics',
    about: [
      'استبدال سطح المفصل المتآكل بمفصل صناعي.',
      'The worn joint surface is replaced by an artificial one.',
    ],
  },
  {
    id: 20731,
    type: 14,
    name: ['حساسية البنسلين', 'Penicillin allergy'],
    topic: 86,
    icon: 'medicines',
    about: [
      'رد فعل مناعي تجاه البنسلين ومشتقاته.',
      'The immune system reacts to penicillin and its relatives.',
    ],
  },
  {
    id: 45552,
    type: 14,
    name: ['حساسية الفول السوداني', 'Peanut allergy'],
    topic: 20,
    icon: 'allergies',
    about: ['من أشد أنواع حساسية الطعام.', 'One of the strongest food allergies.'],
  },
  {
    id: 20733,
    type: 14,
    name: ['حساسية الغبار', 'Dust allergy'],
    topic: 86,
    icon: 'nose',
    about: ['عطاس وسيلان أنف عند التعرض للغبار.', 'Sneezing and a runny nose after contact with dust.'],
  },
  {
    id: 23846,
    type: 2,
    name: ['حليب الأم', "Mother's milk"],
    topic: 74,
    icon: 'lactation',
    about: [
      'الغذاء الأمثل للرضيع في أشهره الستة الأولى.',
      'The best food for a baby in the first six months.',
    ],
  },
  {
    id: 9622,
    type: 1,
    name: ['أمراض الجهاز التنفسي المزمنة', 'Chronic respiratory diseases'],
    topic: 86,
    icon: 'coughing',
    about: ['أمراض تطول في الرئتين ومجرى التنفس.', 'Lasting diseases of the lungs and airways.'],
  },
  {
    id: 34026,
    type: 1,
    name: ['أمراض الكلى', 'Kidney diseases'],
    topic: 86,
    icon: 'blood-drop',
    about: ['تضعف فيها قدرة الكلى على تنقية الدم.', 'The kidneys clean the blood less well.'],
  },
  {
    id: 13889,
    type: 1,
    name: ['أمراض القلب والأوردة', 'Heart and vein diseases'],
    topic: 57,
    icon: 'heart-organ',
    about: ['تصيب القلب والأوعية التي تنقل الدم.', 'They affect the heart and the vessels that carry blood.'],
  },
  {
    id: 23862,
    type: 14,
    name: ['حساسية الأنف', 'Nasal allergy'],
    topic: 86,
    icon: 'nose',
    about: ['عطاس وانسداد في الأنف، غالبًا في الربيع.', 'Sneezing and a blocked nose, often in spring.'],
  },
  {
    id: 9623,
    type: 14,
    name: ['الربو التحسسي', 'Allergic asthma'],
    topic: 86,
    icon: 'asthma-inhaler',
    about: ['ضيق في التنفس يثيره ما يتحسس منه المريض.', 'Shortness of breath that an allergy sets off.'],
  },
  {
    id: 2719,
    type: 14,
    name: ['أكزيما تحسسية', 'Allergic eczema'],
    topic: 86,
    icon: 'allergies',
    about: ['جفاف وحكة واحمرار في الجلد.', 'Dry, itchy and red skin.'],
  },
  {
    id: 45558,
    type: 14,
    name: ['حساسية المحار', 'Shellfish allergy'],
    topic: 86,
    icon: 'allergies',
    about: ['رد فعل مناعي بعد أكل المحار أو الروبيان.', 'The immune system reacts to shellfish or prawns.'],
  },
  ...shortTerms.map(
    ([type, topic, arabic = '', english = '', about = ''], place): Entry => ({
      id: 21000 + place,
      type: Number(type) as Entry['type'],
      name: [arabic, english],
      topic: Number(topic),
      about: [about, about],
    }),
  ),
];

/**
 * Wraps both languages in a paragraph, or passes undefined on when the entry lacks the section.
 * The three keys under contentTexts thus exist on every term, but their values may be undefined:
 * asthma has a treatment and neither symptoms nor prevention. Readers have to test the value, not
 * the presence of the key.
 */
const section = (body?: Section) => body && { content_text: text(`<p>${body[0]}</p>`, `<p>${body[1]}</p>`) };

/** The encyclopaedia: 1 diseases, 11 symptoms, 13 surgeries, 14 allergies. */
export const terms = entries.map((entry) => ({
  id: entry.id,
  term_id: entry.id,
  term_type_id: entry.type,
  name: text(...entry.name),
  name_ar: entry.name[0],
  name_en: entry.name[1],
  definition: text(`<p>${entry.about[0]}</p>`, `<p>${entry.about[1]}</p>`),
  contentTexts: {
    symptoms: section(entry.symptoms),
    treatment: section(entry.treatment),
    prevention: section(entry.prevention),
  },
  sub_category_id: entry.topic,
  subCategory: subCategory(entry.topic),
  sub_category: subCategory(entry.topic),
  imageUrl: entry.icon ? `/cdn/topics/${entry.icon}.svg` : subCategory(entry.topic)?.imageUrl,
  url: `/مصطلحات-طبية/${entry.id}`,
}));

/**
 * Searches the whole list whatever the type, so the id of an operation is found as readily as that
 * of a disease; a caller who needs one kind has to check term_type_id. An unknown id gives
 * undefined, which the record builders handle with ?. and &&. The result is the shared record, so
 * a caller who wants to alter it should copy it first.
 */
export const term = (id: number) => terms.find((one) => one.term_id === id);
