import type { PhrRecord } from '#/core/records/health';
import { doseText } from '#/core/text/doseText';
import type { PhrApiKey } from '#/phr/types';
import { takenAt } from '#/programmes/shared/trackers';

/** The lines that a list shows of a record. */
export type PhrRecordInfo = {
  name: string;
  name_en?: string;
  subTitle?: string | null;
  description?: string | null;
  body?: string | null;
};

type Engine = { getInfo: (record: PhrRecord) => PhrRecordInfo };

const ofTerms: Engine = { getInfo: ({ term }) => ({ name: term?.name ?? '' }) };

export const PhrRecordEngines: Record<PhrApiKey, Engine> = {
  labs: {
    getInfo({ name_ar, lab, phrLabResults: results = [] }) {
      const [first] = results;
      const day = first?.lab_date;
      return {
        name: name_ar || lab?.name || '',
        subTitle: doseText(day, first?.conditionTag?.tag_name, day && takenAt(first).hour),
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
    getInfo({ drugCommercial, name, drug }) {
      const other = name || drug?.name || '';
      return {
        name: drugCommercial?.name_ar || other,
        name_en: drugCommercial?.name_en || other,
      };
    },
  },
  allergies: ofTerms,
  family_history_disease: ofTerms,
};
