import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { ENABLED, type Filter, filterGroup } from '#/store/products/productQueries';
import { pageAt } from '#/ui/lists/pageAt';
import { leftToRight } from '#/ui/text/leftToRight';

export const PAGE_SIZE = 20;

export const sorts = {
  recentlyArrived: { field: 'created_at', direction: 'desc' },
  PriceFromLH: { field: 'price', direction: 'asc' },
  PriceFromHL: { field: 'price', direction: 'desc' },
};

export type Sort = keyof typeof sorts;

/** A category or a brand. */
export type Option = { label: string; value: string };

/** In the user's currency. */
export type PriceRange = { min: number; max: number };

/** What narrows and orders a search. The lists are in the order of choosing. */
export type Choice = { categories: Option[]; brands: Option[]; price?: PriceRange; sort?: Sort };

export const isAmong = (chosen: Option[], { label }: Option) => chosen.some((one) => one.label === label);

export function toggled(choice: Choice, list: 'categories' | 'brands', option: Option): Choice {
  const others = choice[list].filter(({ label }) => label !== option.label);
  return { ...choice, [list]: isAmong(choice[list], option) ? others : [...others, option] };
}

export type Tag = { key: string; label: string; without: Choice };

/** Each thing that was chosen, with the choice that is left when it is taken off. */
export function tagsOf(choice: Choice, isCategoryFixed: boolean): Tag[] {
  const tags = (list: 'categories' | 'brands') =>
    choice[list].map((option) => ({
      key: `${list} ${option.value}`,
      label: t(option.label),
      without: toggled(choice, list, option),
    }));
  return [
    ...(isCategoryFixed ? [] : tags('categories')),
    ...tags('brands'),
    ...(choice.price
      ? [
          {
            key: 'price',
            label: `${t('min - max ')} : ${leftToRight(`${choice.price.min} - ${choice.price.max}`)}`,
            without: { ...choice, price: undefined },
          },
        ]
      : []),
    ...(choice.sort ? [{ key: 'sort', label: t(choice.sort), without: { ...choice, sort: undefined } }] : []),
  ];
}

/** The store compares in its own currency. */
function priced({ min, max }: PriceRange): Filter[] {
  const inStore = (amount: number) => String(amount / (Constants.currencyRate || 1));
  return [
    { field: 'price', value: inStore(min), conditionType: 'from' },
    { field: 'price', value: inStore(max), conditionType: 'to' },
  ];
}

export function searchQuery(keyword: string, choice: Choice, offset: number) {
  const { categories, brands, price, sort } = choice;
  const among = (field: string, options: Option[]): Filter[] =>
    options.length > 0
      ? [{ field, value: options.map(({ value }) => value).join(), conditionType: 'in' }]
      : [];
  const named: Filter[] = keyword ? [{ field: 'name', value: `%${keyword}%`, conditionType: 'like' }] : [];
  const filters = [
    ...named,
    ...among('category_id', categories),
    ...among('brand', brands),
    ...(price ? priced(price) : []),
  ];

  return {
    'searchCriteria[currentPage]': pageAt(offset, PAGE_SIZE),
    'searchCriteria[pageSize]': PAGE_SIZE,
    ...Object.assign({}, ...filters.map((filter, group) => filterGroup(group, [filter]))),
    ...(sort && {
      'searchCriteria[sortOrders][0][field]': sorts[sort].field,
      'searchCriteria[sortOrders][0][direction]': sorts[sort].direction,
    }),
    ...filterGroup(filters.length, [ENABLED]),
  };
}
