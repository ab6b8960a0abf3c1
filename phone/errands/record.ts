/*
 * Lists scripted errands around the medical record: reminders, readings, allergies, family members
 * and the programme. They are done as Sara, but for joining the programme, which Mona does, and
 * many open the record of `FATHER`. The steps of an entry lean on each other, since a press often
 * brings up the choice that the next one takes. `end` and `result` name what to look for
 * afterwards, and `unless` what should be gone by then. Only the errand of taking a dose changes
 * the world beforehand, because it depends on the time of day.
 */
import dayjs from 'dayjs';
import { type Errand, enter, FATHER, pick, press } from './errand';

/**
 * Her own record, as `phr_id` in the world. It opens her dashboard, and it picks out her reminders
 * when their times are moved.
 */
const SARA = 1010;
/** One for all runs, which are compared. */
const START = dayjs();

/**
 * The last press of the allergy errand waits on this text and its end looks for it, so both have
 * to use the same words.
 */
const NO_ALLERGIES = 'Add allergies to help the doctor choose safe medicines';

/**
 * Numbers at the end of a name count from zero: `time_1` and `quantity_1` belong to the second
 * dose, which is there once "Add another dose" is pressed. A typed value can look like a saved
 * one: 195 stands in the form for blood pressure before it is sent, so that errand also has
 * `unless` with the name of the field, which goes away with the form.
 */
export const recordErrands: Record<string, Errand> = {
  'add a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [
      press('Add new reminder'),
      enter('drugName', 'Fol'),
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
      enter('Full name', 'Nour Haddad'),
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
      press('btn_rightButton'),
      press('Save'),
    ],
    end: 'Added',
  },
  'save a weight': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Medical Record'),
      press('Personal Information'),
      enter('weight', '64'),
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
  'change a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [
      press('Modify', 'Cancel'),
      press(/^Modify غلوكوريد/),
      press('quantity_1'),
      press('2'),
      press('Save'),
    ],
    end: /^2 each time/,
    result: /^2 each time/,
  },
  'delete a reminder': {
    as: 'sara',
    opens: ['QVPhrDrugs', { phrId: FATHER }],
    steps: [press('Modify', 'Cancel'), press(/^Delete غلوكوريد/), press('Yes')],
    end: 'Add your medications for reminders',
    result: 'Add your medications for reminders',
  },
  'take a dose': {
    as: 'sara',
    // Moves Sara's doses close to `START`, so that there is one to take at whatever hour the
    // errand runs. The world's own records are changed, before the screen with the reminders
    // opens.
    setUp({ drugReminders }) {
      // Gives a time of day without a date, with the seconds set to zero. A negative number goes
      // forward, and midnight is simply passed: 90 minutes before 00:30 is 23:00:00. `subtract`
      // leaves `START` as it is, so each call counts from the same moment.
      const minutesAgo = (minutes: number) => START.subtract(minutes, 'minute').format('HH:mm:00');
      // Either of the two may be missing if she has fewer reminders, which is why the lines below
      // reach into them with `?.` and `??`.
      const [first, second] = drugReminders.filter(({ phr_id }) => phr_id === SARA);
      // The list is new but the doses in it are the world's own, so a time written to one of them
      // shows in its reminder. Those of the first reminder come first and get the earlier times.
      const doses = [...(first?.drugReminderTimes ?? []), ...(second?.drugReminderTimes ?? [])];
      // Daily, so that the weekday of the run makes no difference to the second reminder.
      Object.assign(second ?? {}, { frequency: 'daily' });
      // The places lie an hour apart, beginning an hour and a half back. With `START` at 12:00,
      // place 0 gets 90 minutes ago, 10:30, place 1 gets 30 minutes ago, 11:30, and a place 2
      // would get -30, which is 12:30 and still ahead.
      for (const [place, dose] of doses.entries()) dose.time = minutesAgo(90 - 60 * place);
      // Who comes back in the morning is asked about the next one.
      const [dose] = doses;
      // Minus 690 is eleven and a half hours ahead: from 20:00 that is 07:30 the next morning. The
      // copy needs an id of its own to be told apart from the dose it was made of. It goes into
      // the reminder and not into `doses`, so the times given above stay as they are.
      if (dose)
        first?.drugReminderTimes?.push({ ...dose, qvo_drug_reminder_time_id: 1, time: minutesAgo(-690) });
    },
    opens: ['QVPhrDrugs'],
    steps: [press(/^Took the medication/)],
    // What is left to take is the other one.
    end: /[AP]M · One time/,
    result: /[AP]M · One time/,
  },
  'correct a person': {
    as: 'sara',
    opens: ['QVPhrProfile', { phrId: FATHER }],
    steps: [
      press('Edit information', 'Full name'),
      enter('Full name', 'Mahmoud Haddad'),
      press('btn_profile_save_btn'),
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
    steps: [press('فاطمة سالم'), press('Delete medical record'), press('Delete')],
    end: 'Family members',
    unless: 'فاطمة سالم',
  },
  'take an allergy off the record': {
    as: 'sara',
    opens: ['HomePage'],
    steps: [
      press('More'),
      press('Medical Record'),
      press('Allergies'),
      press(/^Delete, /),
      // Whoever has none left is asked whether that is so, and that is another "Yes".
      press('Yes', NO_ALLERGIES),
    ],
    end: NO_ALLERGIES,
  },
  'add a dangerous blood pressure': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: FATHER }],
    steps: [
      press('allReadingTitle'),
      press('Add a reading'),
      enter('reading_systolic', '195'),
      enter('reading_diastolic', '125'),
      press('Continue'),
    ],
    end: /Dangerous reading: call a doctor now|195/,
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
    end: 'Cancel an appointment',
    result: 'Cancel an appointment',
  },
  'cancel with the programme': {
    as: 'sara',
    opens: ['QVDashboard', { phr_id: FATHER }],
    steps: [press('Cancel an appointment'), press('btn_confirm_cancel')],
    end: 'Book your appointment',
    result: 'Book your appointment',
  },
  "change a programme's answers": {
    as: 'sara',
    opens: ['QVQuestionsAndAnswered', { phr_id: FATHER }],
    steps: [
      press('Edit my data', 'Save updates'),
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
      press('Me'),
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
