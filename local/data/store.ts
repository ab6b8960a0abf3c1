/*
 * Holds the pharmacy's sample stock and makes the empty state for carts and wish lists. One table
 * of shelves feeds both the category list and the flat product list, so a product and its category
 * cannot disagree on id or icon.
 */
import { text } from '../reply';

type Names = [arabic: string, english: string];

/**
 * Products follow the three fixed fields directly, in any number. A fourth value in a product is
 * its reduced price.
 */
const shelves: [
  id: number,
  name: Names,
  icon: string,
  ...products: [sku: string, name: Names, price: number, special?: number][],
][] = [
  [
    11,
    ['العناية بالطفل', 'Baby care'],
    'baby-0306m',
    ['BABY-01', ['كريم لطفح الحفاض', 'Nappy rash cream'], 4.5],
    ['BABY-02', ['شامبو أطفال لطيف', 'Gentle baby shampoo'], 3.25, 2.75],
  ],
  [
    12,
    ['فيتامينات', 'Vitamins'],
    'fruits',
    ['VIT-01', ['فيتامين د 1000', 'Vitamin D 1000'], 7],
    ['VIT-02', ['أوميغا 3', 'Omega 3'], 9.9],
    ['VIT-03', ['حديد للحامل', 'Iron for pregnancy'], 6.4],
  ],
  [
    13,
    ['أجهزة منزلية', 'Home devices'],
    'blood-pressure-monitor',
    ['DEV-01', ['جهاز قياس الضغط', 'Blood pressure monitor'], 32, 27.5],
    ['DEV-02', ['ميزان حرارة رقمي', 'Digital thermometer'], 5],
  ],
];

export const categories = shelves.map(([id, name, icon]) => ({
  id,
  name: text(...name),
  image: `/cdn/topics/${icon}.svg`,
  is_active: true,
  children_data: [],
}));

/**
 * Ids join shelf and place: the third vitamin is 12 * 10 + 2 = 122. An eleventh product on shelf
 * 11 would be 120, already taken by shelf 12. The special price attributes are added only when a
 * reduced price is given, and as text, so 2.75 becomes '2.75'.
 */
export const products = shelves.flatMap(([category_id, , icon, ...items]) =>
  items.map(([sku, name, price, special], place) => ({
    id: category_id * 10 + place,
    sku,
    name: text(...name),
    price,
    status: 1,
    category_id,
    custom_attributes: [
      { attribute_code: 'image', value: `/cdn/topics/${icon}.svg` },
      {
        attribute_code: 'description',
        value: text('<p>منتج موثوق من صيدليتنا.</p>', '<p>A trusted product from our pharmacy.</p>'),
      },
      ...(special
        ? [
            { attribute_code: 'special_price', value: String(special) },
            { attribute_code: 'special_from_date', value: '2024-01-01 00:00:00' },
            { attribute_code: 'special_to_date', value: '2099-12-31 00:00:00' },
          ]
        : []),
    ],
    media_gallery_entries: [],
    product_links: [],
  })),
);

export type CartLine = { item_id: number; sku: string; qty: number; quote_id: string };

/**
 * Returns new maps at each call, so two stores never share a cart or a wish.
 */
export const sampleStore = () => ({
  /** Carts by their id; a member's cart has the member's id. */
  carts: new Map<string, CartLine[]>(),
  wishes: new Map<number, { wishlist_item_id: number; sku: string }[]>(),
});
