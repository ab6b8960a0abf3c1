/*
 * Supplies the advice entries as finished rows. Each tuple holds a topic id, the Arabic words and
 * the English words; the mapping below numbers it by its place and borrows the picture of its
 * topic, leaving `imageUrl` undefined when no topic is found.
 */
import { text } from '../reply';
import { subCategory } from './subCategories';

/**
 * The order gives the ids: the first tuple becomes 1 and the ninth 9, so a tuple put in the middle
 * renumbers those after it. `as const` keeps every tuple a fixed triple, which lets the
 * destructuring below see a number and two strings.
 */
export const advices = (
  [
    [39, 'المشي عشر دقائق بعد كل وجبة يساعد على ضبط السكر.', 'Walk for ten minutes after every meal.'],
    [
      39,
      'الماء أفضل ما يُشرب، وهو خير بديل عن العصائر المحلّاة.',
      'Water is the best drink: have it in place of sweet juices.',
    ],
    [
      39,
      'سبع ساعات من النوم تساعد الجسم على ضبط السكر.',
      'Seven hours of sleep help the body keep its sugar steady.',
    ],
    [9, 'نصف الطبق المتوازن خضار.', 'Fill half of your plate with vegetables.'],
    [
      57,
      'من الأفضل قياس الضغط في الوقت نفسه كل يوم.',
      'Measure your blood pressure at the same time every day.',
    ],
    [17, 'اشربي كوب ماء مع كل صلاة.', 'Drink a glass of water with every prayer.'],
    [
      2,
      'من المهم فحص القدمين كل يوم، وإخبار الطبيب بأي جرح لا يلتئم.',
      'Check your feet every day, and tell your doctor of any wound that does not heal.',
    ],
    [
      2,
      'قطعة حلوى أو عصير في الحقيبة لعلاج هبوط السكر.',
      'Carry a sweet or some juice with you to treat low blood sugar.',
    ],
    [
      2,
      'تسجيل القراءات أولًا بأول يساعد الطبيب على ضبط العلاج.',
      'Note your readings as you take them: they help your doctor adjust the treatment.',
    ],
  ] as const
).map(([sub_category_id, arabic, english], place) => ({
  id: place + 1,
  advice_id: place + 1,
  sub_category_id,
  title: text('نصيحة اليوم', "Today's advice"),
  description: text(arabic, english),
  description_clean: arabic,
  description_en: english,
  imageUrl: subCategory(sub_category_id)?.imageUrl,
}));
