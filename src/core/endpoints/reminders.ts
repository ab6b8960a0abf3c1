import type { LactationFaq } from '#/core/records/children';
import type { DrugReminder, LactationAlarm } from '#/core/records/reminders';
import { api } from './endpoint';

export const getDrugsReminder = api.list('drug-reminders')<DrugReminder>;
export const getDrugReminderData = api.get('drug-reminders/{id}')<DrugReminder>;
export const createDrugReminder = api.post('drug-reminders')<DrugReminder>;
export const updateDrugReminder = api.put('drug-reminders/{id}');
export const deleteDrugReminder = api.delete('drug-reminders/{id}');
export const createTimeReminder = api.post('drug-reminders/create-time');
export const updateTimeReminder = api.put('drug-reminders/update-time/{id}');
export const deleteTimeReminder = api.delete('drug-reminders/delete-time/{id}');
export const getLactationReminder = api.list('lactation-reminders')<LactationAlarm>;
export const createLactationReminder = api.post('lactation-reminders');
export const updateLactationReminder = api.put('lactation-reminders/{id}');
export const deleteLactationReminder = api.delete('lactation-reminders/{id}');
export const getLactationQuestion = api.list('lactation-faqs')<LactationFaq>;
