import dayjs from 'dayjs';
import { type Errand, enter, FATHER, MINUTE, pick, press, START, type } from './errand';

const SARA = 1010;
/** When she was called to a dose. */
const RANG = START - 30 * MINUTE;

/** A doctor has found the one that is taken off, so it is offered when the list is opened again. */
const NO_ALLERGIES = /^(Add allergies to help the doctor|Not in the medical record yet)/;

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
      press('0.5 tablets'),
      pick('time_1', '20:00'),
      press('quantity_1'),
      press('1.5 tablets'),
      press('Add alarm'),
      // It is for him, whose page it is.
      press('alert_action_0'),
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
      press('Add a reading'),
      type('reading_value', '98.5'),
      press('Fasting'),
      press('Continue'),
    ],
    end: /98\.5/,
    result: /98\.5/,
  },
  'change a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [
      press('Modify', 'Done'),
      press(/^Modify غلوكوريد/),
      press('quantity_1'),
      press('2 tablets'),
      press('Save'),
    ],
    end: /^2 tablets each time/,
    result: /^2 tablets each time/,
  },
  'delete a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [press('Modify', 'Done'), press(/^Delete غلوكوريد/), press('Delete the alarm')],
    end: 'Add medicines for reminders',
    result: 'Add medicines for reminders',
  },
  'take a dose': {
    as: 'sara',
    setUp({ drugReminders }) {
      const time = dayjs(RANG).format('HH:mm:00');
      const own = drugReminders.filter(({ phr_id }) => phr_id === SARA);
      for (const dose of own.flatMap((one) => one.drugReminderTimes)) dose.time = time;
    },
    // A phone that has just read of an alarm asks about its last dose only from its notice.
    opens: ['QVPhrDrugs', { reminderId: '4501', sentAt: RANG }],
    steps: [press(/^Record as taken/)],
    end: /^Next dose/,
    result: /^Next dose/,
  },
  'correct a person': {
    as: 'sara',
    opens: ['QVPhrProfile', { phrId: FATHER }],
    steps: [
      press('Edit information', 'Full name'),
      type('Full name', 'Mahmoud Haddad'),
      press('btn_profile_save_btn'),
      press('No, the same person'),
    ],
    end: 'Submitted Successfully',
    result: 'Mahmoud Haddad',
  },
  'add a photo of a person': {
    as: 'sara',
    opens: ['QVAddEditPHRPerson', { phr: { phr_id: FATHER } }],
    steps: [press('person_photo'), press('Upload image'), press('btn_profile_save_btn')],
    end: 'Submitted Successfully',
  },
  'delete a person': {
    as: 'sara',
    opens: ['QVPHRFamilyList'],
    steps: [press('فاطمة سالم'), press('Delete فاطمة سالم'), press('Delete')],
    end: 'Family members',
    unless: 'فاطمة سالم',
  },
  'take an allergy off the record': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [press('More'), press('Medical Record'), press('Allergies'), press(/^Delete, /), press('Delete')],
    end: NO_ALLERGIES,
  },
  'add a dangerous blood pressure': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: FATHER }],
    steps: [
      press('allReadingTitle'),
      press('Blood pressure'),
      press('Add a reading'),
      enter('reading_systolic', '195'),
      enter('reading_diastolic', '125'),
      // Of yesterday's, the next morning, another measurement is asked for.
      press('Continue', /Dangerous reading|measure again now/),
      press('OK'),
    ],
    end: /195 \/ 125/,
    unless: 'reading_systolic',
    result: /195/,
  },
  'book with the programme': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: SARA }],
    steps: [
      press('Book your appointment'),
      press('Endocrinology'),
      press('Next week'),
      press('slot_09:00'),
      press('Book the appointment now'),
      press('confirm'),
    ],
    end: 'Cancel the appointment',
    result: 'Cancel the appointment',
  },
  'cancel with the programme': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: FATHER }],
    steps: [press('Cancel the appointment'), press('btn_confirm_cancel')],
    end: 'Book your appointment',
    result: 'Book your appointment',
  },
  "change a programme's answers": {
    as: 'sara',
    opens: ['QVQuestionsAndAnswered', { phr_id: FATHER }],
    steps: [
      press('Edit information', 'Save updates'),
      press(/^Is there a glucose meter/),
      press('No'),
      press('Continue'),
      press('Save updates'),
    ],
    end: 'appointment_box',
  },
  'join the programme': {
    as: 'mona',
    opens: ['QVHealthPlanProgramQuestions', { isDiabetes: 1 }],
    steps: [
      press(/Account owner/),
      press('Continue'),
      press('Yes'),
      press('Continue'),
      press('Aman Insurance'),
      press('Type 2'),
      press('Continue'),
      press('Insulin'),
      press('Continue'),
      press('Two'),
      press('Continue'),
      // As for the insurance. After a restart the errand can't tell the two questions apart.
      press('Yes'),
      press('Continue'),
      press('Continue'),
      press('alert_action_0'),
    ],
    end: /^(Hello, I am Diabetes educator|Leave the programme$)/,
  },
  'leave the programme': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: SARA }],
    steps: [
      press('leave_programme'),
      press('Leave the programme'),
      press('I have no time for it'),
      press('btn_submit'),
    ],
    end: 'Submitted Successfully',
  },
};
