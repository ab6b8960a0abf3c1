/*
 * Declares the calls that read and change people's health records, each bound to a path, a method
 * and the type of its answer. Most additions go through once, which is given the POST, a call that
 * reads the current records and a matcher that finds the sent one among them. That is how an
 * addition whose answer was lost can be recognised instead of being made twice. The matchers
 * depend on the reading calls, so a filter, an expand or a page size there decides what can be
 * found.
 */
import type { DevelopmentStage, Vaccine } from '#/core/records/children';
import type { PhrPerson } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import type { Unread } from '#/core/records/values';
import { isSameId } from '#/core/utils/ids';
import { about, api, type PathValue } from './endpoint';
import { listIn, once } from './once';

/**
 * The names given to about differ by what a change touches: readings and milestones have their own
 * and stay apart from the member's.
 */
const ofMember = about('member');
/** A person's record also names their programme and their questions. */
const ofPerson = about('member', 'programmes', 'questions');
const ofReadings = about('readings');
const ofMilestones = about('milestones');

export const getPhrList = ofPerson.list('phrs')<PhrPerson>;
export const getPhrData = ofPerson.get('phrs/{id}')<PhrPerson>;
/**
 * Name and date of birth together identify the person. A payload without name is compared by its
 * two parts, so 'Sara' and 'Haddad' look for 'Sara Haddad'. A date missing on both sides counts as
 * equal.
 */
export const createNewPhr = once(
  ofMember.post('phrs')<PhrPerson>,
  () => getPhrList({ 'per-page': 50 }),
  (
    persons,
    { first_name, last_name, name = `${first_name} ${last_name}`.trim(), date_of_birth }: PhrPerson,
  ) => persons.find((one) => one.name === name && (one.date_of_birth ?? '') === (date_of_birth ?? '')),
  { name: 'createNewPhr' },
);
/**
 * The second argument fills {phrId} and stays out of the body: setPhrData({ height: 170 }, 4) puts
 * just the height to phrs/4.
 */
export const setPhrData = ofMember.put('phrs/{phrId}', { args: 'payload, id' })<PhrPerson>;

const deletePhr = ofMember.delete('phrs/{id}')<Unread>;

/**
 * Callers hand over the bare id, and it is wrapped here because the path takes its value from a
 * payload: 7 becomes { id: 7 } and phrs/7.
 */
export function deletePhrProfile(id: PathValue) {
  return deletePhr({ id });
}

export const uploadPhrImage = ofMember.post('phrs/upload-image', {
  args: 'payload, file',
  fileKey: 'imageFile',
})<Pick<PhrPerson, 'imageLink'>>;
export const getPhrLabResults = ofReadings.list('phr-lab-results')<TrackerReading>;
type SentReading = { phr_id?: PathValue; qvo_lab_id?: number; result?: string };
/**
 * Looks among the 20 latest readings of the same person and lab. The result is compared as text,
 * so a listed 84 matches a sent '84'.
 */
export const addPhrLabResults = once(
  ofReadings.post('phr-lab-results')<Unread>,
  ({ phr_id, qvo_lab_id }: SentReading) =>
    getPhrLabResults({
      filter: { 'phr.phr_id': phr_id, 'qvo_lab.qvo_lab_id': qvo_lab_id },
      sort: '-qvo_phr_lab_result_id',
      'per-page': 20,
    }),
  (readings, { result }) => readings.find((one) => String(one.result) === result),
  {
    name: 'addPhrLabResults',
    // The same value can rightly be measured twice, so the record's id has to tell a new reading
    // from an equal older one.
    idOf: (reading) => reading.qvo_phr_lab_result_id,
    apartBy: ['phr_id', 'qvo_lab_id'],
  },
);

type RecordName = `${'drug' | 'disease' | 'allergy' | 'surgery' | 'family_history_disease'}_name`;
type SentRecord = { phr_id?: PathValue; term_id?: unknown; drug_id?: unknown } & {
  [Name in RecordName]?: unknown;
};

/**
 * These names serve twice in addRecord: as the expand that asks for the list and as the property
 * it is then read from.
 */
type RecordList = 'phrDrugs' | 'phrDiseases' | 'phrAllergies' | 'phrSurgeries' | 'phrFamilyHistories';

/**
 * What no list knows is sent by its name alone. `id` is for what can rightly be there twice: one surgery, or a disease on
 * both sides of the family.
 */
const addRecord = (
  path: string,
  list: RecordList,
  name: RecordName,
  id?: 'phr_surgery_id' | 'qvo_phr_family_history_id',
) =>
  once(
    ofMember.post(path)<Unread>,
    ({ phr_id }: SentRecord) => listIn(getPhrData({ id: phr_id, expand: list }), (person) => person[list]),
    (records, sent) => {
      // The drug's id goes before the term's, and both sides are compared as text, so a listed
      // 1005 matches '1005'. Without an id the name has to be equal. This id is what was sent, not
      // the key of the same name that addRecord receives.
      const id = sent.drug_id ?? sent.term_id;
      return records.find((one) =>
        id ? String(one.drug_id ?? one.term_id) === String(id) : one[name] === sent[name],
      );
    },
    {
      name: path,
      idOf: id && ((record) => record[id]),
      apartBy: ['phr_id', 'term_id', 'drug_id', name],
    },
  );

export const deletePhrLabResults = ofReadings.delete('phr-lab-results/{id}')<Unread>;
/**
 * Without a key for the record's id, an entry is recognised by its code or name alone.
 */
export const addPhrDrugs = addRecord('phr-drugs', 'phrDrugs', 'drug_name');
export const deletePhrDrugs = ofMember.delete('phr-drugs/{id}')<Unread>;
export const addPhrDisease = addRecord('phr-diseases', 'phrDiseases', 'disease_name');
export const deletePhrDisease = ofMember.delete('phr-diseases/{id}')<Unread>;
export const addPhrAllergies = addRecord('phr-allergies', 'phrAllergies', 'allergy_name');
export const deletePhrAllergies = ofMember.delete('phr-allergies/{id}')<Unread>;
export const addPhrSurgery = addRecord('phr-surgeries', 'phrSurgeries', 'surgery_name', 'phr_surgery_id');
export const deletePhrSurgery = ofMember.delete('phr-surgeries/{id}')<Unread>;
/**
 * Two relatives can have the same disease, which gives two entries with one term_id, hence the key
 * of the record's own id.
 */
export const addPhrFamilyHistory = addRecord(
  'phr-family-histories',
  'phrFamilyHistories',
  'family_history_disease_name',
  'qvo_phr_family_history_id',
);
export const deletePhrFamilyHistory = ofMember.delete('phr-family-histories/{id}')<Unread>;
export const savePhrVitals = ofMember.post('phr-vitals');
export const getVaccine = api.list('vaccine')<Vaccine>;
type SentDose = { phr_id?: PathValue; qvo_vaccine_calculator_configuration_id: number };
/**
 * A person's dose is identified by its place in the vaccine calendar, not by the day it was taken.
 * A record that comes without the list counts as having no such dose.
 */
export const addPhrVaccine = once(
  ofMember.post('phr-vaccinations')<Unread>,
  ({ phr_id }: SentDose) => getPhrData({ id: phr_id, expand: 'phrVaccinations' }),
  ({ phrVaccinations }, { qvo_vaccine_calculator_configuration_id: id }) =>
    phrVaccinations?.find((dose) => dose.qvo_vaccine_calculator_configuration_id === id),
  { name: 'addPhrVaccine', apartBy: ['phr_id', 'qvo_vaccine_calculator_configuration_id'] },
);
export const updateVaccine = ofMember.put('phr-vaccinations/{id}')<Unread>;
export const getDevelopmentStages = ofMilestones.list('development-stages')<DevelopmentStage>;
export const getPhrDevelopmentStages = ofMilestones.get('development-stages/{id}');
/**
 * The lookup reads the stages with the people who have reached them and ignores what was sent. The
 * matcher then goes down two levels: for person 1053 and stage 140 it finds stage 140 first and
 * that person's entry within it second.
 */
export const addDevelopmentStages = once(
  ofMilestones.post('phr-development-stages')<Unread>,
  (_: { phr_id?: PathValue; development_stage_id: number }) =>
    getDevelopmentStages({ expand: 'phrDevelopmentStages.developmentStage' }),
  (stages, { phr_id, development_stage_id }) =>
    stages
      .find(({ id }) => id === development_stage_id)
      ?.phrDevelopmentStages?.find((one) => isSameId(one.phr_id, phr_id)),
  { name: 'addDevelopmentStages', apartBy: ['phr_id', 'development_stage_id'] },
);
export const deleteDevelopmentStages = ofMilestones.delete('phr-development-stages/{id}')<Unread>;
