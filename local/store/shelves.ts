/*
 * Holds the store's goods as plain data: the brands, and the shelves with their items. The
 * catalogue flattens the shelves into products when it loads and works out ids and SKUs from the
 * positions, and the pictures draw a package from an item's brand, kind and print. The types tie
 * these together, so an item with an unknown brand or an undrawn package doesn't compile.
 * `Package` is imported as a type only, which leaves no cycle at run time with the pictures, since
 * they import `brands` from here.
 */
import type { Package } from './pictures';

/** "Arabic|English" */
type Both = `${string}|${string}`;

/** Each brand has a colour of its own on its packages. */
export const brands = {
  Nuvera: { arabic: 'نوفيرا', colour: '#E08A1E' },
  Sadeem: { arabic: 'سديم', colour: '#3E7CC9' },
  Rawnaq: { arabic: 'رونق', colour: '#C8588F' },
  Zaghloul: { arabic: 'زغلول', colour: '#35A79C' },
  Meezara: { arabic: 'ميزارا', colour: '#5566B8' },
  Lumora: { arabic: 'لومورا', colour: '#8A63BF' },
  Dermiq: { arabic: 'ديرميك', colour: '#5E9E4B' },
  Salmeen: { arabic: 'سالمين', colour: '#D2544B' },
};

/**
 * The key is also the brand's English name: it is printed on the package, written in the
 * description and shown among the search options. Renaming a key changes all of these, and its
 * place in `brands` decides the id that searches use, so a new brand belongs at the end.
 */
export type Brand = keyof typeof brands;

/**
 * An item without notes is an ordinary product. `offer` is the reduced price, as in 6 instead of 7
 * for VIT-01; it also brings the dates of the offer and two more pictures. `isNew` makes the
 * product count as a few days old. `isDisabled` sets the status to 2 and keeps the product out of
 * its neighbours' links, but a search still finds it unless it filters by status. `isSoldOut`
 * stays on the product and is not part of the record that is sent.
 */
type Notes = { offer?: number; isNew?: true; isSoldOut?: true; isDisabled?: true };

/** `print` is what the package says. Prices are whole dinars, since a checkout rounds its amounts up. */
type Item = [name: Both, brand: Brand, kind: Package, print: string, price: number, notes?: Notes];

/**
 * The id is the category's id and also begins the ids of its products: shelf 12 with twelve items
 * gives 1200 to 1211. Ids must therefore differ, and a shelf must stay within 100 items or it
 * would run into the next one's numbers. The code begins the SKU, so it must be unique too, and
 * made of letters, digits or underscores for the pictures to recognise it. `about` is repeated in
 * the description of each item on the shelf.
 */
type Shelf = { id: number; code: string; name: Both; icon: string; about: Both; items: Item[] };

/**
 * The order matters, because nothing else numbers the items. Taking out the third vitamin would
 * turn folic acid from VIT-04 into VIT-03, and carts and wish lists refer to products by SKU. New
 * items therefore belong at the end of their shelf, and one that is withdrawn can stay in place
 * with `isDisabled`, as biotin does at VIT-12. A search without a sort order returns the products
 * in this order as well.
 */
export const shelves: Shelf[] = [
  {
    id: 11,
    code: 'AID',
    name: 'الإسعافات الأولية|First aid',
    icon: 'bandaged',
    about:
      'للعناية بالجروح والإصابات البسيطة في المنزل. تجب مراجعة الطبيب إذا كان الجرح عميقاً أو ظهرت عليه علامات التهاب.|For small wounds and injuries at home. See a doctor if a wound is deep or looks infected.',
    items: [
      ['لصقات جروح، 40 لصقة|Plasters, 40 pieces', 'Salmeen', 'box', 'Plasters', 2],
      ['بخاخ مطهر للجروح، 100 مل|Wound spray, 100 ml', 'Salmeen', 'pump', 'Clean', 4, { offer: 3 }],
      ['شاش معقم، 10 قطع|Sterile gauze, 10 pads', 'Salmeen', 'box', 'Gauze', 2],
      ['جل معقم لليدين، 250 مل|Hand sanitiser, 250 ml', 'Sadeem', 'pump', 'Hands', 3],
      ['جل مبرد للحروق، 50 غم|Cooling burn gel, 50 g', 'Dermiq', 'tube', 'Burn gel', 4],
      ['رباط ضاغط مرن|Elastic bandage', 'Salmeen', 'box', 'Bandage', 3],
    ],
  },
  {
    id: 12,
    code: 'VIT',
    name: 'الفيتامينات|Vitamins',
    icon: 'pills-2',
    about:
      'مكمل غذائي لا يغني عن الغذاء المتوازن. لا يجوز تجاوز الجرعة المدونة على العبوة، وتجب استشارة الطبيب أو الصيدلي في الحمل أو عند تناول أدوية أخرى.|A food supplement, which does not replace a balanced diet. Keep to the dose on the pack, and ask a doctor or pharmacist if you are pregnant or take other medicines.',
    items: [
      ['فيتامين د 1000، 60 قرصاً|Vitamin D 1000, 60 tablets', 'Nuvera', 'bottle', 'D3', 7, { offer: 6 }],
      ['أوميغا 3، 60 كبسولة|Omega 3, 60 capsules', 'Sadeem', 'bottle', 'Omega 3', 10, { isNew: true }],
      ['فيتامين ج 500، 30 قرصاً|Vitamin C 500, 30 tablets', 'Nuvera', 'box', 'C 500', 4],
      ['حمض الفوليك، 90 قرصاً|Folic acid, 90 tablets', 'Lumora', 'bottle', 'Folic', 5],
      ['فيتامين ب 12، 60 قرصاً|Vitamin B12, 60 tablets', 'Nuvera', 'bottle', 'B12', 7],
      ['مغنيسيوم، 60 قرصاً|Magnesium, 60 tablets', 'Sadeem', 'jar', 'Mg', 9, { isSoldOut: true }],
      ['زنك، 60 قرصاً|Zinc, 60 tablets', 'Nuvera', 'box', 'Zinc', 5],
      ['كالسيوم مع فيتامين د|Calcium with vitamin D', 'Lumora', 'jar', 'Ca + D', 8, { offer: 6 }],
      ['فيتامينات متعددة للبالغين|Multivitamin for adults', 'Sadeem', 'bottle', 'Multi', 12],
      ['حديد، 30 كبسولة|Iron, 30 capsules', 'Lumora', 'box', 'Iron', 7],
      ['فيتامين هـ، 30 كبسولة|Vitamin E, 30 capsules', 'Nuvera', 'bottle', 'E', 6],
      ['بيوتين، 60 قرصاً|Biotin, 60 tablets', 'Rawnaq', 'bottle', 'Biotin', 8, { isDisabled: true }],
    ],
  },
  {
    id: 13,
    code: 'SKN',
    name: 'العناية بالبشرة|Skin care',
    icon: 'ppe-sanitizer',
    about:
      'للاستعمال الخارجي على بشرة نظيفة. يجب تجنب ملامسة العينين، وإيقاف الاستعمال إذا ظهر تهيج.|For outer use on clean skin. Keep it out of the eyes, and stop if the skin becomes irritated.',
    items: [
      ['واقي شمس 50، 75 مل|Sunscreen SPF 50, 75 ml', 'Rawnaq', 'tube', 'SPF 50', 13, { offer: 10 }],
      ['كريم مرطب، 250 مل|Moisturising cream, 250 ml', 'Dermiq', 'jar', 'Moisture', 9],
      ['غسول لطيف للوجه، 200 مل|Gentle face wash, 200 ml', 'Rawnaq', 'pump', 'Face', 7, { isNew: true }],
      ['كريم لليدين، 75 مل|Hand cream, 75 ml', 'Lumora', 'tube', 'Hands', 3],
      ['لوشن للجسم، 400 مل|Body lotion, 400 ml', 'Dermiq', 'pump', 'Body', 8],
      ['مرطب شفاه، 15 مل|Lip balm, 15 ml', 'Rawnaq', 'jar', 'Lips', 2],
      ['جل الصبار، 150 مل|Aloe vera gel, 150 ml', 'Dermiq', 'tube', 'Aloe', 5],
      ['كريم لتشققات القدم، 100 مل|Heel cream, 100 ml', 'Lumora', 'tube', 'Heels', 6],
    ],
  },
  {
    id: 14,
    code: 'BAB',
    name: 'العناية بالطفل|Baby care',
    icon: 'baby-0306m',
    about:
      'خالٍ من العطور، ومناسب لبشرة الأطفال. يُحفظ بعيداً عن متناولهم.|Free of perfume, and made for a baby’s skin. Keep it out of the reach of children.',
    items: [
      ['كريم لطفح الحفاض، 100 غم|Nappy rash cream, 100 g', 'Zaghloul', 'tube', 'Nappy', 5],
      ['شامبو أطفال، 300 مل|Baby shampoo, 300 ml', 'Zaghloul', 'pump', 'Hair', 4, { offer: 3 }],
      ['مناديل مبللة، 64 منديلاً|Baby wipes, 64 pieces', 'Zaghloul', 'box', 'Wipes', 2],
      ['زيت أطفال، 200 مل|Baby oil, 200 ml', 'Lumora', 'bottle', 'Baby oil', 4, { isNew: true }],
      ['لوشن أطفال، 250 مل|Baby lotion, 250 ml', 'Zaghloul', 'pump', 'Lotion', 5],
      ['حفاضات مقاس 3، 48 حفاضاً|Nappies size 3, 48 pieces', 'Zaghloul', 'box', 'Size 3', 10],
      ['بلسم لبشرة الطفل، 50 مل|Baby balm, 50 ml', 'Dermiq', 'jar', 'Balm', 4],
    ],
  },
  {
    id: 15,
    code: 'DEV',
    name: 'أجهزة منزلية|Home devices',
    icon: 'blood-pressure-monitor',
    about:
      'للمتابعة في المنزل، مع كفالة لمدة سنتين. تُقرأ التعليمات قبل الاستعمال، وتُراجع القراءات مع الطبيب.|For checks at home, with a guarantee of two years. Read the instructions first, and go over your readings with your doctor.',
    items: [
      ['جهاز قياس الضغط|Blood pressure monitor', 'Meezara', 'device', '120/80', 32, { offer: 28 }],
      ['ميزان حرارة رقمي|Digital thermometer', 'Salmeen', 'device', '36.8°', 5],
      ['جهاز قياس السكر|Blood glucose meter', 'Sadeem', 'device', '98', 18, { isNew: true }],
      ['شرائح قياس السكر، 50 شريحة|Glucose test strips, 50', 'Sadeem', 'box', 'Strips', 12],
      ['جهاز قياس الأكسجين|Pulse oximeter', 'Meezara', 'device', '98%', 15],
    ],
  },
  {
    id: 16,
    code: 'ORA',
    name: 'العناية بالفم|Oral care',
    icon: 'tooth',
    about:
      'للعناية اليومية بالأسنان واللثة، ولا يُبلع. لا يغني عن زيارة طبيب الأسنان.|For the daily care of teeth and gums; not to be swallowed. It does not replace visits to the dentist.',
    items: [
      ['معجون للأسنان الحساسة|Toothpaste for sensitive teeth', 'Sadeem', 'tube', 'Gentle', 3],
      ['غسول فم بالنعناع، 500 مل|Mint mouthwash, 500 ml', 'Dermiq', 'bottle', 'Mint', 4, { offer: 3 }],
      ['خيط أسنان، 50 م|Dental floss, 50 m', 'Meezara', 'box', 'Floss', 2],
      ['معجون أسنان للأطفال|Toothpaste for children', 'Zaghloul', 'tube', 'Kids', 3],
    ],
  },
];
