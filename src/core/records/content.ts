/** A topic of the medical content, which a member can follow as an interest. */
export type SubCategory = {
  sub_category_id: number;
  name?: string;
  name_arabic?: string;
  name_english?: string;
  imageUrl?: string;
  isMemberInterested?: boolean;
};
