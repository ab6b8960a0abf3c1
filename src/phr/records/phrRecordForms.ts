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

const noteOf = (api_key: 'diseases' | 'DrugsCommerical' | 'allergies'): PhrFormField => ({
  name: 'note',
  type: 'note',
  placeholder: `phr_add_${api_key}_note`,
});

/** What is asked about a record of each kind, beside its name. */
export const phrRecordForms: Record<PhrApiKey, readonly PhrFormField[]> = {
  labs: [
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
  surgeries: [
    { name: 'surgery_date', type: 'date', placeholder: 'phr_surgery_date' },
    { name: 'medical_provider', type: 'text', placeholder: 'phr_medical_provider' },
    { name: 'doctor_name', type: 'text', placeholder: 'phr_doctor_name' },
  ],
  diseases: [noteOf('diseases')],
  DrugsCommerical: [noteOf('DrugsCommerical')],
  allergies: [noteOf('allergies')],
  family_history_disease: [
    { name: 'phr_relation_type_id', type: 'relation', placeholder: 'phr_relationType', mandatory: true },
  ],
};
