/*
 * Builds the store's products once, when the module loads, and answers for categories, products,
 * brands and currency from that data. A product search goes from the query to `search`, where
 * `meets` tests each product through `fieldOf`; the matches are then sorted and cut to a page, and
 * just that page is turned into records by `productRecord`. Filters and sorting share `fieldOf`,
 * so both see the same value for a field.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { momentAgo } from '../dates';
import { asText, normalised, type Query } from '../query';
import { answer, languageOf, queryOf, text } from '../reply';
import { type Brand, brands, shelves } from './shelves';

const SIMILAR = 4;
const brandNames = Object.keys(brands) as Brand[];
/**
 * Counts from 1 in the order of `brands`: Nuvera is "1" and Salmeen "8". A brand put in between
 * would shift the ids after it.
 */
const brandId = (brand: Brand) => String(brandNames.indexOf(brand) + 1);

function both(texts: string) {
  const [arabic = '', english = ''] = texts.split('|');
  return text(arabic, english);
}

/**
 * The id counts places from 0 and the SKU from 1, so the first vitamin is 1200 and VIT-01. Ages
 * follow from the place, so they are the same at each start: VIT-03 gets 40 + (2 * 37 + 12 * 11) %
 * 300 = 246 days, while a novelty gets just its place.
 */
export const products = shelves.flatMap((shelf) =>
  shelf.items.map(([names, brand, kind, print, price, notes = {}], place) => ({
    id: shelf.id * 100 + place,
    sku: `${shelf.code}-${String(place + 1).padStart(2, '0')}`,
    name: both(names),
    about: both(shelf.about),
    category_id: shelf.id,
    daysOnSale: notes.isNew ? place : 40 + ((place * 37 + shelf.id * 11) % 300),
    ...{ brand, kind, print, price, ...notes },
  })),
);

type Product = (typeof products)[number];

export const productOf = (sku: unknown): Product | undefined => products.find((one) => one.sku === sku);

/** A product as the store sends it. Offers and novelties run from last week to the next, whenever that is. */
export function productRecord(product: Product) {
  const { id, sku, name, about, price, brand, offer, isNew, isDisabled, category_id } = product;
  const attributes = {
    image: `${sku}.svg`,
    description: text(
      `<p>${name.ar}، من ${brands[brand].arabic}.</p><p>${about.ar}</p>`,
      `<p>${name.en}, by ${brand}.</p><p>${about.en}</p>`,
    ),
    ...(offer && {
      special_price: String(offer),
      special_from_date: momentAgo(7),
      special_to_date: momentAgo(-7),
    }),
    ...(isNew && { news_from_date: momentAgo(7), news_to_date: momentAgo(-7) }),
  };
  // Disabled products go before the cut to `SIMILAR`, so they take up none of its places. The
  // shelf's order is kept: VIT-01 links to VIT-02 up to VIT-05.
  const neighbours = products.filter(
    (other) => other.category_id === category_id && other !== product && !other.isDisabled,
  );
  return {
    ...{ id, sku, name, price, status: isDisabled ? 2 : 1 },
    custom_attributes: Object.entries(attributes).map(([attribute_code, value]) => ({
      attribute_code,
      value,
    })),
    media_gallery_entries: offer
      ? ['', '-back', '-close'].map((view) => ({ file: `${sku}${view}.svg` }))
      : [],
    product_links: neighbours.slice(0, SIMILAR).map((other) => ({ linked_product_sku: other.sku })),
  };
}

/** What a search can filter and sort by. */
function fieldOf(c: Context, product: Product, field: Query[string]): string | number | undefined {
  // An offer stands in for the price: VIT-01 costs 7 but is offered at 6, so a search up to 6
  // finds it. The age is negated to make newer products rank higher.
  const fields: Record<string, string | number> = {
    sku: product.sku,
    name: product.name[languageOf(c)],
    price: product.offer ?? product.price,
    category_id: product.category_id,
    brand: brandId(product.brand),
    status: product.isDisabled ? 2 : 1,
    created_at: -product.daysOnSale,
  };
  return fields[asText(field)];
}

const partsOf = (query: Query[string]) => Object.values(typeof query === 'object' ? query : {}) as Query[];

function meets(c: Context, product: Product, { field, value, conditionType }: Query): boolean {
  const held = fieldOf(c, product, field);
  const wanted = asText(value);
  if (conditionType === 'like') return normalised(held).includes(normalised(wanted.replaceAll('%', '')));
  if (conditionType === 'from') return Number(held) >= Number(wanted);
  if (conditionType === 'to') return Number(held) <= Number(wanted);
  // Any other condition, or none, asks for the exact text, so numbers are compared as strings
  // here.
  return (conditionType === 'in' ? wanted.split(',') : [wanted]).includes(String(held));
}

/** The filters of one group match any, the groups all. Without a page size everything is one page. */
function search(c: Context) {
  const { searchCriteria } = queryOf(c);
  const { filterGroups, sortOrders, pageSize, currentPage } = (searchCriteria ?? {}) as Query;
  const found = products.filter((product) =>
    partsOf(filterGroups).every(({ filters }) => partsOf(filters).some((one) => meets(c, product, one))),
  );
  for (const { field, direction } of partsOf(sortOrders)) {
    // With `created_at` descending, ages of 1 and 246 days become -1 and -246, then 1 and 246,
    // which puts the newest first.
    const rank = (product: Product) => Number(fieldOf(c, product, field)) * (direction === 'desc' ? -1 : 1);
    // This reorders the array that `filter` made, so `products` keeps the order of the shelves.
    found.sort((one, other) => rank(one) - rank(other));
  }
  const size = Number(pageSize) || found.length;
  // A missing, zero or negative page counts as the first. Page 2 of size 5 starts at place 5; a
  // page past the end has no items but still the full count.
  const start = (Math.max(1, Number(currentPage) || 1) - 1) * size;
  return { items: found.slice(start, start + size).map(productRecord), total_count: found.length };
}

/** What a dinar is worth, and what the money is called, in each country's view of the store. */
const currencies = {
  JO: { code: 'JOD', symbol: 'دينار', rate: 1 },
  SA: { code: 'SAR', symbol: 'ريال', rate: 5 },
  EG: { code: 'EGP', symbol: 'جنيه', rate: 68 },
  IQ: { code: 'IQD', symbol: 'دينار', rate: 1850 },
};

export const currencyOf = (c: Context) =>
  currencies[c.req.header('country-code') as keyof typeof currencies] ?? currencies.JO;

export function catalogueRoutes() {
  const routes = new Hono();

  const children_data = shelves.map(({ id, name, icon }) => ({
    id,
    name: both(name),
    image: `media/catalog/category/${icon}.svg`,
    is_active: true,
    children_data: [],
  }));
  routes.on('GET', ['/categories', '/custom/categories'], (c) =>
    answer(c, { id: 2, name: 'root', children_data }),
  );

  routes.get('/products', (c) => answer(c, search(c)));
  routes.get('/products/attributes/brand/options', (c) =>
    answer(
      c,
      brandNames.map((brand) => ({ label: text(brands[brand].arabic, brand), value: brandId(brand) })),
    ),
  );

  routes.get('/directory/currency', (c) =>
    answer(c, {
      default_display_currency_symbol: currencyOf(c).symbol,
      default_display_currency_code: currencyOf(c).code,
      exchange_rates: Object.values(currencies).map(({ code, rate }) => ({ currency_to: code, rate })),
    }),
  );

  return routes;
}
