import type { PrescribedDrug } from '#/core/records/consultations';
import { momentOf } from '#/core/utils/moments';
import { speak } from '#/testing/app';
import { tellsOtherwise } from './byDay';
import { courseOfPrescription, courseOfReminder, needsUnit, sayCourse } from './course';
import { frequencyText, scheduleOf } from './frequency';

/** Without the marks that keep its parts in order, and without what is empty. */
const said = (course: Parameters<typeof sayCourse>[0]) => {
  const { doses, ...rest } = sayCourse(course);
  const lines = [...doses.map(({ time, text }) => `${time} ${text}`.trim()), ...Object.values(rest)];
  return lines.map((line) => line.replace(/[\u200E\u200F\u2066-\u2069]/g, '')).filter(Boolean);
};

beforeEach(() => void jest.setSystemTime(new Date(2026, 2, 5, 10, 15)));

test.each<[PrescribedDrug, string[]]>([
  [
    { dosage: 1, unit_of_dose: 'capsules', frequency: 'Three times daily', relation_with_food: 'after food' },
    ['1 capsule each time · Three times daily · after food'],
  ],
  [
    { dosage: '0.50', unit_of_dose: 'IU', frequency: 'Every 36 Hours', duration: 1 },
    ['0.50 units each time · Every 36 Hours', 'Duration: 1 day · Prescribed on 4 February 2026'],
  ],
  [
    { dosage: '1 1/2', unit_of_dose: 'tablets', frequency: 'All at once' },
    ['1.5 tablets each time · All at once', 'Duration: 1 day · Prescribed on 4 February 2026'],
  ],
  [
    { dosage: 2, unit_of_dose: 'tablets', frequency: 'At morning', special_instructions: 'Then one' },
    ['2 tablets · Every morning', '(Then one)'],
  ],
  [
    { dosage: 1, unit_of_dose: 'tablets', special_instructions: 'INR check on Monday, avoid sun' },
    ['1 tablet', '(INR check on Monday, avoid sun)'],
  ],
  [{ special_instructions: 'thin layer, not on the face' }, ['(thin layer, not on the face)']],
  [
    { dosage: 1, unit_of_dose: 'tablets', frequency: null, special_instructions: null },
    ['1 tablet each time'],
  ],
])('the prescription %j', (drug, lines) => {
  // A month ago, just after midnight by the phone's clock. When it was fetched, nobody knows.
  const recommended_at = momentOf(new Date(2026, 1, 4, 0, 40));
  expect(
    said(courseOfPrescription(drug, { recommended_at, date_added: momentOf(new Date(2026, 1, 1)) })),
  ).toEqual(lines);
});

test('the doses of a day stand in its order, however they were entered', () => {
  const drugReminderTimes = ['18:05:00', '9', '10:30'].map((time, place) => ({
    qvo_drug_reminder_time_id: place,
    time,
    quantity: '1',
  }));
  const { doses } = courseOfReminder({ drugReminderTimes });
  expect(doses.map(({ time }) => time)).toEqual(['9', '10:30', '18:05:00']);
  expect(courseOfReminder(JSON.parse('{"drugReminderTimes":null}')).doses).toEqual([]);
});

test('a cream without a dose has no empty line in Arabic', () => {
  speak('ar');
  const { doses, instructions } = sayCourse(courseOfPrescription({ special_instructions: 'طبقة رقيقة' }, {}));
  expect([doses[0]?.text, instructions]).toEqual(['', '(طبقة رقيقة)']);
});

test.each([
  ['en', 'weekly', '2 ml', '08:00 AM 2 ml each time · Weekly, on Monday'],
  ['ar', 'weekly', '2 tablets', '8:00 صباحاً قرصان في كل مرة · أسبوعياً، يوم الاثنين'],
  ['ar', 'daily', '1-2 puffs', '8:00 صباحاً 1-2 بخّة في كل مرة · يومياً'],
  ['ar', 'daily', '2 drops', '8:00 صباحاً قطرتان في كل مرة · يومياً'],
  ['ar', 'daily', '20 units', '8:00 صباحاً 20 وحدة في كل مرة · يومياً'],
  ['en', 'daily', '10 وحدات', '08:00 AM 10 units each time · Daily'],
  ['en', 'daily', '1, Thursday 0.5', '08:00 AM 1, Thursday 0.5 · Daily'],
  // Each parent has the app in another language.
  ['ar', 'daily', '1, Thursday 0.5', '8:00 صباحاً 1، والخميس 0.5 · يومياً'],
  ['en', 'daily', '1، والأحد 2، والجمعة 0.5', '08:00 AM 1, Sunday 2, Friday 0.5 · Daily'],
  ['ar', 'daily', '5 مجم، والجمعة 2.5', '8:00 صباحاً 5 مجم، والجمعة 2.5 · يومياً'],
  ['ar', 'daily', 'حبة يوم ونص حبة يوم', '8:00 صباحاً حبة يوم ونص حبة يوم · يومياً'],
  ['ar', 'daily', 'حبة واحدة', '8:00 صباحاً حبة واحدة · يومياً'],
  ['ar', 'daily', '2 tablets (بعد الأكل)', '8:00 صباحاً قرصان (بعد الأكل) · يومياً'],
  ['en', 'daily', 'by reading', '08:00 AM by reading · Daily'],
  ['en', 'every other day', '0.5', '08:00 AM 0.5 tablets each time · Every other day, next on 9 March'],
] as const)('a reminder in %s, %s, of %s', (language, frequency, quantity, line) => {
  speak(language);
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 1, time: '8', quantity }];
  const course = courseOfReminder({ frequency, next_reminder: '2026-03-09', drugReminderTimes });
  expect(said(course)).toEqual([line]);
});

test.each([
  ['one that was moved to the evening after it rang', ['20'], 'next on 5 April'],
  ['the second of the day', ['8', '20'], 'next on 5 March'],
])('of a monthly medicine the next dose is named: %s', (_, hours, next) => {
  const drugReminderTimes = hours.map((time, place) => ({
    ...{ qvo_drug_reminder_time_id: place, time, quantity: '1' },
  }));
  const days = { next_reminder: '2026-04-05', former_reminder: '2026-03-05' };
  expect(said(courseOfReminder({ frequency: 'monthly', ...days, drugReminderTimes }))[0]).toContain(next);
});

test.each([
  ['en', '\u2066\u20661 1/2\u2069 ملعقة each time\u2069'],
  ['ar', '\u2067\u20661 1/2\u2069 ملعقة في كل مرة\u2069'],
] as const)('a unit written in Arabic leaves the sentence in %s its direction', (language, sentence) => {
  speak(language);
  const [dose] = sayCourse({ doses: [{ quantity: '1 1/2 ملعقة' }] }).doses;
  expect(dose?.text.replace(/\u200E/g, '')).toContain(sentence);
});

test.each([
  ['½', 'Tablet', '0.5 قرص'],
  ['1½', 'tablets', '1.5 قرص'],
  ['3/4', 'tablets', '0.75 قرص'],
  ['1 - 2', 'capsule', '1-2 كبسولة'],
  ['½ – 1', 'tablet', '0.5-1 قرص'],
  ['1/2-1½', 'tablet', '0.5-1.5 قرص'],
  ['2,5', 'mL', '2.5 مل'],
  ['160/12.5', 'mg', '160/12.5 ملغ'],
  ['22', 'IU', '22 وحدة'],
  ['2', 'patches', 'لصقتان'],
])('a doctor’s "%s %s" is said as %s', (dosage, unit_of_dose, amount) => {
  speak('ar');
  expect(said(courseOfPrescription({ dosage, unit_of_dose }, {}))).toEqual([`${amount} في كل مرة`]);
});

test.each([
  ...['Vitamin D drops', 'تحاميل ديكلورين', 'اكترابيد', 'هيومولين 70/30', 'ابر السكر', 'انسلين'],
  ...['لنتوس', 'اللانتوس', 'مكس تارد 30', 'همالوق', 'ترسيبه', 'توجيو', 'Nova rapid', 'lantos'],
])('a number alone, which earlier versions have kept of %s, is not taken for tablets', (name) => {
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 1, time: '8', quantity: '5' }];
  expect(said(courseOfReminder({ name, drugReminderTimes }))).toEqual(['08:00 AM 5 each time']);
});

// Their consonants are those of Mounjaro and NovoMix.
test.each(['مونوكور', 'Novamox 500'])('%s is no injection', (name) => {
  expect(needsUnit(name)).toBe(false);
});

test.each([
  ['Once daily', 'Once daily', { frequency: 'daily', doses: 1 }],
  ['Two times daily', 'Twice daily', { frequency: 'daily', doses: 2 }],
  ['Every 8 hours', 'Every 8 hours', { frequency: 'daily', doses: 3 }],
  ['One time daily', 'Once daily', { frequency: 'daily', doses: 1 }],
  ['Every 6 months', 'Every 6 months', undefined],
  ['Every 36 hours', 'Every 36 hours', undefined],
  ['Weekly', 'Weekly', { frequency: 'weekly', doses: 1 }],
  ['Once weekly', 'Weekly', { frequency: 'weekly', doses: 1 }],
  ['Twice a month', 'Twice a month', { frequency: 'twice a month', doses: 1 }],
  ['upon need', 'As needed', undefined],
  ['All at once', 'All at once', { frequency: 'daily', doses: 1 }],
  ['Four-six times daily', 'Four to six times daily', { frequency: 'daily', doses: 4 }],
  ['As needed every 6 hours', 'As needed every 6 hours', undefined],
])('%s', (words, text, schedule) => {
  expect([frequencyText(words), scheduleOf(words)]).toEqual([text, schedule]);
});

test.each([
  ['One time daily', 'مرة واحدة يومياً'],
  ['At evening', 'كل يوم في المساء'],
  ['Every 2 weeks', 'كل أسبوعين'],
  ['Every 6 months', 'كل 6 أشهر'],
])('%s is said in Arabic', (words, text) => {
  speak('ar');
  expect(frequencyText(words)).toBe(text);
});

// A Wednesday.
test.each([
  ['6 حبات الثلاثاء فقط', 'daily', true],
  ['6 حبات الثلاثاء فقط', 'weekly', true],
  ['6 أقراص، كل يوم جمعة', 'weekly', true],
  ['6 حبات الأربعاء فقط', 'weekly', false],
  ['1 السبت والثلاثاء', 'daily', true],
  ['1 tablet Mon/Wed/Fri', 'daily', true],
  ['1 tablet Mon/Wed/Fri', 'weekly', true],
  ['1 حبة ما عدا الجمعة', 'daily', true],
  ['1، والخميس 0.5', 'daily', false],
  ['حبة والخميس نصف حبة', 'daily', false],
  ['الجمعة 2.5 مجم وباقي الأيام', 'daily', false],
  ['1 حبة يوم بعد يوم', 'daily', true],
  ['1 حبة يوم ايه ويوم لا', 'daily', true],
  ['1 حبة يوم بعد يوم', 'every other day', false],
  ['يوم نصف حبة ويوم لا', 'daily', true],
  ['1 كل يوم لمدة 5 أيام ثم يوم بعد يوم', 'daily', true],
  ['يوم حبة ويوم نص', 'daily', true],
  ['حبة يوم ونص حبة يوم', 'daily', true],
  ['مرة حبة ومرة نص', 'daily', true],
  ['1 tablet one day, half the next', 'daily', true],
  ['كل يوم حبة ويوم الجمعة حبتين', 'daily', false],
  ['مرة واحدة الصبح ومرة واحدة بالليل', 'daily', false],
  ['يوم حبة ويوم نص', 'every other day', true],
  ['يوم ٥ مجم واليوم الثاني ٢٫٥', 'every other day', true],
  ['حبة يوم ونصف حبة يوم', 'every other day', true],
  ['1 كبسولة أول الشهر', 'daily', true],
  ['1 كبسولة أول الشهر', 'monthly', false],
  ['3 tablets weekly', 'daily', true],
  ['3 tablets weekly', 'weekly', false],
  ['3 حبات كل أسبوع يوم الجمعة', 'weekly', true],
  ['1 حبة بعد الإفطار في رمضان', 'daily', false],
  ['1 tablet for a month', 'daily', false],
  ['1 tablet once a month', 'daily', true],
  ['1 حبة في الأسبوع الأول', 'daily', false],
  ['1 حبة مرة في الأسبوع', 'daily', true],
  ['1 حبة في اليوم كل يوم', 'daily', false],
  ['قطرتان في الاثنين معاً', 'daily', false],
  ['1 patch every 3 days', 'every other day', true],
  ['1 patch every 7 days', 'weekly', false],
  ['لصقة كل ٧٢ ساعة', 'daily', true],
  ['حبة كل ٤٨ ساعة', 'daily', true],
  ['حبة كل ثاني يوم', 'daily', true],
  ['حقنة كل 28 يوماً', 'daily', true],
  ['حقنة كل 3 شهور', 'monthly', true],
  ['حبة كل 7 أيام', 'weekly', false],
  ['1 حقنة كل أسبوعين', 'weekly', true],
  ['1 injection every 3 months', 'monthly', true],
  ['حبة مرتين شهرياً', 'twice a month', false],
  ['10 mg (يوم الجمعة فقط، مع قليل من الماء وتحليل دم)', 'daily', true],
  ['1 patch twice a week', 'weekly', true],
  ['لصقة مرتين في الأسبوع', 'weekly', true],
  ['6 حبات أسبوعي', 'daily', true],
  ['6 tabs once/week', 'daily', true],
  ['1 tab EOD', 'daily', true],
  ['نص حبة اليوم فقط', 'daily', true],
  ['لا شيء الليلة', 'daily', true],
  ['half a tablet tonight', 'daily', true],
  ['نص حبة من اليوم', 'daily', false],
  ['حبة آخر اليوم', 'daily', false],
  ['1 tablet (ابدأ اليوم)', 'daily', false],
])('"%s" is for other days than those of an alarm that rings %s: %s', (amount, frequency, isSo) => {
  const schedule = { doses: [{}, {}], frequency, nextDay: '2026-03-04', lastDay: '2026-04-30' };
  expect(tellsOtherwise(amount, schedule)).toBe(isSo);
});

test.each([
  ['٥ مل ٣ مرات باليوم', 1, true],
  ['5 مل 3 مرات باليوم', 3, false],
  ['5 مل مرتين يوميا', 1, true],
  ['حبة مرة واحدة في اليوم', 1, false],
  ['5 مل كل ثمان ساعات', 1, true],
  ['5 مل كل 24 ساعة', 1, false],
  ['نقطة كل ساعتين', 1, true],
  ['حبة قبل كل وجبة', 1, true],
  ['حبة قبل الأكل بساعة', 1, false],
  ['قرص ×3 بعد الأكل', 1, true],
  ['1 tablet, max 4', 1, false],
  ['3 نقط صباحا ومساء', 1, true],
  ['20 وحدة قبل الفطور و10 قبل العشاء', 1, true],
  ['1 tablet morning and night', 1, true],
  ['حبة صباحا مع قليل من الماء', 1, false],
  ['حبة ليلاً يومياً قبل النوم', 1, false],
  ['5 ml every 6 hours when needed', 1, false],
  ['3 نقط لمدة 7 أيام', 1, true],
  ['3 نقط ٧ أيام', 1, true],
  ['5 مل لمدة أسبوع', 1, true],
  ['حبة خمسة أيام', 1, true],
  ['5 ml q8h', 1, true],
  ['حبة الصبح وحبة العصر', 1, true],
  ['حبة فالنهار وحبة فالليل', 1, true],
  ['حبة بعد الغدا والعشا', 1, true],
  ['1 tab am and pm', 1, true],
  ['10 وحدات قبل الوجبات', 1, true],
  ['10 وحدات فطور 8 وحدات غداء', 1, true],
  ['10/8/12 وحدة', 1, true],
  ['4-6-5 وحدات', 1, true],
  ['4 و6 و5 وحدات', 1, true],
  ['1-0-1 حبة', 1, true],
  ['1+1+1', 1, true],
  ['Drug 40/10/25', 1, false],
  ['Drug 10/160/25 tablets', 1, false],
  ['ميكستارد 30/70 100 وحدة', 1, false],
  ['حبة من 1/2/2027', 1, false],
  ['حبة السحور وحبة الفطور', 1, true],
  ['حبة بالفجر وحبة بالمغرب', 1, true],
  ['حبة بعد فطور المغرب', 1, false],
  ['حبة الظهر وحبة الليل', 1, true],
  ['دهن الظهر والرقبة ليلا', 1, false],
  ['حبة عالريق وحبة قبل النوم', 1, true],
  ['حبة عن طريق الفم قبل النوم', 1, false],
  ['حبة صباحا ابتداء من غدا', 1, false],
  ['جرعة وحدة بس', 1, true],
  ['جرعة واحدة فقط يومياً', 1, false],
  ['حبة يومين', 1, true],
  ['حبة شهر', 1, true],
  ['5 ml 3/day', 1, true],
  ['حبة بعد الغدا', 1, false],
  ['حبة أسبوعين ثم حبتين', 1, true],
  ['3 drops for a week', 1, true],
  ['20 ملغ هذا الأسبوع', 1, true],
  ['20 ملغ والأسبوع القادم 15 ملغ', 1, true],
  ['20 mg this week', 1, true],
  ['حبة، تكفي علبتها شهراً', 1, false],
  ['حبة (تحليل دم الأسبوع القادم)', 1, false],
  ['استنشاق لمدة 5 دقائق', 1, false],
  ['1 tablet (blood test in 7 days)', 1, false],
])('"%s" in a daily alarm for life with %s hours tells more than it rings for: %s', (amount, hours, isSo) => {
  const doses = Array.from({ length: hours }, () => ({}));
  expect(tellsOtherwise(amount, { doses, frequency: 'daily', nextDay: '2026-03-04' })).toBe(isSo);
});
