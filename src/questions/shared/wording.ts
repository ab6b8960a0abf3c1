import type { AnsweringDoctor, FreeQuestion, QuestionTag } from '#/core/records/questions';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { getGender } from '#/core/utils/people';

/** Who has asked: "Female 34 years". */
export function askerText(question: FreeQuestion): string {
  const { gender, age } = question.phr ?? question.member ?? question;
  const genderText = (gender ?? '') !== '' && getGender(gender);
  return [genderText, Number(age) > 0 && counted('yearsCounted', age ?? 0)].filter(Boolean).join(' ');
}

/** A specialty's name may go on after a dash with its other names. */
export function specialtyText(name: string): string {
  return `${t('in')} ${name.split('-')[0]?.trim()}`;
}

/** In Arabic the verb agrees with the doctor. */
export function answeredText(doctor?: AnsweringDoctor | null): string {
  const isWoman = /female|نثى/.test(doctor?.gender ?? '');
  return `${t(isWoman ? 'female_answer' : 'male_answer')} ${t('on_answer').toLowerCase()}`;
}

export function tagName(tag: QuestionTag | string): string {
  return typeof tag === 'string' ? tag : (tag.tag_name ?? tag.name ?? '');
}
