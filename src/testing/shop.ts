// A file that imports this has a store that knows its customer, its currency and any product that is asked for.
import type { EcommerceProduct } from '#/core/records/store';
import { Constants } from '#/core/settings/constants';
import './app';
import { network, type SentRequest, status } from './network';

export const product = (sku: string, fields: Partial<EcommerceProduct> = {}): EcommerceProduct => ({
  id: sku.charCodeAt(0),
  sku,
  name: `Product ${sku}`,
  price: 10,
  ...fields,
});

/** `{ A: 2 }` is a cart with two units of A, whose line has the id 65. */
export const cart = (units: Record<string, number>) => ({
  items: Object.entries(units).map(([sku, qty]) => ({ item_id: sku.charCodeAt(0), sku, qty, quote_id: 'q' })),
});

export const noSuchCart = (fieldName: 'customerId' | 'cartId') =>
  status(404, { message: 'No such entity with %fieldName = %fieldValue', parameters: { fieldName } });

function productsBySku({ data = {} }: SentRequest) {
  const skus = Object.entries(data).filter(([key]) => key.endsWith('[value]'));
  return { items: skus.map(([, sku]) => product(String(sku))) };
}

beforeEach(() => {
  Constants.COUNTRY_CODE = 'JO';
  network.answer('GET order/generate-token', { token: 'customer' });
  network.answer('GET directory/currency', {
    default_display_currency_code: 'JOD',
    exchange_rates: [{ currency_to: 'JOD', rate: 0.5 }],
  });
  network.answer('GET products', productsBySku);
  network.answer('GET wishlist', { items: [] });
  network.answer('GET carts/mine', cart({}));
  network.answer('POST carts/mine', 1);
});
