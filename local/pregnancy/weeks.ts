/*
 * Builds the content of each pregnancy week by joining the texts of `weekTexts` with the row at
 * the same place in `sizes`. Both are matched by position alone, so a row added or removed in one
 * shifts every later week against the other. Videos and tags are instead looked up by the week's
 * number, which is the place plus one. The routes list the result, and the media routes read
 * `sizes` again to draw the outlines.
 */
import { rowsOf } from '../encyclopedia/table';
import { weekTexts } from './weekTexts';

/**
 * A row a week: what the baby is compared with, that thing's outline and colour, and the average length in
 * centimetres and weight in grams. From week 20 the length includes the legs.
 */
export const sizes = rowsOf(`
| | | |
| | | |
رأس دبوس | seed | #B8B8C0 | |
بذرة خشخاش | seed | #4A4A58 | 0.1 |
حبة سمسم | seed | #E3C78F | 0.2 |
حبة عدس | seed | #E08A3C | 0.6 |
حبة توت أزرق | round | #4F5FAE | 1 |
حبة فاصولياء | seed | #A8433C | 1.6 | 1
حبة عنب | oval | #8B4A9C | 2.3 | 2
حبة تمر | oval | #8A5230 | 3.1 | 4
حبة تين | pear | #7A4A82 | 4.1 | 7
حبة برقوق | round | #8E3560 | 5.4 | 14
حبة خوخ | round | #F5A06B | 7.4 | 23
ليمونة | oval | #F2D03B | 8.7 | 43
تفاحة | round | #D9453D | 10.1 | 70
حبة أفوكادو | pear | #5C8A3A | 11.6 | 100
رمانة | round | #B92F45 | 13 | 140
حبة فلفل حلو | oval | #E2502F | 14.2 | 190
حبة مانجو | oval | #F5A623 | 15.3 | 240
موزة | curved | #F3D34A | 25.6 | 300
جزرة | long | #EE8433 | 26.7 | 360
حبة بابايا | pear | #F0A23E | 27.8 | 430
حبة جريب فروت | round | #F28C6A | 28.9 | 500
كوز ذرة | long | #EFC53F | 30 | 600
حبة كوسا كبيرة | long | #7FB05A | 34.6 | 660
خيارة طويلة | long | #3F8A4B | 35.6 | 760
رأس قرنبيط | round | #EADFC2 | 36.6 | 875
باذنجانة كبيرة | pear | #54306E | 37.6 | 1000
قرعة عسلية | pear | #E5AE6A | 38.6 | 1150
رأس ملفوف | round | #9CC873 | 39.9 | 1300
جوزة هند | round | #7B5536 | 41.1 | 1500
حزمة كرفس | long | #8DC063 | 42.4 | 1700
حبة أناناس | oval | #DDA832 | 43.7 | 1900
شمامة | round | #E9B66A | 45 | 2150
بطيخة صفراء | oval | #EBD566 | 46.2 | 2400
خسة كبيرة | oval | #6DB356 | 47.4 | 2600
حزمة سلق | long | #3E7D46 | 48.6 | 2850
عود كراث | long | #A5CB7E | 49.8 | 3100
بطيخة | oval | #2F7F4F | 50.7 | 3300
يقطينة | round | #E87F26 | 51.2 | 3450
`);

/**
 * Stands in for the comparison in weeks 1 and 2, whose rows in `sizes` are blank.
 */
const beforeConception = ['يستعد جسمك للحمل، ولم يتكون الجنين بعد.', 'تنضج البويضة التي سيبدأ منها جنينك.'];

const videos: Record<number, string> = {
  6: 'كيف تخففين غثيان الحمل؟',
  12: 'ماذا يُظهر تصوير الثلث الأول؟',
  20: 'التصوير التفصيلي خطوة بخطوة',
  24: 'فحص سكري الحمل: لماذا وكيف؟',
  30: 'تمارين آمنة في الثلث الأخير',
  37: 'علامات المخاض ومتى تذهبين إلى المستشفى',
};

/** The week of the blood count has the articles about anaemia. The others get those of the edition's topics. */
const tags: Record<number, number> = { 26: 20704 };

/**
 * Takes the place, not the week. Long and curved things are compared by length and the others by
 * size: place 23 is the ear of corn of week 24, whose outline is `long`, so its sentence speaks of
 * the baby's length.
 */
function sizeSentence(place: number): string | undefined {
  const [thing, outline] = sizes[place] ?? [];
  if (!thing) return beforeConception[place];
  return `في هذا الأسبوع ${outline === 'long' || outline === 'curved' ? 'يعادل طول الجنين' : 'يعادل حجم الجنين حجم'} ${thing} تقريباً.`;
}

export const pregnancyWeeks = weekTexts.map(([mother, baby, food, caution], place) => {
  const week = place + 1;
  // Skips outline and colour. For week 24 this gives 30 and 600, shown as centimetres and grams.
  // The `&&` below keeps a unit from appearing without a number.
  const [thing, , , length, weight] = sizes[place] ?? [];
  return {
    id: week,
    week,
    name: `الأسبوع ${week}`,
    baby_size: sizeSentence(place),
    height: length && `${length} سم`,
    weight: weight && `${weight} غم`,
    size_image: `/cdn/weeks/${week}.svg`,
    shape_image: thing && `/cdn/sizes/${week}.svg`,
    video_url: videos[week] ? `https://video.example.com/embed/week-${week}` : '',
    video_title: videos[week] ?? '',
    mom_changes: `<p>${mother}</p>`,
    baby_changes: `<p>${baby}</p>`,
    nutrition: `<p>${food}</p>`,
    cautions: `<p>${caution}</p><p>هذه معلومات عامة لا تغني عن متابعة طبيبك.</p>`,
    pregnancyWeekTags: tags[week] ? [{ tag_id: tags[week] }] : [],
  };
});
