import { getDrugsCommericalSearch, getLabsSearch, getTermSearch } from '#/core/endpoints';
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

type Engine = {
  /** The kind of term among which the name is searched. */
  termTypeId?: number;
  autoCompleteApi: typeof getTermSearch;
  getInfo: (record: PhrRecord) => PhrRecordInfo;
};

const ofTerms = (termTypeId: number): Engine => ({
  termTypeId,
  autoCompleteApi: getTermSearch,
  getInfo: ({ term, description }) => ({ name: term?.name ?? '', description }),
});

export const PhrRecordEngines: Record<PhrApiKey, Engine> = {
  labs: {
    autoCompleteApi: getLabsSearch,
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
    termTypeId: 13,
    autoCompleteApi: getTermSearch,
    getInfo: ({ term, surgery_date, medical_provider, doctor_name }) => ({
      name: term?.name ?? '',
      subTitle: surgery_date,
      description: medical_provider,
      body: doctor_name,
    }),
  },
  diseases: ofTerms(1),
  DrugsCommerical: {
    autoCompleteApi: getDrugsCommericalSearch,
    getInfo({ drugCommercial, name, drug, description }) {
      const other = name || drug?.name || '';
      return {
        name: drugCommercial?.name_ar || other,
        name_en: drugCommercial?.name_en || other,
        description,
      };
    },
  },
  allergies: ofTerms(14),
  family_history_disease: ofTerms(1),
};
