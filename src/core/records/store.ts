/** What the store server answers in place of a record. `code` is the service client's own: 408, 604 or 704. */
export type StoreFailure = { code?: number; message?: string; parameters?: Record<string, unknown> };

export type EcommerceCartItem = { item_id: number; sku: string; qty?: number; quote_id?: string };
export type EcommerceCart = StoreFailure & { items?: EcommerceCartItem[] };
export type EcommerceWishList = StoreFailure & { items?: { wishlist_item_id: number; sku: string }[] };

export type DrugDeliveryAddress = {
  id: number | string;
  /** The address's name, "latitude,longitude", the street and, on some, a further line. */
  street?: string[];
  city?: string;
  region?: { region?: string | null; region_code?: string | null };
  /** The position again: "longitude", then "latitude". */
  custom_attributes?: { attribute_code: string; value: string }[];
  latitude?: string;
  longitude?: string;
  region_id?: number;
  postcode?: string;
  telephone?: string;
  country_id?: string;
  firstname?: string;
  lastname?: string;
};
