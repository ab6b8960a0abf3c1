import { getDrugsCommericalSearch, getDrugsSearch } from '#/core/endpoints';
import { hasAnswered } from '#/core/service/responses';
import { readOnce } from '#/core/store/lastReadings';
import { hasArabic } from '#/core/text/asWritten';
import { soundsAlike } from '#/core/text/matchesTyped';
import { html2Plain } from '#/core/utils/html';
import { useReply } from '#/ui/hooks/useReply';
import { isOfOneName, isSameMedicine, type Medicine, partsOf } from './sameMedicine';

/**
 * The brand that somebody means by a name, in either language and as people write it. For a question, one that `isPerhaps` it
 * will do. Null where the list of medicines did not answer.
 */
export async function findBrand(name: string, isPerhaps = isSameMedicine) {
  // Of "جلوكوريد Glucorid" no list has both words in one name.
  const q = partsOf(name).brand.replace(/(?<=[a-z]) [\u0621-\u064A].*|(?<=[\u0621-\u064A]) [a-z].*/i, '');
  // Else a dose that a doctor has changed would stand for a while, or without a line, as the alarm of "جلوكوريد" has it.
  const reply = await readOnce(`brand ${q}`, () =>
    getDrugsCommericalSearch({ q, page: 1, 'per-page': 10, elastic: true }),
  );
  if (!hasAnswered(reply)) return null;
  const brands = reply.data?.map((brand) => {
    // The search marks what it has found.
    const [name_ar = '', name_en = ''] = [brand.name_ar, brand.name_en].map((one) => html2Plain(one));
    return { ...brand, name_ar, name_en, names: [name_ar, name_en] };
  });
  const named = { names: [name] };
  // Of several strengths, the one that was named.
  return (
    brands?.find(({ names }) => names.includes(name)) ??
    brands?.find((brand) => isSameMedicine(brand, named)) ??
    brands?.find((brand) => isPerhaps(brand, named))
  );
}

/** All names of a medicine: doctors prescribe in Latin letters what many alarms call by an Arabic one. */
export async function withBrand<One extends Medicine>(one: One): Promise<One> {
  const typed = one.names.find((name) => name && hasArabic(name));
  const brand = one.id || !typed ? undefined : await findBrand(typed);
  return brand ? { ...one, names: [...one.names, ...brand.names] } : one;
}

/** What an allergy to it may be written down as: its names, and those of the substance that only the list knows. */
export async function withSubstance(medicine: Medicine): Promise<Medicine> {
  const brand = await findBrand(medicine.names.find(Boolean) ?? '', isOfOneName);
  const ofSubstance = [brand?.drug?.name_ar, brand?.drug?.name_en].map((name) => html2Plain(name));
  return { ...medicine, names: [...medicine.names, ...(brand?.names ?? []), ...ofSubstance] };
}

/** The same for a screen, which has their own names until then. */
export function useBrands(medicines: Medicine[]): Medicine[] {
  const { data = medicines } = useReply(
    async () => ({ code: 200, data: await Promise.all(medicines.map(withBrand)) }),
    medicines.map(({ names }) => names[0]).join(),
  );
  return data;
}

/** Many type the substance itself, as it sounds to them, and a prescription names it behind the brand. It is asked about. */
export async function findSubstance(name: string) {
  // A list may know the right letters alone, and mostly one half has them.
  const half = Math.ceil(name.length / 2);
  // Many boxes add a salt, the maker or "XR" to it.
  const words = name.split(' ').filter((word) => word.length > 5 && word !== name);
  for (const q of [name, name.slice(0, half), name.slice(half), ...words]) {
    const { data } = await getDrugsSearch({ q, page: 1, 'per-page': 50, elastic: true });
    const meant = words.includes(q) ? q : name;
    const found = data?.find((one) =>
      [one.name_ar, one.name_en].some((each) => soundsAlike(partsOf(html2Plain(each)).brand, meant)),
    );
    if (found || !data) return found;
  }
  return undefined;
}
