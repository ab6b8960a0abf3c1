/**
 * Describes the cart lines and addresses that the store keeps, and makes the data it starts with:
 * three addresses for two members, and empty carts and wish lists. The samples come from
 * functions, so each call gives new objects and lists.
 */
export type CartLine = { item_id: number; sku: string; qty: number; quote_id: string };

/** An address as the form has sent it. */
export type SavedAddress = {
  id: number;
  member_id: number;
  addressName: string;
  firstname: string;
  lastname: string;
  city: string;
  area: string;
  addressStreet: string;
  /**
   * Not every address has these two: the sample in Karak leaves out both the building and the
   * floor.
   */
  building_number?: string;
  floor?: string;
  telephone: string;
  /**
   * Kept as text, while `isInRange` takes numbers.
   */
  latitude: string;
  longitude: string;
  postcode: string;
  country_id: string;
};

/**
 * Shared by all the samples, whatever their city, so the country here doesn't tell where an
 * address lies.
 */
const fixed = { postcode: '100', country_id: 'SA' };
const sara = { ...fixed, member_id: 101, firstname: 'سارة', lastname: 'حداد', telephone: '962 790000001' };

export const sampleAddresses = (): SavedAddress[] => [
  {
    ...sara,
    id: 701,
    addressName: 'البيت',
    city: 'Amman',
    area: 'خلدا',
    addressStreet: 'شارع وصفي التل',
    building_number: '24',
    floor: '3',
    latitude: '31.9952',
    longitude: '35.8391',
  },
  {
    ...sara,
    id: 702,
    addressName: 'بيت العائلة',
    city: 'Karak',
    area: 'المرج',
    addressStreet: 'شارع القلعة',
    latitude: '31.1802',
    longitude: '35.7168',
  },
  {
    ...fixed,
    id: 703,
    member_id: 102,
    firstname: 'عمر',
    lastname: 'ناصر',
    telephone: '966 500000002',
    addressName: 'البيت',
    city: 'Riyadh',
    area: 'العليا',
    addressStreet: 'شارع التحلية',
    building_number: '118',
    floor: '2',
    latitude: '24.6953',
    longitude: '46.6851',
  },
];

export const sampleStore = () => ({
  /** Carts by their id; a member's cart has the member's id. */
  carts: new Map<string, CartLine[]>(),
  wishes: new Map<number, { wishlist_item_id: number; sku: string }[]>(),
});
