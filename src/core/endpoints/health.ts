import type { DevelopmentStage, Vaccine } from '#/core/records/children';
import type { PhrPerson } from '#/core/records/health';
import type { TrackerReading } from '#/core/records/trackers';
import type { Unread } from '#/core/records/values';
import { api, type PathValue } from './endpoint';

export const getPhrList = api.list('phrs')<PhrPerson>;
export const getPhrData = api.get('phrs/{id}')<PhrPerson>;
export const createNewPhr = api.post('phrs')<PhrPerson>;
export const setPhrData = api.put('phrs/{phrId}', { args: 'payload, id' })<PhrPerson>;

const deletePhr = api.delete('phrs/{id}')<Unread>;

export function deletePhrProfile(id: PathValue) {
  return deletePhr({ id });
}

export const uploadPhrImage = api.post('phrs/upload-image', { args: 'payload, file', fileKey: 'imageFile' })<
  Pick<PhrPerson, 'imageLink'>
>;
export const getPhrLabResults = api.list('phr-lab-results')<TrackerReading>;
export const addPhrLabResults = api.post('phr-lab-results')<Unread>;
export const deletePhrLabResults = api.delete('phr-lab-results/{id}')<Unread>;
export const addPhrDrugs = api.post('phr-drugs')<Unread>;
export const deletePhrDrugs = api.delete('phr-drugs/{id}')<Unread>;
export const addPhrDisease = api.post('phr-diseases')<Unread>;
export const deletePhrDisease = api.delete('phr-diseases/{id}')<Unread>;
export const addPhrAllergies = api.post('phr-allergies')<Unread>;
export const deletePhrAllergies = api.delete('phr-allergies/{id}')<Unread>;
export const addPhrSurgery = api.post('phr-surgeries')<Unread>;
export const deletePhrSurgery = api.delete('phr-surgeries/{id}')<Unread>;
export const addPhrFamilyHistory = api.post('phr-family-histories')<Unread>;
export const deletePhrFamilyHistory = api.delete('phr-family-histories/{id}')<Unread>;
export const savePhrVitals = api.post('phr-vitals');
export const getVaccine = api.list('vaccine')<Vaccine>;
export const addPhrVaccine = api.post('phr-vaccinations')<Unread>;
export const updateVaccine = api.put('phr-vaccinations/{id}')<Unread>;
export const getDevelopmentStages = api.list('development-stages')<DevelopmentStage>;
export const getPhrDevelopmentStages = api.get('development-stages/{id}');
export const addDevelopmentStages = api.post('phr-development-stages')<Unread>;
export const deleteDevelopmentStages = api.delete('phr-development-stages/{id}')<Unread>;
