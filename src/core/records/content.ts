/** A topic of the medical content, which a member can follow as an interest. */
export type SubCategory = {
  sub_category_id: number;
  name?: string;
  name_arabic?: string;
  name_english?: string;
  imageUrl?: string;
  isMemberInterested?: boolean;
};

export type ContentKind = 'article' | 'news' | 'video';

/** A topic inside another record, where its id and name come under either of their names. */
type ContentTopic = Partial<SubCategory> & { id?: number; name_ar?: string; name_en?: string };

/** `content_id` is the encyclopedia term that the tag stands for, or empty. */
export type ContentTag = { tag_name?: string; content_id?: string | number | null };

/** An author's entry in the doctors' directory. */
type ContentAuthor = {
  location_id?: number;
  name?: string | null;
  member_id?: number | null;
  imageLink?: string | null;
  description?: string | null;
  specialty?: { name?: string } | null;
  city?: { name?: string } | null;
  country?: { name?: string } | null;
};

/** An article, a news item or a video, as a list, a search or its own page has it. */
export type ContentItem = {
  article_id?: number;
  /** In what a search has found. */
  id?: number;
  content_type?: ContentKind;
  /** An article search marks what matched with tags. */
  title?: string;
  /** The title of a news item or video that a search has found. */
  name_ar?: string;
  body?: string | null;
  bodyBrief?: string | null;
  /** The body without its tags. */
  body_clean?: string | null;
  imageUrl?: string | null;
  /** This and `url` may be paths of the web site in an article search; `image` and `link` always are. */
  image_url?: string | null;
  image?: string | null;
  url?: string | null;
  link?: string | null;
  /** A video's page at an online service, or its file. */
  embed?: string | null;
  /** "2025-03-14 09:30:00". The day is shown as it stands. */
  date_added?: string | null;
  dateAdded?: string | null;
  date_modified?: string | null;
  viewCount?: number;
  views?: number;
  view_count?: number;
  sub_category_id?: number;
  subCategoryId?: number;
  subCategory?: ContentTopic | null;
  sub_category?: { sub_category_id?: number; sub_category_name?: string } | null;
  articleTags?: ContentTag[] | null;
  newsTags?: ContentTag[] | null;
  tags?: ContentTag[] | null;
  location?: ContentAuthor | null;
};

/** A short post of a doctor's. */
export type BlogPost = {
  qvo_blog_id: number;
  title?: string;
  body?: string | null;
  blog_url?: string;
  created_at?: string;
  is_liked?: boolean | 0 | 1;
  likes_count?: number | null;
  view_count?: number | null;
  location?: (ContentAuthor & { avatar?: string | null; name_ar?: string }) | null;
  media?: { type?: string; url?: string; thumbnail?: string | null } | null;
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
export type Advice = {
  advice_id?: number;
  title?: string;
  imageUrl?: string | null;
  description?: string;
  description_clean?: string;
  /** May hold markup. */
  description_en?: string | null;
};

/** The topics whose questions and articles the service suggests to the member. */
export type RecommendedTopics = { questions_sub_category?: number; articles_sub_category?: number };
