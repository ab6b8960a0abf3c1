/*
 * Expands a compact table of health topics into records that repeat the id and names under several
 * keys, and finds one by its id.
 */
import { text } from '../reply';

/**
 * The order here is the order of the exported list. Ids must be unique, since a lookup stops at
 * the first match.
 */
const topics: [id: number, arabic: string, english: string, icon: string][] = [
  [17, 'الحمل والولادة', 'Pregnancy and birth', 'pregnant'],
  [13, 'العناية بالرضيع', 'Baby care', 'baby-0306m'],
  [20, 'صحة الطفل', 'Child health', 'girl-0105y'],
  [74, 'الرضاعة', 'Breastfeeding', 'lactation'],
  [39, 'السكري', 'Diabetes', 'diabetes'],
  [57, 'القلب والشرايين', 'Heart and arteries', 'heart-organ'],
  [9, 'التغذية', 'Nutrition', 'fruits'],
  [56, 'الصحة النفسية', 'Mental health', 'mental-health'],
  [66, 'صحة المرأة', "Women's health", 'gynecology'],
  [14, 'الجلد والشعر', 'Skin and hair', 'allergies'],
  [33, 'اللياقة والوزن', 'Fitness and weight', 'exercise'],
  [93, 'الأسنان', 'Teeth', 'tooth'],
  [58, 'القلق والتوتر', 'Anxiety and stress', 'calm'],
  [86, 'الطب العام', 'General medicine', 'stethoscope'],
];

/** The topics of articles, questions and terms, which a member can follow. */
export const subCategories = topics.map(([id, arabic, english, icon]) => ({
  id,
  sub_category_id: id,
  name: text(arabic, english),
  name_ar: arabic,
  name_arabic: arabic,
  name_en: english,
  name_english: english,
  imageUrl: `/cdn/topics/${icon}.svg`,
  interest: 1,
}));

/**
 * Gives the shared record itself, not a copy, and undefined for an unknown id. The comparison is
 * strict, so '39' would not find 39.
 */
export const subCategory = (id: number) => subCategories.find((topic) => topic.id === id);
