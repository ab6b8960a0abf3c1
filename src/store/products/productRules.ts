import type { CustomAttribute } from '#/core/records/store';
import { deployment } from '#/core/settings/deployment';
import { isoDay } from '#/core/time/dates';
import { html2Plain } from '#/core/utils/html';
import { serviceUrl } from '#/platform/network/http';

type Named = { sku: string | number };

/** The store writes some of its codes as numbers. */
export const isSameProduct = (one: Named, other: Named): boolean => String(one.sku) === String(other.sku);

type Attribute = (code: string) => string | undefined;

export const storePicture = (path: string) => serviceUrl(`${deployment.STORE_MEDIA_BASE}/${path}`);
export const productPicture = (file: string) => storePicture(`media/catalog/product/${file}`);

/** From the first day to the end of the last, as the store charges it, by the phone's clock. It needs both days. */
function isOpen(from?: string, to?: string): boolean {
  if (!from || !to) return false;
  const [first = '', last = ''] = [from, to].map((moment) => moment.split(' ')[0]);
  return first <= isoDay() && isoDay() <= last;
}

const readers = {
  image(attribute: Attribute) {
    const file = attribute('image');
    return file ? productPicture(file) : undefined;
  },
  specialPrice(attribute: Attribute) {
    const price = attribute('special_price');
    const isGranted = isOpen(attribute('special_from_date'), attribute('special_to_date'));
    return price && isGranted ? ([true, price] as const) : false;
  },
  /** Whether the product counts as new. */
  date: (attribute: Attribute) => isOpen(attribute('news_from_date'), attribute('news_to_date')),
  description: (attribute: Attribute) => html2Plain(attribute('description')),
};

type Readers = typeof readers;

/** What a product's attributes say. Of a code that occurs twice, the later one counts. */
export function checkItemData<Kind extends keyof Readers>(
  attributes: CustomAttribute[] | undefined,
  kind: Kind,
) {
  const attribute: Attribute = (code) => attributes?.findLast((one) => one.attribute_code === code)?.value;
  return readers[kind](attribute) as ReturnType<Readers[Kind]>;
}
