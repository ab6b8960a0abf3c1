import type { PhrRecord } from '#/core/records/health';
import type { PhrApiKey } from '#/phr/types';

/** The lines that a list shows of a record. */
export type PhrRecordInfo = {
  name: string;
  name_en?: string;
  subTitle?: string | null;
  description?: string | null;
  body?: string | null;
};

type Engine = { getInfo: (record: PhrRecord) => PhrRecordInfo };

const ofTerms: Engine = {
  getInfo: ({ term, description }) => ({ name: term?.name ?? '', description }),
};

export const PhrRecordEngines: Record<PhrApiKey, Engine> = {
  labs: {
    getInfo({ name_ar, lab, phrLabResults: results = [] }) {
      const [first] = results;
      return {
        name: name_ar || lab?.name || '',
        subTitle: first?.lab_date ?? '',
        description: first?.center_name,
        body: results.map(({ result, unit }) => `${result ?? ''} ${unit ?? ''}`.trim()).join('\n'),
      };
    },
  },
  surgeries: {
    getInfo: ({ term, surgery_date, medical_provider, doctor_name }) => ({
      name: term?.name ?? '',
      subTitle: surgery_date,
      description: medical_provider,
      body: doctor_name,
    }),
  },
  diseases: ofTerms,
  DrugsCommerical: {
    getInfo({ drugCommercial, name, drug, description }) {
      const other = name || drug?.name || '';
      return {
        name: drugCommercial?.name_ar || other,
        name_en: drugCommercial?.name_en || other,
        description,
      };
    },
  },
  allergies: ofTerms,
  family_history_disease: ofTerms,
};
