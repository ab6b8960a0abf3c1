import type { Row } from '../query';
import type { Text } from '../reply';

export type OrderLine = { name: Text | string; qty_ordered: number; row_total: number };

/** What an order will cost at an address. It is made by the checkout's first request and placed by its last. */
export type Quote = {
  items: OrderLine[];
  shipping: number;
  currency: string;
  address: Row;
  /** As the app has sent it: the branch, the patient, the day and the hour. */
  visit?: Row;
};

/** A member has one cart for prescriptions at a time. Of what was put in at first, only what is chosen is ordered. */
export type PrescriptionCart = {
  id: number;
  consultation_id?: number;
  chosen: Map<string, number>;
  quote?: Quote;
};

export type KeptOrder = Quote & {
  entity_id: number;
  member_id: number;
  created_at: string;
  status: string;
  method: string;
};
