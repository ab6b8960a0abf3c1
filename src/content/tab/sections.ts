/*
 * Holds the table of content sections and gives out those that fit the running edition. Each entry
 * pairs the icon and text keys of a tile with a function that makes its route, so the table itself
 * holds neither translated text nor finished routes. The term lists share one screen and differ
 * only in the type id they pass.
 */
import type { TargetRoute } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import type { IconName } from '#/ui/icons/registry';

export type ContentSection = {
  id: string;
  icon: IconName;
  title: TextKey;
  subTitle: TextKey;
  /** The directory has none: it needs a place first. */
  view?: (title: string) => TargetRoute;
  /**
   * Set on sections that the pregnancy edition leaves out; absent means shown in both.
   */
  isMainOnly?: true;
};

/**
 * Takes the type first and the title later: `terms('10')` is a `view`, and calling it with "Drugs"
 * gives `QVTermsList` with that title and `termTypeId` '10'.
 */
const terms =
  (termTypeId: string) =>
  (title: string): TargetRoute => ({ name: 'QVTermsList', params: { title, termTypeId } });

/**
 * The order here is the order of the tiles. Each `id` must be unique, as it serves as the React
 * key and in the test id.
 */
const SECTIONS: ContentSection[] = [
  {
    id: 'diet',
    icon: 'ic_diet',
    title: 'DietsTitle',
    subTitle: 'ditesDescription',
    view: () => ({ name: 'QVDiet' }),
  },
  {
    id: 'articles',
    icon: 'ic_articles_section',
    title: 'news_and_articles',
    subTitle: 'news_and_articles_subLabel',
    view: () => ({ name: 'QVContentArticleVideo' }),
  },
  {
    id: 'lab',
    icon: 'ic_lab',
    title: 'laboratories_section',
    subTitle: 'laboratories_section_subLabel',
    // Ignores the tile's title and passes its own. `t` runs when the route is made, not when the
    // module loads.
    view: () => ({ name: 'QVLaboratories', params: { title: t('MedicalLaboratory') } }),
  },
  {
    id: 'drugs',
    icon: 'ic_drugs_section',
    title: 'drugs_section',
    subTitle: 'drugs_section_subLabel',
    view: terms('10'),
  },
  {
    id: 'diseases',
    icon: 'ic_diseases_section',
    title: 'diseases',
    subTitle: 'diseases_subLabel',
    view: terms('1'),
  },
  {
    id: 'calculators',
    icon: 'ic_calculators_section',
    title: 'calculators_section',
    subTitle: 'calculators_section_subLabel',
    view: () => ({ name: 'QVCalculatorsList' }),
  },
  {
    id: 'allergy',
    icon: 'ic_allergies_section',
    title: 'phr_allergy',
    subTitle: 'allergies_section_subLabel',
    view: terms('14'),
  },
  {
    id: 'diagnosis',
    icon: 'ic_diagnosis_section',
    title: 'diagnosis_section',
    subTitle: 'diagnosis_section_subLabel',
    view: terms('11'),
  },
  {
    id: 'addresses',
    icon: 'ic_daleel_section',
    title: 'daleel_section',
    subTitle: 'daleel_section_subLabel',
  },
  {
    id: 'surgery',
    icon: 'ic_surgeries_section',
    title: 'phr_surgery',
    subTitle: 'surgeries_section_subLabel',
    view: terms('13'),
  },
  {
    id: 'quiz',
    icon: 'ic_quiz',
    title: 'quizTitle',
    subTitle: 'quizSubTitle',
    view: () => ({ name: 'QVQuizzes' }),
    isMainOnly: true,
  },
  {
    id: 'blogs',
    icon: 'ic_blogs_section',
    title: 'blogs_section',
    subTitle: 'blogs_section_subLabel',
    view: (title) => ({ name: 'QVBlogsView', params: { title } }),
    isMainOnly: true,
  },
];

/**
 * Filters on each call, so the edition is read then: all 12 sections in the main app, 10 in the
 * pregnancy one.
 */
export const contentSections = (): ContentSection[] =>
  SECTIONS.filter(({ isMainOnly }) => !(isMainOnly && isPregnancyApp()));
