import type { Drug, DrugCommercial, LabTest, MedicalTerm } from '#/core/records/encyclopedia';
import { t } from '#/core/text/translate';

/** `index` is the place among all that such a page can have, which an empty section keeps. */
export type Section = { index: number; title: string; body: string };

type Entry = readonly [key: string, html: string | null | undefined];

function sectionsOf(entries: Entry[], name: string | null | undefined): Section[] {
  return entries
    .map(([key, html], index) => ({
      index,
      title: `${t(key)} ${name ?? ''}`.trim(),
      body: html?.trim() ?? '',
    }))
    .filter(({ body }) => body);
}

function textsOf({ contentTexts }: MedicalTerm | Drug, keys: string[]): Entry[] {
  return keys.map((key) => [key, contentTexts?.[key]?.content_text]);
}

/** A plain text as HTML, where "<" would begin a tag. */
const paragraph = (text?: string | null) => text?.trim() && `<p>${text.replaceAll('<', '&lt;')}</p>`;

const bothNames = ({ name_ar, name_en }: Drug) => paragraph(`${name_ar ?? ''} - ${name_en ?? ''}`);

export function termSections(term: MedicalTerm): Section[] {
  const texts = textsOf(term, [
    'causes',
    'symptoms',
    'diagnosis',
    'treatment',
    'drugs',
    'living',
    'physiology',
    'prevention',
    'complications',
    'prognosis',
    'term_references',
  ]);
  return sectionsOf([['definition_term', term.definition], ...texts], term.name);
}

/** Names, form and maker are those of the opened record; all else is about the drug that it contains. */
export function drugSections(opened: DrugCommercial, described: Drug): Section[] {
  return sectionsOf(
    [
      ['scientificNameAr', bothNames(described)],
      ['information', described.information],
      ...textsOf(described, [
        'uses',
        'contradiction',
        'side_effect',
        'precautions',
        'interactions',
        'patient_education',
        'doses_method_use',
      ]),
      ['commercialDrugs', bothNames(opened)],
      ['shape_medical_concentration', paragraph(opened.shape_medical_concentration)],
      ...textsOf(described, ['dosage_form', 'storage', 'drug_references']),
      ['manufacturingCompanyAr', paragraph(opened.manufacturingCompany?.name)],
    ],
    described.name_ar,
  );
}

export function labSections(lab: LabTest): Section[] {
  const keys = ['usage', 'needed', 'procedure', 'preparation', 'precaution', 'results_meaning'] as const;
  const entries = keys.map((key): Entry => [key, lab[key]]);
  return sectionsOf(entries, lab.name);
}
