import { asJson } from '../../local/reply';
import { productRecord, products } from '../../local/store/catalogue';
import { deliveryCities } from '../../local/store/cities';
import type { EcommerceProduct } from '../../src/core/records/store';
import { doNothing, type Samples, type Setting } from './sample';

const JORDAN = 14;

function sentProduct({ url }: Setting, wanted: string) {
  const [record] = products.filter(({ sku }) => sku === wanted).map(productRecord);
  return { item: JSON.parse(asJson(record, 'ar', url)) as EcommerceProduct };
}

const SKUS = ['VIT-01', 'SKN-03', 'DEV-01'];

export const shopSamples = {
  QVECommerceHome: [{ name: 'member' }, { name: 'guest', as: 'guest' }],
  QVECommerceFilter: [
    { name: 'all' },
    {
      name: 'category',
      params: () => ({ categoryData: { id: 13, name: 'العناية بالبشرة' }, onlyOneCategoryMood: true }),
    },
  ],
  QVProductDetails: { params: (setting) => sentProduct(setting, 'VIT-01') },
  QVMyWishList: [
    {
      name: 'filled',
      prepare: ({ world, member }) =>
        world.store.wishes.set(
          member.member_id,
          SKUS.map((sku, place) => ({ wishlist_item_id: place + 1, sku })),
        ),
    },
    { name: 'guest', as: 'guest' },
  ],
  QVMyCart: [
    {
      name: 'filled',
      prepare({ world, member }) {
        const quote_id = String(member.member_id);
        const lines = SKUS.map((sku, place) => ({ item_id: place + 1, sku, qty: 3 - place, quote_id }));
        world.store.carts.set(quote_id, lines);
      },
    },
    { name: 'guest', as: 'guest' },
  ],
  QVMyAddresses: [
    { name: 'two', as: 'sara' },
    { name: 'none', as: 'huda' },
  ],
  QVDrugDeliveryChooseAddress: [
    { name: 'add', params: () => ({ justCreateAddress: true }) },
    { name: 'edit', as: 'sara', params: () => ({ addressId: 701, editMode: true }) },
  ],
  QVDrugDeliveryCountries: {
    params: () => ({
      list: deliveryCities(JORDAN).map(({ id, name_ar }) => ({ id, name: name_ar })),
      onComplete: doNothing,
    }),
  },
  QVDrugDeliveryFailed: { isOneWay: true },
} satisfies Samples;
