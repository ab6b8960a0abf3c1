/** What the store server says in place of a record. `code` is set only when no readable answer came at all. */
export type StoreRefusal = {
  code?: number;
  message?: string;
  /** `resources` is there when the customer token was refused. */
  parameters?: { resources?: string; fieldName?: string; fieldValue?: unknown };
};

/** The store's replies carry no status: a caller looks for the field that it needs. */
export type StoreReply<Body> = Partial<Body> & StoreRefusal;

export type CustomAttribute = { attribute_code: string; value: string };

export type EcommerceProduct = {
  id: number;
  sku: string;
  name: string;
  /** In the store's base currency. */
  price: number;
  status?: number;
  custom_attributes?: CustomAttribute[];
  media_gallery_entries?: { file: string; disabled?: boolean }[];
  product_links?: { linked_product_sku: string }[];
};

export type EcommerceCategory = {
  id: number;
  name: string;
  /** The path of its icon under the store's web site. */
  image?: string;
  is_active?: boolean;
  children_data?: EcommerceCategory[];
};

export type BrandOption = { label: string; value: string };

export type EcommerceCartItem = {
  item_id: number;
  sku: string;
  qty?: number;
  quote_id?: string | number;
  name?: string;
  price?: number;
};

/** Without `items` it counts as empty. */
export type EcommerceCart = StoreReply<{ id: string | number; items: EcommerceCartItem[] }>;

export type EcommerceWishList = StoreReply<{ items: { wishlist_item_id: number; sku: string }[] }>;

/** A saved address. The flat fields come only when it is read by its id. */
export type DrugDeliveryAddress = {
  id: number | string;
  firstname?: string;
  lastname?: string;
  /** Its name, its position as "latitude,longitude", the street, and on some addresses a further line. */
  street: string[];
  city: string;
  /** `region` is the area. */
  region?: { region?: string | null; region_code?: string | null };
  region_id?: number;
  postcode?: string;
  telephone?: string;
  country_id?: string;
  /** The position again: first "longitude", then "latitude". */
  custom_attributes?: CustomAttribute[];

  addressName?: string;
  addressStreet?: string;
  building_number?: string;
  floor?: string;
  latitude?: string;
  longitude?: string;
};

type DeliveryArea = { qvo_area_id: number; name_ar: string };
export type DeliveryCity = { id: number; name_ar: string; name_en: string; areas?: DeliveryArea[] };

export type DeliveryRange = { in_range?: boolean };
