import type { Flag, FreeRecord } from './values';

export type Pregnancy = FreeRecord & {
  status?: 'active' | 'inactive';
  date_of_last_period_first_day?: string;
  end_date?: string;
  baby_gender?: string;
  childbirth?: string;
  miscarriage?: Flag;
};
