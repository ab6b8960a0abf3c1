/*
 * Each sample shows the expected marks as "|". They are stripped for the input and turned into
 * real marks for the result, so one string serves as both.
 */
import { withUnitsInOrder } from './unitOrder';

// "|" stands for the mark.
test.each([
  'المعدل |4.5×10<sup>9</sup>/L للبالغين',
  'دون |25°C أو |77&deg;F',
  '|5000/µL',
  'الضغط 120/80 والجرعة 5 mg/kg أو 120 ملغ/5 مل',
  'يُحفظ في |-20°C أو |&minus;4 درجات، لا 2-8 ولا 5 -10 ولا ب-12 ولا COVID-19',
  'خذ |.|5 حبة ثم 0.5 يومياً.2 مرات...3',
  'من |1½| إلى |2 &frac14;| حبة، أو ½ حبة',
  '<a href="https://example.com/12/page">&#176;/s</a>',
])('marks only what would be turned in %s', (marked) => {
  expect(withUnitsInOrder(marked.replaceAll('|', ''))).toBe(marked.replaceAll('|', '\u200E'));
});
