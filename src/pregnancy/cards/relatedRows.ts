import { getDrugsCommericalSearch, getTermSearch } from '#/core/endpoints';
import { buildFlags } from '#/core/settings/buildFlags';
import { isRecent, readJson } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

const KEPT_MS = 7 * 24 * 60 * 60 * 1000;
const PREGNANCY_TOPIC = 17;
const DISEASES = 1;
const ROWS = 4;
const MONTHS = [
  'الاول',
  'الثاني',
  'الثالث',
  'الرابع',
  'الخامس',
  'السادس',
  'السابع',
  'الثامن',
  'التاسع',
  'العاشر',
];

export type RelatedType = keyof typeof searches;
export type RelatedRow = { id?: number; title?: string; commercialTitle?: string };

const searches = {
  async term(week: number): Promise<RelatedRow[] | undefined> {
    const { code, data } = await getTermSearch({
      ...queryOf(week),
      term_types: [DISEASES],
      'per-page': ROWS,
    });
    return code === 200 ? data?.map(({ id, name_ar }) => ({ id, title: name_ar })) : undefined;
  },

  /** The four weeks of a month find the same drugs, so each shows its own four of them. */
  async drug(week: number): Promise<RelatedRow[] | undefined> {
    const { code, data = [] } = await getDrugsCommericalSearch({ ...queryOf(week), 'per-page': 20 });
    if (code !== 200) return undefined;
    const named = data.filter(({ name_ar }) => name_ar);
    const first = ((week - 1) % 4) * ROWS;
    return Array.from({ length: ROWS }, (_, place) => named[(first + place) % named.length]).flatMap(
      (brand) => (brand ? [{ id: brand.drug?.id, commercialTitle: brand.name_ar }] : []),
    );
  },
};

function queryOf(week: number) {
  const month = MONTHS[Math.max(1, Math.floor(week / 4)) - 1];
  return { q: `الشهر ${month} الاسبوع ${week}`, elastic: true, sub_category_id: PREGNANCY_TOPIC };
}

/**
 * The terms or drugs that go with a week; nothing when the search fails. The phone keeps those of the week that was
 * searched last for seven days.
 */
export async function relatedRows(type: RelatedType, week: number): Promise<RelatedRow[] | undefined> {
  const entry = <Name extends string>(name: Name) => `${type}_${name}_${buildFlags.production_mode}` as const;
  const [rowsEntry, timeEntry, weekEntry] = [
    entry('related_array'),
    entry('time_related_array'),
    entry('week_key'),
  ];

  const [text, time, keptWeek] = await Promise.all([rowsEntry, timeEntry, weekEntry].map(keyValue.get));
  const kept = isRecent(time, KEPT_MS) && Number(keptWeek) === week && readJson<RelatedRow[]>(text);
  if (kept) return kept;

  const rows = await searches[type](week);
  if (rows) {
    keyValue.set(rowsEntry, JSON.stringify(rows));
    keyValue.set(timeEntry, String(Date.now()));
    keyValue.set(weekEntry, String(week));
  }
  return rows;
}
