import { api } from './endpoint';

export const getDrugsReminder = api.get('drug-reminders');
export const getDrugReminderData = api.get('drug-reminders/{id}');
export const createDrugReminder = api.post('drug-reminders');
export const updateDrugReminder = api.put('drug-reminders/{id}');
export const deleteDrugReminder = api.delete('drug-reminders/{id}');
export const createTimeReminder = api.post('drug-reminders/create-time');
export const updateTimeReminder = api.put('drug-reminders/update-time/{id}');
export const deleteTimeReminder = api.delete('drug-reminders/delete-time/{id}');
export const getLactationReminder = api.get('lactation-reminders');
export const createLactationReminder = api.post('lactation-reminders');
export const updateLactationReminder = api.put('lactation-reminders/{id}');
export const deleteLactationReminder = api.delete('lactation-reminders/{id}');
export const getLactationQuestion = api.get('lactation-faqs');
