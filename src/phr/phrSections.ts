import type { PhrPerson } from '#/core/store/types';
import { phrRecordKinds } from './phrRecordKinds';
import type { PhrRecordKind } from './types';

export type PhrSection = Partial<PhrRecordKind> & {
  key: string;
  icon: string;
  /** The route that it opens. */
  view: string;
  /** The key of its text. */
  title: string;
  isMe?: boolean;
};

const OWN = 5;
const ADULT_AGE = 16;

/** Whether a person is the member. */
export function isOwnPerson({ phr_relation_type_id }: PhrPerson): boolean {
  return wholeNumber(phr_relation_type_id) === OWN;
}

/** Smoking, alcohol, marriage and pregnancy are asked from this age on. */
export function isAdult({ age }: PhrPerson): boolean {
  return wholeNumber(age) >= ADULT_AGE;
}

/** The parts of a person's health record, in the order in which its home lists them. */
export function phrSections(person: PhrPerson): PhrSection[] {
  const isMe = isOwnPerson(person);
  const canBePregnant = person.gender === 'female' && person.marital_status === 'married' && isAdult(person);
  const sections: (PhrSection | false)[] = [
    {
      key: 'personalInfo',
      icon: 'ic_medical_card',
      view: 'QVPersonalInformation',
      title: isMe ? 'phr_personalInfo' : 'personaliformationNEW',
    },
    ...phrRecordKinds.map((kind) => ({ ...kind, view: 'QVPHRList', title: `phr_${kind.key}`, isMe })),
    canBePregnant &&
      Boolean(person.enable_pregnancy) && {
        key: 'pregnancy',
        icon: 'ic_pregnant',
        view: 'QVPhrPregnancy',
        title: 'phr_pregnancy',
      },
    canBePregnant && {
      key: 'pregnancy_history',
      icon: 'ic_new_pregnant',
      view: 'QVPhrPregnancyHistory',
      title: 'phr_pregnancy_history',
    },
  ];
  return sections.filter((section) => section !== false);
}

function wholeNumber(value: unknown): number {
  return Number.parseInt(String(value), 10);
}
