import type { RecommendedTopics } from '#/core/records/content';
import type { Member } from '#/core/records/member';
import { isPregnancyApp } from '#/core/settings/edition';
import { bmiOf } from '#/home/shared/bmi';
import { possibleMeasure } from '#/phr/shared/measures';
import { isPregnant } from '#/pregnancy/shared/isPregnant';

const YOUNGEST_MOTHER = 16;
const SCHOOL_AGE = 6;
const ADULT = 18;

export type Suggestion =
  | { kind: 'pregnancyApp' }
  | { kind: 'bmi'; bmi: number }
  | { kind: 'questions' | 'articles'; subCategory: number };

/** All that the home could suggest to this member. */
export function suggestionsFor(member: Member | null, topics?: RecommendedTopics | null): Suggestion[] {
  const height = possibleMeasure('height', member?.myPhr);
  const weight = possibleMeasure('weight', member?.myPhr);
  const { questions_sub_category: questions, articles_sub_category: articles } = topics ?? {};

  const suggestions: Suggestion[] = [];
  if (member && mayLikePregnancyApp(member)) suggestions.push({ kind: 'pregnancyApp' });
  // Its classes are those of adults, and would have a mother-to-be lose weight.
  const isGrown = Number(member?.myPhr?.age ?? member?.age ?? ADULT) >= ADULT;
  if (height && weight && isGrown && !isPregnant(member?.myPhr))
    suggestions.push({ kind: 'bmi', bmi: bmiOf(height, weight) });
  if (questions) suggestions.push({ kind: 'questions', subCategory: questions });
  if (articles) suggestions.push({ kind: 'articles', subCategory: articles });
  return suggestions;
}

function mayLikePregnancyApp({ gender, age, phrs = [] }: Member): boolean {
  if (isPregnancyApp() || gender !== 'female') return false;
  const small = phrs.filter((person) => Number.parseFloat(String(person.age)) < SCHOOL_AGE);
  return Number(age) >= YOUNGEST_MOTHER || small.length > 1;
}
