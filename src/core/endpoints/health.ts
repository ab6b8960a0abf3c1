import { api, type PathValue } from './endpoint';

export const getPhrList = api.list('phrs');
export const getPhrData = api.get('phrs/{id}');
export const createNewPhr = api.post('phrs');
export const setPhrData = api.put('phrs/{phrId}', { args: 'payload, id' });

const deletePhr = api.delete('phrs/{id}');

export function deletePhrProfile<Data = unknown>(id: PathValue) {
  return deletePhr<Data>({ id });
}

export const uploadPhrImage = api.post('phrs/upload-image', { args: 'payload, file', fileKey: 'imageFile' });
export const getPhrLabResults = api.get('phr-lab-results');
export const addPhrLabResults = api.post('phr-lab-results');
export const deletePhrLabResults = api.delete('phr-lab-results/{id}');
export const addPhrDrugs = api.post('phr-drugs');
export const deletePhrDrugs = api.delete('phr-drugs/{id}');
export const addPhrDisease = api.post('phr-diseases');
export const deletePhrDisease = api.delete('phr-diseases/{id}');
export const addPhrAllergies = api.post('phr-allergies');
export const deletePhrAllergies = api.delete('phr-allergies/{id}');
export const addPhrSurgery = api.post('phr-surgeries');
export const deletePhrSurgery = api.delete('phr-surgeries/{id}');
export const addPhrFamilyHistory = api.post('phr-family-histories');
export const deletePhrFamilyHistory = api.delete('phr-family-histories/{id}');
export const savePhrVitals = api.post('phr-vitals');
export const getVaccine = api.get('vaccine');
export const addPhrVaccine = api.post('phr-vaccinations');
export const updateVaccine = api.put('phr-vaccinations/{id}');
export const getDevelopmentStages = api.get('development-stages');
export const getPhrDevelopmentStages = api.get('development-stages/{id}');
export const addDevelopmentStages = api.post('phr-development-stages');
export const deleteDevelopmentStages = api.delete('phr-development-stages/{id}');
