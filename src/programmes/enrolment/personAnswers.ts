/*
 * Turns answers about the person into the next state of the questionnaire: each handler saves or
 * reads what the answer calls for, then adds the steps that follow from it. Changing to another
 * person first cuts the list back, then adds steps for what the record lacks, then those of the
 * programme. An undefined outcome means that a request failed and there is no next state, so
 * `keep` is called with what is already settled before a request that may fail.
 */
import { getPhrData } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { calculateAge } from '#/core/time/dates';
import { addPerson } from '#/phr/shared/addPerson';
import { changePerson, type PersonChange } from '#/phr/shared/changePerson';
import { genderOfRelation } from '#/phr/shared/relations';
import type { Answers } from '#/questionnaires/shared/stepContract';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { readPersons } from '../parts/membership';
import { unfinishedOf } from '../shared/enrolments';
import { withFullItem } from './programmeAnswers';
import { readQuestions } from './programmeQuestions';
import { cutBack, type Enrolment, INSURANCE, withSteps } from './progress';
import { generateNHWQuestions, newPersonStep, personInfoStep, withProgramme } from './steps';

// Each answer gives the questionnaire with which to go on, or nothing after it has told the member what failed.
type Outcome = Promise<Enrolment | undefined>;

/** Shows what holds already, even if the rest of the answer should fail. */
export type Keep = (enrolment: Enrolment) => void;

/** From this age on a record without a marital status is incomplete. */
const MARRIAGE_AGE = 17;

/**
 * Success needs both code 200 and data. Otherwise the message is shown here, so callers just stop
 * on undefined.
 */
function dataOf<Data>(response: ApiResponse<Data>): Data | undefined {
  if (response.code === 200 && response.data) return response.data;
  showAllResponseMessage(response);
  return undefined;
}

/** Begins anew at the current step. Showing the short list lets the later steps forget what was entered. */
function restart(enrolment: Enrolment, keep: Keep): Enrolment {
  const fresh = cutBack(enrolment);
  keep(fresh);
  return fresh;
}

async function generateHealthPlanQuestions(enrolment: Enrolment): Outcome {
  // The insurance step marks that the programme has been added already, so it is not read or
  // appended a second time.
  if (enrolment.questions.some(({ question_id }) => question_id === INSURANCE)) return enrolment;
  const category = dataOf(await readQuestions());
  return category && withProgramme(enrolment, category);
}

/** What the person's record lacks, then the programme. */
export function askAboutPerson(enrolment: Enrolment): Outcome {
  return generateHealthPlanQuestions(withSteps(enrolment, generateNHWQuestions(enrolment.phrInfo)));
}

export async function choosePerson(
  enrolment: Enrolment,
  choice: Answers['selectPatient'],
  keep: Keep,
): Outcome {
  const { phr_id, answer: name } = choice;
  if (!phr_id) return askForNewPerson(enrolment, keep);

  // Dropping createdId means that a person described later is added as new and does not overwrite
  // the one created before.
  const fresh = restart({ ...enrolment, createdId: undefined }, keep);
  const begun = unfinishedOf(phr_id);
  // The answer itself brings the next step.
  if (begun) return { ...fresh, ...begun, index: begun.index - 1, stack: begun.stack.slice(0, -1) };
  // Persons signed in with the member need no request; another one is read by id.
  const known = currentMember()?.phrs?.find((one) => one.phr_id === phr_id);
  const phrInfo = known ?? dataOf(await getPhrData({ id: phr_id }));
  if (!phrInfo) return undefined;
  return askAboutPerson(withFullItem({ ...fresh, phrId: phr_id, phrInfo, name }, 'selectPatient', choice));
}

async function askForNewPerson(enrolment: Enrolment, keep: Keep): Outcome {
  // The step still shows the person whom it has added.
  if (enrolment.createdId) return enrolment;
  const fresh = restart(enrolment, keep);
  const member = dataOf(await readMember());
  return member && withSteps(fresh, [newPersonStep(member.phrRelationTypes ?? [])]);
}

/** Somebody whom the health record has already is not added again. */
export async function definePerson(
  enrolment: Enrolment,
  given: Answers['definePatient'],
  keep: Keep,
): Outcome {
  const persons = enrolment.persons ?? dataOf(await readPersons());
  if (!persons) return undefined;
  const fields = fieldsOf(given);
  // The created person is left out, or describing them again could find their own entry and save
  // no change. A missing gender counts as an empty string, and the relation is compared as a
  // number, so '3' equals 3.
  const found = persons.findLast(
    (one) =>
      one.phr_id !== enrolment.createdId &&
      one.name === fields.first_name &&
      (one.gender ?? '') === fields.gender &&
      Number(one.phr_relation_type_id) === Number(fields.phr_relation_type_id),
  );

  const phrId = found?.phr_id ?? (await savePerson(fields, enrolment.createdId));
  if (!phrId) return undefined;
  const named = {
    ...enrolment,
    phrId,
    name: given.patientName,
    createdId: found ? enrolment.createdId : phrId,
    persons: found ? persons : [...persons, { ...fields, phr_id: phrId, name: fields.first_name }],
  };
  // Describing the same created person again keeps the steps; a different id starts anew.
  const begun = phrId === enrolment.phrId ? named : restart(named, keep);
  // Keeps createdId before the record is read. If that reading fails, the next press changes this
  // person and adds no second one.
  keep(begun);

  const phrInfo = dataOf(await getPhrData({ id: phrId }));
  if (!phrInfo) return undefined;
  // A person just created is asked for the basic facts in any case, one found in the record only
  // if these are incomplete. With a complete record the programme's steps follow directly.
  const next = withSteps({ ...begun, phrInfo }, found && isComplete(phrInfo) ? [] : [personInfoStep()]);
  return found ? generateHealthPlanQuestions(next) : next;
}

function fieldsOf(given: Answers['definePatient']) {
  const { patientName, predefined_answer_id, date_of_birth, delivery_method } = given;
  return {
    first_name: patientName,
    last_name: '',
    date_of_birth,
    delivery_method,
    gender: given.gender || (genderOfRelation(predefined_answer_id) ?? ''),
    phr_relation_type_id: predefined_answer_id,
  };
}

async function savePerson(
  fields: ReturnType<typeof fieldsOf>,
  createdId?: number,
): Promise<number | undefined> {
  // Where the relation tells no gender, the one that was saved since stays.
  const changes = { ...fields, name: fields.first_name, gender: fields.gender || undefined };
  const response = await (createdId ? changePerson(createdId, changes) : addPerson(fields));
  // A change already knows its id; an addition must bring one, or it counts as failed even with
  // code 200.
  const phrId = response.code === 200 ? (createdId ?? response.data?.phr_id) : undefined;
  if (!phrId) showAllResponseMessage(response);
  return phrId;
}

function isComplete({ date_of_birth, gender, marital_status }: PhrPerson): boolean {
  if (!date_of_birth || !gender) return false;
  // At 16 a missing marital status is accepted; at 17 it makes the record incomplete.
  return Boolean(marital_status) || calculateAge(date_of_birth) < MARRIAGE_AGE;
}

/**
 * The record that the server returns replaces phrInfo in the same new state that takes in the
 * answer, so a refused change alters neither.
 */
export async function saveMeasure(
  enrolment: Enrolment,
  field: 'name' | 'height' | 'weight',
  text: string,
): Outcome {
  const change: PersonChange = { [field]: text };
  const phrInfo = dataOf(await changePerson(enrolment.phrId, change));
  if (!phrInfo) return undefined;
  return withFullItem({ ...enrolment, phrInfo }, field, text);
}
