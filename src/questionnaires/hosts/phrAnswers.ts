/*
 * Carries the questionnaire's answers into the health record. A patient is read or created first,
 * and later answers are saved against the person that comes back. Reading and creating end in the
 * same check, which shows the server's message and gives undefined on failure. Saving gives a code
 * instead, and an answer with nothing to write counts as 200.
 */
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { typedNumber } from '#/core/utils/numbers';
import { addPerson } from '#/phr/shared/addPerson';
import { changePerson, type PersonChange, readPerson } from '#/phr/shared/changePerson';
import { genderOfRelation } from '#/phr/shared/relations';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { PreQuestion } from '../shared/preQuestions';
import type { Answered, Answers } from '../shared/stepContract';
import { askedLists } from './phrQuestions';

const measures = ['height', 'weight'] as const;

function personOf(response?: ApiResponse<PhrPerson>): PhrPerson | undefined {
  // A response with code 200 still fails when its phr_id is missing or 0.
  if (response?.code === 200 && response.data?.phr_id) return response.data;
  showAllResponseMessage(response);
  return undefined;
}

export const readPatient = async (phrId?: number): Promise<PhrPerson | undefined> =>
  personOf(phrId ? await readPerson(phrId) : undefined);

/** Writes to the health record for one visit of the questionnaire. Nobody is added a second time. */
export function createRecorder() {
  const created = new Map<string, PhrPerson>();

  return {
    async addPerson(answer: Answers['definePatient']): Promise<PhrPerson | undefined> {
      const payload = {
        first_name: answer.patientName,
        last_name: '',
        date_of_birth: answer.date_of_birth ?? '',
        gender: answer.gender || (genderOfRelation(answer.predefined_answer_id) ?? ''),
        phr_relation_type_id: answer.predefined_answer_id,
        ...(answer.delivery_method && { delivery_method: answer.delivery_method }),
      };
      // The payload's keys stand in a fixed order, so equal answers give equal text. A failed
      // attempt isn't remembered and can be sent again.
      const mark = JSON.stringify(payload);
      if (created.has(mark)) return created.get(mark);
      const person = personOf(await addPerson(payload));
      if (!person) return undefined;
      created.set(mark, person);
      return person;
    },

    /** Saves the answer to a medical question. Answers with the server's code, and says why when that is no 200. */
    async save(
      { type, answer }: Answered,
      question: PreQuestion,
      person: PhrPerson,
    ): Promise<ApiResponse['code']> {
      const change = async (changes: PersonChange) => {
        const response = await changePerson(person.phr_id, changes);
        if (response.code !== 200) showAllResponseMessage(response);
        return response.code;
      };
      switch (type) {
        case 'numeric': {
          // A number for neither height nor weight passes as 200 without a request.
          const measure = measures.find((name) => name === question.predefined_question);
          return measure ? change({ [measure]: Number(typedNumber(answer)) }) : 200;
        }
        case 'radio':
          return answer === '' ? 200 : change({ blood_type: answer.answer });
        case 'allergies_autocomplete':
        case 'diseases_autocomplete':
        case 'drug_autocomplete': {
          // Object() lets a plain string or null be taken apart too. With neither key present, as
          // in {}, the list becomes 'none'; an empty array stays an empty list.
          const { records, autoCompleteSelected = records } = Object(answer);
          return change({ lists: { [askedLists[type]]: autoCompleteSelected ?? 'none' } });
        }
        default:
          return 200;
      }
    },
  };
}
