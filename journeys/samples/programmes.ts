import { location } from '../../local/data/locations';
import { entryRecord } from '../../local/programmes/enrolment';
import { asJson } from '../../local/reply';
import { groupAnswers } from '../../src/programmes/forms/groupAnswers';
import type { Samples, Setting } from './sample';

const SARA = 1010;
const FATHER = 1014;

/** A record as the app gets it. */
const sent = (record: unknown, { url }: Setting) => JSON.parse(asJson(record, 'ar', url));

function latestAnswers(setting: Setting) {
  const entry = setting.world.programmes.entries.findLast(({ phr_id }) => phr_id === FATHER);
  return entry ? groupAnswers(sent(entryRecord(entry), setting)) : [];
}

function firstAnswer(setting: Setting) {
  const [question = { tw_patient_category_question_id: 0, answer: '' }] = latestAnswers(setting);
  return question;
}

export const programmeSamples = {
  // Only a notification that leads nowhere leaves the member on this screen.
  QVPrograms: { as: 'huda', params: () => ({ phr_id: 1050, fromNotification: true }) },
  QVConnectWithDoctor: { as: 'sara', params: () => ({ phr_id: SARA }) },
  QVOnboarding: { as: 'huda', params: () => ({ phr_id: 1050 }) },
  QVHealthPlanProgramQuestions: { as: 'huda', params: () => ({ phr_id: 1050, isDiabetes: 1 }) },
  QVDashboard: [
    { as: 'sara', params: () => ({ phr_id: SARA }) },
    { name: 'booked', as: 'sara', params: () => ({ phr_id: FATHER }) },
  ],
  QVQuestionsAndAnswered: { as: 'sara', params: () => ({ phr_id: FATHER }) },
  QVQuestionsAndAnsweredDetails: {
    as: 'sara',
    params: (setting) => ({ newData: latestAnswers(setting), editable: true, phr_id: FATHER }),
  },
  QVAnsweredUpdate: { as: 'sara', params: (setting) => ({ question: firstAnswer(setting), phr_id: FATHER }) },
  QVDoctorsList: { as: 'sara', params: () => ({ phrId: SARA, tw_user_id: 8801 }) },
  QVDoctorsTimeSlots: {
    as: 'sara',
    params: (setting) => ({ selectedDoctor: sent(location(2002), setting), phrId: SARA, tw_user_id: 8801 }),
  },
} satisfies Samples;
