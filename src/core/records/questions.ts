import type { Moment } from './moments';
import type { Flag } from './values';

/** A symptom tag. Rows of the tag search may carry their id under any of the three names. */
export type QuestionTag = {
  tag_id?: number;
  id?: number;
  content_id?: number;
  tag_name?: string;
  /** The same name in the rows of some lists. */
  name?: string;
};

/** A tag that the member has chosen for a question. */
export type SymptomTag = QuestionTag & { id: number; title: string };

export type QuestionMedia = { qvo_media_id: number; name?: string; url?: string };

/** The doctor's entry in the directory, as an answer carries it. */
export type AnsweringDoctor = {
  location_id?: number;
  avatar?: string | null;
  name?: string;
  name_ar?: string;
  name_en?: string;
  image?: { url?: string } | null;
  gender?: string | null;
  specialty?: { name?: string } | null;
  country?: { name_ar?: string } | null;
};

export type QuestionAnswer = {
  answer_id: number;
  /** HTML. */
  answer_body?: string;
  date_added?: Moment;
  isThanked?: boolean;
  thanksCount?: number | string;
  agreeCount?: number | string;
  location?: AnsweringDoctor | null;
};

export type QuestionComment = {
  comment_id: number | string;
  comment_body?: string;
  /** What was just written on this phone has the phone's time in milliseconds. */
  created_at?: Moment | number;
  /** 1: the member who asked. Anything else is a doctor. */
  member_type_id?: number;
  image?: string | null;
  name?: string;
};

type Asker = { gender?: string | null; age?: number | string | null };

/** A question that doctors answer for free. Lists, the details and the member's own list each fill a part of it. */
export type FreeQuestion = Asker & {
  question_id: number;
  id?: number;
  title?: string;
  title_h1?: string;
  /** The text as lists show it. */
  body?: string;
  /** The text as the details and the member's own list show it. */
  body_normalized?: string;
  date_added?: Moment;
  active?: Flag;
  /** "rejected" for one that the doctors won't answer as it stands. */
  status?: string;
  subCategory?: { sub_category_id?: number; name?: string } | null;
  questionSubCategoryId?: number;
  answers_count?: number;
  answers?: QuestionAnswer[];
  /** The one answer that a list shows. */
  answer?: QuestionAnswer | null;
  /** Whom the question is about; without it, the member who asked. */
  phr?: Asker | null;
  member?: Asker | null;
  member_id?: number;
  tags?: (QuestionTag | string)[];
  questionTags?: QuestionTag[];
  media?: QuestionMedia[];
  /** Readers don't see the pictures. */
  private_image?: Flag;
  questionComments?: QuestionComment[];
  /** The question's web page: a whole address, or a path of the web site. */
  link?: string;
};
