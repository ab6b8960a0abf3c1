/*
 * Builds the rows of a health record from a row id, the id of a catalogue entry and whatever the
 * member typed. The builders look the entry up, use its name where none was given, and attach a
 * short form of it. An id that the catalogue does not know causes no error: the row keeps the id
 * and lacks the looked-up details.
 */
import type { Row } from '../query';
import type { Lab } from '../types';
import { commercialDrug } from './drugs';
import { lab } from './labs';
import { term } from './terms';

// The records of a person's health record, each with the encyclopaedia's entry that it names.

const named = (id: number) => {
  // Looked up once and passed through by &&, so an unknown id gives term undefined beside a
  // term_id that is still set.
  const entry = term(id);
  return {
    term_id: id,
    term: entry && { term_id: id, name: entry.name, arabic_term: entry.name_ar, english_term: entry.name_en },
  };
};

/**
 * A given name wins over the brand's. Because of ??, an empty string counts as given and stays.
 */
export function drugRecord(id: number, drugId: number, name?: string, note = ''): Row {
  const brand = commercialDrug(drugId);
  return {
    phr_drug_id: id,
    drug_id: drugId,
    drug_name: name ?? brand?.name,
    note,
    drugCommercial: brand && { drug_commercial_id: drugId, name_ar: brand.name_ar, name_en: brand.name_en },
    drug: brand?.drug && {
      drug_id: brand.drug.drug_id,
      name: brand.drug.name,
      name_ar: brand.drug.name_ar,
      name_en: brand.drug.name_en,
    },
  };
}

export const diseaseRecord = (id: number, termId: number, name?: string, note = ''): Row => ({
  phr_disease_id: id,
  disease_name: name ?? term(termId)?.name,
  note,
  ...named(termId),
});

export const allergyRecord = (id: number, termId: number, name?: string, note = ''): Row => ({
  phr_allergy_id: id,
  allergy_name: name ?? term(termId)?.name,
  note,
  ...named(termId),
});

/**
 * Falls back to the Arabic name, where a disease or allergy uses the two-language one. Absent
 * details become empty strings.
 */
export const surgeryRecord = (id: number, termId: number, details: Row = {}): Row => ({
  phr_surgery_id: id,
  surgery_name: details.surgery_name ?? term(termId)?.name_ar,
  surgery_date: details.surgery_date ?? '',
  medical_provider: details.medical_provider ?? '',
  doctor_name: details.doctor_name ?? '',
  ...named(termId),
});

export const familyRecord = (id: number, termId: number, relation: number, name?: string): Row => ({
  qvo_phr_family_history_id: id,
  family_history_disease_name: name ?? term(termId)?.name_ar,
  phr_relation_type_id: relation,
  ...named(termId),
});

/**
 * A condition of 0 or '' is stored as null. Number() lets a tag sent as '12' match the id 12; a
 * missing one becomes NaN, which equals no id.
 */
export const labResult = (id: number, labId: number, details: Row): Row => ({
  qvo_phr_lab_result_id: id,
  qvo_lab_id: labId,
  result: details.result,
  unit: details.unit ?? lab(labId)?.labUnit.unit,
  lab_date: details.lab_date ?? '',
  center_name: details.center_name ?? '',
  condition_tag_id: details.condition_tag_id || null,
  conditionTag: lab(labId)?.conditionTags.find((tag) => tag.tag_id === Number(details.condition_tag_id)),
  created_at: details.created_at,
  readingMessage: details.readingMessage ?? 'normal',
});

/**
 * The member's own name wins in lab_name, while the catalogue's wins in lab and name_ar. Results
 * are kept as the array passed in.
 */
export function labRecord(id: number, labId: number, name: string | undefined, phrLabResults: Row[]): Lab {
  const test = lab(labId);
  return {
    qvo_phr_lab_id: id,
    lab: { qvo_lab_id: labId, name: test?.name ?? name, name_ar: test?.name_ar ?? name },
    lab_name: name ?? test?.name_ar,
    name_ar: test?.name_ar ?? name,
    phrLabResults,
  };
}
