import type { TextKey } from '#/core/text/translate';
import { plainNumbers } from '#/core/utils/numbers';
import type { PhrApiKey } from '#/phr/types';

export type PhrFormField = {
  /** The field of the record that it fills. */
  name: string;
  type: 'text' | 'note' | 'date' | 'relation';
  placeholder: TextKey;
  mandatory?: true;
  /** What is sent of the text, where that is not the text itself. */
  sent?: (text: string) => string;
};

type Form = {
  fields: readonly PhrFormField[];
  /**
   * What happens to one that is on the list already: its row takes the new note, or the member is asked whether the new one
   * takes its place. A surgery can have been had twice, and a disease in both parents' families.
   */
  ifListed?: 'noted' | 'asked';
};

const noteOf = (api_key: 'diseases' | 'DrugsCommerical' | 'allergies'): PhrFormField => ({
  name: 'note',
  type: 'note',
  placeholder: `phr_add_${api_key}_note`,
});

/** What is asked about a record of each kind, beside its name. */
export const phrRecordForms: Record<PhrApiKey, Form> = {
  labs: {
    fields: [
      {
        name: 'result',
        type: 'text',
        placeholder: 'phr_lab_result',
        mandatory: true,
        // The service compares results, and reads only these digits.
        sent: plainNumbers,
      },
      // Laboratories differ, so it can't be that of the test.
      { name: 'unit', type: 'text', placeholder: 'phr_lab_unit' },
      { name: 'lab_date', type: 'date', placeholder: 'phr_lab_date', mandatory: true },
      { name: 'center_name', type: 'text', placeholder: 'phr_center_name' },
    ],
  },
  surgeries: {
    fields: [
      { name: 'surgery_date', type: 'date', placeholder: 'phr_surgery_date' },
      { name: 'medical_provider', type: 'text', placeholder: 'phr_medical_provider' },
      { name: 'doctor_name', type: 'text', placeholder: 'phr_doctor_name' },
    ],
  },
  diseases: { fields: [noteOf('diseases')], ifListed: 'noted' },
  DrugsCommerical: {
    fields: [noteOf('DrugsCommerical')],
    // It can be taken in two ways, with a note on each.
    ifListed: 'asked',
  },
  allergies: { fields: [noteOf('allergies')], ifListed: 'noted' },
  family_history_disease: {
    fields: [
      { name: 'phr_relation_type_id', type: 'relation', placeholder: 'whoOfFamilyHasIt', mandatory: true },
    ],
  },
};
