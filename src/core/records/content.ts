/** A topic of the medical content, which a member can follow as an interest. */
export type SubCategory = {
  sub_category_id: number;
  name?: string;
  name_arabic?: string;
  name_english?: string;
  imageUrl?: string;
  isMemberInterested?: boolean;
};

/** A term, a drug or a lab test that a search has found. Its names are HTML, which marks what matched. */
export type FoundTerm = { id: number; name_ar: string; name_en: string; title?: string };

/** Which record a page of the web site shows. */
export type ParsedUrl = {
  parsed_url?: { content_type?: string; content_id?: number | string; extra?: { drug_type?: string } };
};

/** `embed` is the video's address. */
export type Video = {
  title?: string;
  embed?: string | null;
  imageUrl?: string | null;
  subCategory?: SubCategory | null;
};

/** A short piece of medical advice. */
export type Advice = { advice_id?: number; description_clean?: string };
