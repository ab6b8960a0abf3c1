/*
 * Holds the text tables to the rules that the rest of the program leans on: fixed keys, equal
 * placeholders, texts that can be traced back to a key, and aliases of one step. Each test first
 * calls open, which sets the edition and the mocked language, and then reads the table or asks t.
 * That choice is shared by the whole file, so whatever was opened last also decides what t and
 * aliasTable answer.
 */
import { createHash } from 'node:crypto';

import { Constants } from '#/core/settings/constants';
import { provideTexts, t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';

import { aliasTable, stringTable, type TextTable } from '.';

jest.mock('#/platform/language', () => ({ isRTL: jest.fn() }));

/**
 * Each pair is the pregnancy edition, then right-to-left. Pregnancy in English is left out because
 * its table has no entries.
 */
const TABLES = {
  'main, English': [false, false],
  'main, Arabic': [false, true],
  'pregnancy, Arabic': [true, true],
} as const;
type Table = keyof typeof TABLES;
const tables = Object.keys(TABLES) as Table[];

// Handed over as functions, not as tables, so one call is enough for t to follow each later open.
provideTexts({ stringTable, aliasTable });

function open(name: Table): TextTable {
  const [pregnancy, rtl] = TABLES[name];
  Constants.forcePregnancy = pregnancy;
  jest.mocked(isRTL).mockReturnValue(rtl);
  return stringTable();
}

/**
 * The placeholders and bold tags of a text, sorted because word order differs between languages:
 * "<b>%1</b> {x}" gives "%1,</b>,<b>,{x}".
 */
const marks = (text = '') => (text.match(/%\d|{\w+}|<\/?b>/g) ?? []).sort().join();

/** The keys of each text that several keys share, in table order. */
function sharedTexts(table: TextTable): string[][] {
  // Groups the keys by their text; a group of one is a text that leads back to a single key.
  const keys = new Map<string, string[]>();
  for (const [key, text] of Object.entries(table)) keys.set(text, [...(keys.get(text) ?? []), key]);
  return [...keys.values()].filter((group) => group.length > 1);
}

test('the server, the hosted texts and the tests of the screens know the keys by their exact letters', () => {
  const hash = (keys: string[]) => createHash('sha256').update(keys.join('\n')).digest('hex').slice(0, 12);
  const keys = Object.keys(open('main, English'));
  // Compares the order as well as the names, so a key must stand at the same place in both files.
  expect(Object.keys(open('main, Arabic'))).toEqual(keys);
  // New keys go to the end.
  expect(hash(keys.slice(0, 2765))).toBe('f4ba9c385ac1');
  // The aliases are hashed as a whole, so even one added at the end changes this value, unlike a
  // new key above.
  expect(hash(Object.keys(aliasTable()))).toBe('dd88273c748e');
  open('pregnancy, Arabic');
  expect(hash(Object.keys(aliasTable()))).toBe('3eacb9cf20e7');
});

test('a text takes the same arguments in both languages and editions', () => {
  const english = open('main, English');
  const arabic = open('main, Arabic');
  const pregnancy = open('pregnancy, Arabic');
  // Starts from the Arabic main keys and skips those that the other table lacks, such as the keys
  // that the pregnancy edition only knows as aliases.
  const differing = (table: TextTable) =>
    Object.keys(arabic).filter((key) => key in table && marks(table[key]) !== marks(arabic[key]));
  expect(differing(english)).toEqual([]);
  expect(differing(pregnancy)).toEqual(['XPhoneNumber', 'waitingRoomVideoTitle']);
});

test('a shown Arabic text leads back to one key', () => {
  expect(sharedTexts(open('main, Arabic'))).toEqual([]);
  // The last key counts.
  expect(sharedTexts(open('pregnancy, Arabic')).sort()).toEqual([
    ['Phr', 'phr'],
    ['confirmApp', 'confirmation'],
    ['flowOverView_family_members', 'consAddPhrSubtitle'],
    ['followUpCallNow', 'callDoctorCTATitle'],
    ['overviewBtnGSM', 'voiceCall'],
    ['pre_question_surgeries_description_female', 'pre_question_surgeries_description'],
    ['pre_question_surgeries_question_female', 'pre_question_surgeries_question_male'],
  ]);
});

describe.each(tables)('%s', (name) => {
  test('every alias leads to a text in one step', () => {
    const table = open(name);
    const aliases = aliasTable();
    // An alias is lost when its key has no text or is an alias itself: with a to b and b to c, a
    // would need two steps.
    const lost = Object.entries(aliases).filter(([, key]) => !(key in table) || key in aliases);
    expect(lost).toEqual([]);
  });

  test('only the blank entry is empty', () => {
    const empty = Object.entries(open(name)).filter(([, text]) => !text.trim());
    expect(empty).toEqual([
      [name.startsWith('main') ? 'movementDetectedAlertTitle' : 'fb_guideTitle_urgent', ''],
    ]);
  });

  test('no noun follows a number that it would have to agree with', () => {
    // Arabic nouns change their form with the number before them, so a fixed noun after %1 or X is
    // wrong for some counts. The pattern holds beginnings of words for units of time and for
    // consultations.
    const counted = /(%\d|X) (يوم|أيام|ثاني|ثوان|دقيق|دقائق|ساع|أسبوع|أسابيع|شهر|أشهر|سن[ةو]|استشار)/;
    const table = open(name);
    // The service's own words. Only the last is still shown.
    const given = ['each_days', 'promotionFreeTrial', 'yourCallDuration', 'resendIn'];
    const found = Object.keys(table).filter((key) => counted.test(t(key)) && !given.includes(key));
    // Here a doctor's name stands before the noun.
    expect(found.filter((key) => key !== 'follow_up_will_call_scheduled')).toEqual([]);
  });

  // A screen learns the choice from the text that was picked.
  test.each([
    [['drugsAdd_until_date', 'drugsAdd_forever_drug']],
    [
      [
        'drugsAdd_daily',
        'drugsAdd_every_other_day',
        'drugsAdd_weekly',
        'drugsAdd_twice_month',
        'drugsAdd_monthly',
      ],
    ],
    [['typePhone', 'cliqNickName']],
    [['single', 'married', 'widow', 'divorced']],
  ])('the choices %j can be told apart', (keys) => {
    open(name);
    // The texts must differ from each other, and t must hand a text back unchanged when it is
    // given one instead of a key.
    const texts = keys.map((key) => t(key));
    expect(new Set(texts).size).toBe(keys.length);
    expect(texts.map((text) => t(text))).toEqual(texts);
  });
});

// Some keys contain Arabic marks among their Latin letters; the same name with plain underscores
// is no key, and t returns it as it came. In the last row the first argument has no place in the
// text, so only the second appears.
test.each<[Table, Parameters<typeof t>, string]>([
  ['main, English', ['Has\u0640the\u0640pregnancy\u0640ended'], 'Has the pregnancy ended?'],
  ['main, English', ['Has_the_pregnancy_ended'], 'Has_the_pregnancy_ended'],
  ['main, English', ['ThereW\u064basNoPregnancy'], 'There is no pregnancy'],
  ['main, English', ['attention'], 'attention'],
  ['main, English', ['prognosis'], ''],
  ['main, English', ['quality'], 'Quality'],
  ['main, English', ['waiting_room_title3'], 'Connecting you with a doctor shortly'],
  ['main, Arabic', ['cancel'], 'إلغاء'],
  ['main, Arabic', ['yourCallDuration', 2, 5], 'مدة المكالمة 2 دقيقة 5 ثانية'],
  ['pregnancy, Arabic', ['prognosis'], 'مآل/ سير المرض'],
  ['pregnancy, Arabic', ['quality'], ''],
  ['pregnancy, Arabic', ['welcomeToQelvora'], 'أهلاً بك في بيمو'],
  ['pregnancy, Arabic', ['callDoctorTab'], 'تحدثي مع طبيب'],
  ['pregnancy, Arabic', ['pregnancyTabbarJurney'], 'مشوار الحمل'],
  [
    'pregnancy, Arabic',
    ['pre_question_drugs_question_disease', 'سارة', 'الربو'],
    'هل يتناول المريض أي دواء له علاقة بـ الربو؟',
  ],
])('%s: t(%j)', (name, [key, ...args], text) => {
  open(name);
  expect(t(key, ...args)).toBe(text);
});
