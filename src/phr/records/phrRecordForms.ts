import type { TextKey } from '#/core/text/translate';
import { arabicNum } from '#/core/utils/numbers';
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
   * What happens to one that is on the list already. A surgery can have been had twice, and a disease in both parents'
   * families.
   */
  ifListed?: 'refused' | 'asked';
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
        // Three digits after a comma may be thousands.
        sent: (text) =>
          arabicNum(text)
            .trim()
            .replaceAll('٫', '.')
            .replace(/^(\d+)[،,](\d{1,2})$/, '$1.$2'),
      },
      { name: 'lab_date', type: 'date', placeholder: 'phr_lab_date' },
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
  diseases: { fields: [noteOf('diseases')], ifListed: 'refused' },
  DrugsCommerical: {
    fields: [noteOf('DrugsCommerical')],
    // It can be taken in two ways, with a note on each.
    ifListed: 'asked',
  },
  allergies: { fields: [noteOf('allergies')], ifListed: 'refused' },
  family_history_disease: {
    fields: [
      { name: 'phr_relation_type_id', type: 'relation', placeholder: 'phr_relationType', mandatory: true },
    ],
  },
};
