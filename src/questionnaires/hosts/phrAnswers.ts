import { addPhrAllergies, addPhrDisease, addPhrDrugs, createNewPhr, setPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { getUpdateThePhrList } from '#/phr/shared/getUpdateThePhrList';
import { genderOfRelation } from '#/phr/shared/relations';
import { updateTheCurrentPhr } from '#/phr/shared/updateTheCurrentPhr';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { PreQuestion } from '../shared/preQuestions';
import type { Answered, Answers, TermId } from '../shared/stepContract';

const lists = {
  allergies_autocomplete: { add: addPhrAllergies, idField: 'term_id', recorded: 'phrAllergies' },
  diseases_autocomplete: { add: addPhrDisease, idField: 'term_id', recorded: 'phrDiseases' },
  drug_autocomplete: { add: addPhrDrugs, idField: 'drug_id', recorded: 'phrDrugs' },
} as const;

/** Says why, when the server did not take something. */
function isAccepted(response?: ApiResponse): boolean {
  if (response?.code !== 200) showAllResponseMessage(response);
  return response?.code === 200;
}

function personOf(response?: ApiResponse<PhrPerson>): PhrPerson | undefined {
  if (response?.code === 200 && response.data?.phr_id) return response.data;
  showAllResponseMessage(response);
  return undefined;
}

export function readPatient(phrId?: number): Promise<PhrPerson | undefined> {
  return new Promise((resolve) =>
    updateTheCurrentPhr({ phrId, isMe: true, callback: (response) => resolve(personOf(response)) }),
  );
}

/** Writes to the health record for one visit of the questionnaire. What has arrived is never sent a second time. */
export function createRecorder() {
  const created = new Map<string, PhrPerson>();
  const posted = new Set<string>();

  async function addTerms(kind: keyof typeof lists, ids: TermId[], person: PhrPerson): Promise<boolean> {
    const { add, idField, recorded } = lists[kind];
    const mark = (id: unknown) => `${person.phr_id} ${kind} ${id}`;
    for (const record of person[recorded] ?? []) posted.add(mark(record[idField]));

    const open = new Map(ids.filter((id) => !posted.has(mark(id))).map((id) => [mark(id), id]));
    const responses = await Promise.all(
      [...open.values()].map(async (id) => {
        const response = await add({ [idField]: id, phr_id: person.phr_id });
        if (response.code === 200) posted.add(mark(id));
        return response;
      }),
    );
    return responses.every(isAccepted);
  }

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
      const mark = JSON.stringify(payload);
      if (created.has(mark)) return created.get(mark);
      const person = personOf(await createNewPhr(payload));
      if (!person) return undefined;
      created.set(mark, person);
      getUpdateThePhrList();
      return person;
    },

    /** Saves the answer to a medical question, and tells whether all of it has arrived. */
    async save({ type, answer }: Answered, question: PreQuestion, person: PhrPerson): Promise<boolean> {
      const change = async (fields: object) => isAccepted(await setPhrData(fields, person.phr_id));
      switch (type) {
        case 'numeric':
          return change({ [String(question.predefined_question)]: Number.parseInt(answer, 10) });
        case 'radio':
          return answer === '' || change({ blood_type: answer.answer });
        case 'allergies_autocomplete':
        case 'diseases_autocomplete':
        case 'drug_autocomplete':
          return addTerms(
            type,
            (typeof answer === 'object' && 'items' in answer && answer.items) || [],
            person,
          );
        default:
          return true;
      }
    },
  };
}
