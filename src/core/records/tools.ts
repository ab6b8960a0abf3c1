import type { Flag } from './values';

export type MedicalCalculator = {
  qvo_medical_calculator_id: number | string;
  /** May end in a qualifier in brackets. */
  title?: string;
  description?: string | null;
  /** Its web page. */
  frontend_link?: string;
  show_for_doctor?: Flag;
  show_for_patient?: Flag;
};

export type Quiz = { id: number; name_ar?: string | null; name_en?: string | null; url: string };
