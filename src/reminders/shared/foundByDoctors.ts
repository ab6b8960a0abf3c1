import type { Consultation } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { LASTING_DISEASES } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { type NewRecord, rowsOf, titleOf } from '#/phr/shared/recordLists';

/** What doctors here have found of a person, each once, though several have noted it. */
export function foundByDoctors(consultations: Consultation[], person: PhrPerson): PhrPerson['found'] {
  const advised = consultations.flatMap(({ recommendationInfo }) => recommendationInfo ?? []);
  const once = (all: NewRecord[]) =>
    all.filter(({ title }, place) => all.findIndex((one) => one.title === title) === place);
  const allergy = advised
    .flatMap(({ allergies }) => allergies?.tags ?? [])
    .map((one) => ({ id: one.id, title: localName(one) }));
  const recorded = (rowsOf(person, 'disease') ?? []).map((row) => titleOf(row, 'disease'));
  const disease = advised
    .flatMap(({ diagnosis }) => diagnosis?.tags ?? [])
    .flatMap(({ icd_10_code = '', name_en }) => {
      const kind = LASTING_DISEASES.find(({ codes }) => codes.test(icd_10_code));
      // A record has names of its own, and would hold it twice.
      const isNew = kind && name_en && !recorded.some((title) => kind.words.test(title));
      return isNew ? { title: doseText(kind.name && t(kind.name), name_en) } : [];
    });
  return { allergy: once(allergy), disease: once(disease) };
}
