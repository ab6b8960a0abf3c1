import { type Errand, enter, FATHER, pick, press, type } from './errand';

export const recordErrands: Record<string, Errand> = {
  'add a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [
      press('Add new reminder'),
      type('drugName', 'Fol'),
      press('Folina'),
      press('frequency'),
      press('Weekly'),
      press('Add another dose', 'time_1'),
      pick('time_0', '08:00'),
      press('quantity_0'),
      press('0.5'),
      pick('time_1', '20:00'),
      press('quantity_1'),
      press('1.5'),
      press('Add alarm'),
    ],
    end: 'Added',
    result: 'Folina',
  },
  'add a child': {
    as: 'sara',
    opens: ['QVPHRFamilyList'],
    steps: [
      press('add_person'),
      type('Full name', 'Nour Haddad'),
      pick('birthdayPlaceholder', '2024-05-17'),
      press('phr_relationType'),
      press('Child'),
      press('gender_female'),
      press('btn_profile_save_btn'),
    ],
    end: 'Submitted Successfully',
    result: 'Nour Haddad',
  },
  'add an allergy': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Medical Record'),
      press('Allergies'),
      press('Add'),
      press('Allergy name'),
      // It only searches. What was picked stays.
      enter('pre_question_allergy_placeholder_male', 'Peanut allergy'),
      press('item_0'),
      press('Save'),
    ],
    end: /^(Added|This is on the list already.)$/,
  },
  'save a weight': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Medical Record'),
      press('Personal Information'),
      type('weight', '64'),
      press('btn_profile_save_btn'),
    ],
    end: 'Submitted Successfully',
  },
  'add a reading': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: FATHER }],
    steps: [
      press('allReadingTitle'),
      press('Blood sugar'),
      press('Add a reading'),
      // Tomorrow it would pass for a reading of that day.
      enter('reading_value', '98.5'),
      press('Fasting'),
      press('Continue'),
    ],
    end: /98\.5/,
    result: /98\.5/,
  },
};
