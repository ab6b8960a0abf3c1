import type { SubCategory } from './content';

type Names = { name?: string | null; name_ar?: string | null; name_en?: string | null };

/** `url` is the page on the web site, and may be a path. */
type Published = Names & { imageUrl?: string | null; url?: string | null };

/** The sections of a page by their keys, as HTML. */
type ContentTexts = Record<string, { content_text?: string | null } | null | undefined>;

/** A disease (type 1), a symptom (11), a surgery (13) or an allergy (14). */
export type MedicalTerm = Published & {
  term_id?: number;
  term_type_id?: number | string;
  definition?: string | null;
  contentTexts?: ContentTexts | null;
  subCategory?: SubCategory | null;
  sub_category?: Partial<SubCategory> | null;
};

/** A drug by its scientific name. */
export type Drug = Published & {
  drug_id?: number;
  information?: string | null;
  contentTexts?: ContentTexts | null;
  manufacturingCompany?: { name?: string | null } | null;
  subCategory?: SubCategory | null;
};

/** A brand, with the drug that it contains. */
export type DrugCommercial = Published & {
  drug_commercial_id?: number;
  shape_medical_concentration?: string | null;
  manufacturingCompany?: { name?: string | null } | null;
  drug?: Drug | null;
};

type LabSection = 'usage' | 'needed' | 'procedure' | 'preparation' | 'precaution' | 'results_meaning';

/** `name` is the Arabic one. The definition and the sections are HTML. */
export type LabTest = Published & { [Section in LabSection]?: string | null } & {
  definition?: string | null;
  man_normal_range?: string | null;
  woman_normal_range?: string | null;
  labSpecimen?: { specimen?: string | null } | null;
  labUnit?: { unit?: string | null } | null;
};

type LabSummary = Names & { qvo_lab_id: number };

export type LabPanel = { panel_id: number; arabic_name?: string | null; labs?: LabSummary[] | null };

export type FoundLab = { id: number; title_ar?: string | null; title_en?: string | null };
