import { getPhrData, setPhrData } from '#/core/endpoints';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { incompleteAnswer } from '#/core/service/incompleteAnswer';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { keepPerson } from './keepPerson';
import { leavePerson } from './leavePerson';
import { recordExpansions } from './recordExpansions';
import {
  answerFields,
  isListed,
  type ListAnswers,
  type NewRecord,
  type RecordList,
  recordBody,
  recordLists,
  rowsOf,
} from './recordLists';

type Changeable = Pick<
  PhrPerson,
  | 'name'
  | 'first_name'
  | 'last_name'
  | 'gender'
  | 'date_of_birth'
  | 'phr_relation_type_id'
  | 'nationality_id'
  | 'national_no'
  | 'address'
  | 'latitude'
  | 'longitude'
  | 'delivery_method'
  | 'height'
  | 'weight'
  | 'blood_type'
  | 'smoker'
  | 'alchoholic'
  | 'marital_status'
>;

export type PersonChange = Changeable & {
  phr_id?: never;
  having_pregnancy?: string | null;
  pregnant?: 0;
  insurance_location_id?: number;
  imageURL?: string;
  city?: number;
  area?: number;
  lists?: ListAnswers;
};

/** Refuses every other field, and fields without a name of their own: a whole record, a "no" beside `lists`. */
type Only<Change> = Change & { [Field in Exclude<keyof Change, keyof PersonChange>]: never };

const [drugs, ...others] = recordExpansions;
const expand = [drugs, 'phrDrugs.drugName', ...others].join();

/** Reads a person with all their records, and shows them wherever that person is shown. */
export async function readPerson(phrId: PhrId | undefined): Promise<ApiResponse<PhrPerson>> {
  const response = await getPhrData({ id: phrId, expand });
  const { code, data } = response;
  if (code === 200 && !isSameId(data?.phr_id, phrId)) return incompleteAnswer(response);
  if (code === 200 && data) keepPerson(data);
  if (code === 404) {
    leavePerson(phrId);
    showAllResponseMessage(response);
  }
  return response;
}

/**
 * The one way to write into a person's record. What is saved shows on every screen at once. Answers about lists are
 * held against the lists as the server has them, and what is new is added to them row by row: nothing that stands there
 * is ever sent again, so that nothing gets lost on the way.
 */
export async function changePerson<Change extends PersonChange>(
  phrId: PhrId | undefined,
  changed: Only<Change>,
): Promise<ApiResponse<PhrPerson>> {
  const { lists = {}, ...change }: PersonChange = changed;
  const fields = Object.fromEntries(Object.entries(change).filter(([, value]) => value !== undefined));
  const hasAnswers = Object.keys(lists).length > 0;
  let before: PhrPerson = {};
  if (hasAnswers || Object.keys(fields).length === 0) {
    const read = await readPerson(phrId);
    // Without a change the person is all that is wanted.
    if (!hasAnswers || read.code !== 200) return read;
    before = read.data ?? {};
    const answered = answerFields(before, lists);
    if ('refusal' in answered) return answered.refusal;
    Object.assign(fields, answered.fields);
  }

  // A "no" is taken back before a row is added, so that it never stands over one.
  const response = await setPhrData(fields, phrId);
  if (response.code === 404) leavePerson(phrId);
  if (response.code !== 200) return response;
  keepPerson({ ...fields, ...response.data, phr_id: Number(phrId) });
  if (!hasAnswers) return response;
  return (await addNew(phrId, before, lists)) ?? response;
}

/** What a try before this one has added is there already. */
async function addNew(phrId: PhrId | undefined, before: PhrPerson, lists: ListAnswers) {
  for (const [list, answer] of Object.entries(lists) as [RecordList, ListAnswers[RecordList]][]) {
    for (const record of Array.isArray(answer) ? answer : []) {
      if (isListed(rowsOf(before, list), list, record)) continue;
      const response = await addRow(phrId, list, record);
      if (response.code !== 200) return asFailure(response);
    }
  }
  return undefined;
}

async function addRow(phrId: PhrId | undefined, list: RecordList, record: NewRecord, entered = {}) {
  const send: (body: object) => Promise<ApiResponse> = recordLists[list].add;
  return send(recordBody(list, phrId, record, entered));
}

/** Adds a row with all that the record's own form asks for. It may stand there twice. */
export async function addRecord(
  phrId: PhrId | undefined,
  list: RecordList,
  record: NewRecord,
  entered: object,
): Promise<ApiResponse> {
  const answer = await changePerson(phrId, { lists: { [list]: 'some' } });
  if (answer.code !== 200) return answer;
  return addRow(phrId, list, record, entered);
}
