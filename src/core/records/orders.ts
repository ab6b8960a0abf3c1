import type { Moment } from './moments';
import type { DrugDeliveryAddress } from './store';
import type { Flag } from './values';

export type AddressId = number | string;
export type CartId = number | string;

/** A test that the doctor asked for, as the laboratory sells it. */
export type PrescribedLab = {
  sku: string;
  name_ar?: string;
  name_en?: string;
  local_price?: number;
  local_currency?: string;
  /** It can't be ordered. */
  disabled?: Flag;
  lab_preparation?: Flag;
  /** The member's tick. */
  checked?: Flag;
};

export type LabBranch = {
  name: string;
  seller_branch_id?: number | string | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
};

type LabSeller = {
  lab_home_visit_fee_local_price?: number;
  local_currency?: string;
  logo_pic?: string;
  /** For the page that follows the order. */
  confirmation_text?: string;
  branches?: LabBranch[];
};

type StoreBrand = { sku: string; trade_name?: string; local_price?: number };

/** What of a consultation's recommendations can be ordered, and from whom. */
export type PrescriptionProducts = {
  consultationLabCodes?: PrescribedLab[];
  consultationFdaDrugs?: { alternative?: StoreBrand[] }[];
  sellers?: { labs?: LabSeller[] };
};

/** One commercial brand of a prescribed drug. */
export type DrugAlternative = {
  id: number;
  /** The brand's `sku` in the store. */
  registration_number: string;
  trade_name?: string;
  imageUrl?: string;
  /** "Prescription" for a brand that is sold only in the prescribed amount. */
  legal_status?: string;
};

/** A prescribed drug as the consultation's own record lists it, with its brands. */
export type ConsultationFdaDrug = {
  id: number;
  fda_drug_id: number;
  dosage?: string;
  /** In days. */
  duration?: number;
  frequency?: string;
  special_instructions?: string | null;
  relation_with_food?: string;
  imageUrl?: string;
  fdaDrug?: {
    trade_name?: string;
    package_size?: number | string;
    dosage_form?: string;
    translatedDosageForm?: string;
    unit_of_dose?: string;
    strength_value?: string;
    alternatives?: DrugAlternative[];
  };
};

/** All that the address form knows of an address that it has just saved. `street` is name, city and street. */
export type NewAddress = { street: string[]; latitude: string; longitude: string };

/** Hears which address was chosen, and whether the pharmacy delivers there. */
export type OnAddress = (
  addressId: AddressId,
  city: string,
  address: DrugDeliveryAddress | NewAddress,
) => void;

/** Where a prescription order goes. The position is texts: empty or "0" where it is not known. */
export type OrderPlace = {
  addressId: AddressId;
  latitude: string;
  longitude: string;
  item?: DrugDeliveryAddress | NewAddress;
};

export type LabVisitOption = { id: 1 | 2; name: 'labHomeVisit' | 'labVisit'; inHome?: true; price?: number };

/** Two times such as "09:00 AM", an hour apart. */
export type LabSlot = { from: string; to: string };

/** When and where the samples are taken and, after the last step, from whom. */
export type LabVisit = {
  /** "YYYY-MM-DD". */
  visit_date: string;
  timeForVisit: LabSlot;
  selectedBranch?: LabBranch;
  name?: string;
  /** The national number. */
  id?: string;
  phoneNum?: string;
  seller_branch_id?: LabBranch['seller_branch_id'];
};

/** One line of a bill, worded by the server. */
export type TotalSegment = { code: string; title?: string; value?: number | null };
export type OrderTotals = { totals?: { total_segments?: TotalSegment[] } };

export type OrderPaymentMethod = { code: string; title?: string };

export type Order = {
  entity_id: number;
  increment_id?: string;
  created_at?: Moment;
  status?: string;
  order_currency_code?: string;
  subtotal?: number;
  tax_amount?: number;
  discount_amount?: number;
  shipping_amount?: number;
  payment?: { amount_ordered?: number; method?: string };
  billing_address?: { country_id?: string; city?: string; region?: string | null; street?: string[] };
  items?: { name?: string; qty_ordered?: number; row_total?: number }[];
  extension_attributes?: {
    is_lab?: Flag;
    /** A JSON text, which may name a `prescription_url`. */
    pharmacy_extra_data?: string | null;
  };
};

export type StoreCurrency = {
  default_display_currency_symbol?: string;
  default_display_currency_code?: string;
  /** From the store's base currency. */
  exchange_rates?: { currency_to: string; rate: number }[];
};
