import type { PhrPerson } from '#/core/records/health';
import type { TextKey } from '#/core/text/translate';
import { isAdult } from '#/phr/shared/age';
import { isOwnPerson } from '#/phr/shared/relations';
import type { PhrRecordKind } from '#/phr/types';
import type { IconName } from '#/ui/icons/registry';
import { phrRecordKinds } from './phrRecordKinds';

/** `view` is the route that it opens. */
type PhrSection = { key: string; icon: IconName; title: TextKey; isMe?: boolean } & (
  | { view: 'QVPersonalInformation' | 'QVPhrPregnancy' | 'QVPhrPregnancyHistory' }
  | ({ view: 'QVPHRList' } & PhrRecordKind)
);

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
    ...phrRecordKinds.map(
      (kind): PhrSection => ({ ...kind, view: 'QVPHRList', title: `phr_${kind.key}`, isMe }),
    ),
    // That screen knows only the member's own pregnancy.
    isMe &&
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
