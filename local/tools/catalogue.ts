import { text } from '../reply';

const site = 'https://www.example.com';

/** The encyclopedia's terms whose pages offer a calculator. */
const calculatorTerms: Record<number, number[]> = { 6: [20699], 44: [20723], 71: [20699, 20701, 20705] };

const forDoctors = [72, 75, 76, 80, 82, 85, 87];

export const calculators = (
  [
    [6, 'حاسبة كتلة الجسم', 'Body mass index'],
    [33, 'حاسبة الماء', 'Water calculator'],
    [44, 'حاسبة الحمل', 'Due date calculator'],
    [71, 'خطر أمراض القلب', 'Heart risk'],
    [72, 'جرعة الدواء للأطفال', "Children's dose"],
    [8, 'السعرات الحرارية اليومية', 'Daily calories'],
    [62, 'أيام الإباضة', 'Fertile days'],
    [73, 'الوزن المثالي', 'Ideal weight'],
    [74, 'متوسط سكر الدم (من السكر التراكمي)', 'Average blood sugar (from HbA1c)'],
    [75, 'تصفية الكرياتينين (معادلة كوكروفت-غولت)', 'Creatinine clearance (Cockcroft-Gault)'],
    [76, 'مساحة سطح الجسم (معادلة موستلر)', 'Body surface area (Mosteller)'],
    [77, 'نسبة الخصر إلى الورك', 'Waist-to-hip ratio'],
    [78, 'نسبة الدهون في الجسم', 'Body fat percentage'],
    [79, 'نبض القلب أثناء الرياضة', 'Target heart rate'],
    [80, 'الكالسيوم المصحح', 'Corrected calcium'],
    [81, 'خطر الإصابة بالسكري (النوع الثاني)', 'Diabetes risk (type 2)'],
    [82, 'متوسط الضغط الشرياني', 'Mean arterial pressure'],
    [83, 'زيادة الوزن خلال الحمل', 'Weight gain in pregnancy'],
    [84, 'الطول المتوقع للطفل', "A child's expected height"],
    [85, 'الفجوة الأنيونية', 'Anion gap'],
    [86, 'تكلفة التدخين', 'The cost of smoking'],
    [87, 'سوائل المداومة للأطفال', 'Maintenance fluids for children'],
    [88, 'تحويل وحدات سكر الدم', 'Blood sugar units'],
    [89, 'الحاجة اليومية إلى البروتين', 'Daily protein'],
  ] as const
).map(([id, arabic, english]) => ({
  id,
  qvo_medical_calculator_id: id,
  title: text(arabic, english),
  name_ar: arabic,
  name_en: english,
  frontend_link: `${site}/calculators/${id}`,
  term_id: calculatorTerms[id] ?? [],
  show_for_doctor: 1,
  show_for_patient: forDoctors.includes(id) ? 0 : 1,
}));

export const quizzes = (
  [
    ['هل نومك جيد؟', 'Do you sleep well?'],
    ['ما مستوى توترك؟', 'How stressed are you?'],
    ['ما معلوماتك عن السكري؟', 'What do you know about diabetes?'],
    ['ما معلوماتك عن ضغط الدم؟', 'What do you know about blood pressure?'],
    ['هل غذاؤك متوازن؟', 'Is your diet balanced?'],
    ['هل نصيبك من الماء كافٍ؟', 'Do you drink enough water?'],
    ['هل حركتك اليومية كافية؟', 'Do you move enough?'],
    ['هل حان وقت الإقلاع عن التدخين؟', 'Are you ready to stop smoking?'],
    ['ما معلوماتك عن الإسعافات الأولية؟', 'What do you know about first aid?'],
    ['زكام أم إنفلونزا؟', 'A cold or the flu?'],
    ['متى تفيد المضادات الحيوية؟', 'When do antibiotics help?'],
    ['هل عنايتك بأسنانك كافية؟', 'Do you look after your teeth?'],
    ['ما نوع بشرتك؟', 'What is your skin type?'],
    ['هل بشرتك محمية من الشمس؟', 'Do you protect your skin from the sun?'],
    ['ما معلوماتك عن فيتامين د؟', 'What do you know about vitamin D?'],
    ['ما معلوماتك عن فقر الدم؟', 'What do you know about anaemia?'],
    ['هل جلستك صحية؟', 'Do you sit well?'],
    ['هل تُتعب الشاشات عينيك؟', 'Do screens tire your eyes?'],
    ['ما معلوماتك عن لقاحات الأطفال؟', "What do you know about children's vaccines?"],
    ['هل بيتك آمن لطفلك؟', 'Is your home safe for your child?'],
    ['ما معلوماتك عن الربو؟', 'What do you know about asthma?'],
    ['هل أدويتك محفوظة بطريقة صحيحة؟', 'Do you store your medicines properly?'],
    ['ما علامات السكتة الدماغية؟', 'Do you know the signs of a stroke?'],
  ] as const
).map(([name_ar, name_en], place) => ({
  id: place + 1,
  name_ar,
  name_en,
  url: `${site}/quizzes/${place + 1}`,
}));
