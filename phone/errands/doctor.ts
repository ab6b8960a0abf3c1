import { begunOne, bookedOne, inDays, recommendedOne } from '../../journeys/samples/doctor/calls';
import { addConsultation, linkPatient } from '../../local/consultations/liveConsultation';
import type { World } from '../../local/world';
import { type Errand, FATHER, press, type } from './errand';

const sara = (world: World) => ({ world, member: world.sample.sara });

/** No doctor comes by himself, and nothing was asked before. */
function holdDoctor(world: World): void {
  world.doctor.hold();
  world.consultations = [];
}

/** Her father's question is with the doctors. */
function waitForFather(world: World): void {
  holdDoctor(world);
  const asked = {
    question: 'He has had a headache since yesterday',
    medium: 'Chat',
    language: 'en',
  } as const;
  const waiting = addConsultation(world, world.sample.sara, asked);
  const father = world.persons.find(({ phr_id }) => phr_id === FATHER);
  if (father) linkPatient(world, waiting, father);
  world.doctor.receive(waiting);
}

export const doctorErrands: Record<string, Errand> = {
  'ask a doctor for the father': {
    as: 'sara',
    setUp: holdDoctor,
    opens: ['HomePage'],
    steps: [
      press('home_medium_Chat'),
      type('askConsultationTxt', 'He has had a headache since yesterday evening'),
      press('btn_askConsultationBtn'),
      press(/محمود سالم/),
      press('Continue'),
    ],
    end: 'new_waiting_room',
  },
  'cancel a wait': {
    as: 'sara',
    setUp: waitForFather,
    opens: ['HomePage'],
    steps: [
      press('waitingDoctorBanner'),
      press('btn_cancelConsultation'),
      press('reason_0'),
      press('btn_submit'),
    ],
    end: 'home_medium_Chat',
  },
  'book a follow-up': {
    as: 'sara',
    setUp(world) {
      recommendedOne(sara(world)).recommendationInfo = { reminder: { number_of_days: 14 } };
    },
    opens: ['QVFollowUpList'],
    steps: [
      press('btn_FollowUpConsultation'),
      press('09:00 - 10:00 AM'),
      press('medium_GSM'),
      press('confirm'),
    ],
    // Whoever wants to book again is told of it.
    end: /^(Scheduled Consultation Alert|Consultation Schedule Done)$/,
  },
  'move a follow-up': {
    as: 'sara',
    setUp: (world) => void bookedOne(sara(world)),
    opens: ['QVFollowUpList'],
    steps: [
      press('btn_FollowUpConsultation'),
      press('View Follow Up'),
      press('Edit Appointment'),
      press(`day_${inDays(5)}`),
      press(`hour_${inDays(5)} 13:00:00`),
      press('medium_Chat'),
      press('Save Changes'),
    ],
    end: 'Consultation Schedule Updated',
    // The old hour is cancelled before the new one is booked, and nothing of it goes on at the next start.
    except: /^Save Changes.restart/,
  },
  'cancel a follow-up': {
    as: 'sara',
    setUp: (world) => void bookedOne(sara(world)),
    opens: ['QVConsultationInbox', {}],
    steps: [
      press('View Follow Up'),
      press('Cancel Follow Up', 'Consult Another Doctor'),
      press('Cancel Follow Up', 'reason_0'),
      press('reason_0'),
      press('Confirm cancellation'),
    ],
    end: 'Follow Up Cancelled',
  },
  "answer the doctor's call": {
    as: 'sara',
    setUp: (world) => void begunOne(sara(world), 'GSM'),
    opens: ['HomePage'],
    steps: [press('waitingDoctorBanner', 'call_accept'), press('call_accept')],
    end: 'call_mute',
  },
  'correct and send a free question': {
    as: 'sara',
    opens: ['QVQuestionsInbox'],
    steps: [
      press('Edit Question'),
      type('questionBody', 'My right knee hurts on the stairs since last month.'),
      press('btn_sendQuestion'),
      press(/^Me$/),
      press('Continue'),
      press('Next'),
      press('Next'),
      press('Next'),
      press('btn_sendAnyway'),
    ],
    end: 'Main Menu',
    result: /right knee/,
  },
  'ask a free question for the father': {
    as: 'sara',
    opens: ['QVAskFreeQuestion'],
    steps: [
      type('questionTitle', 'Headache in the evening'),
      type('questionBody', 'He has a slight headache at the end of the day in front of the screen.'),
      press('btn_sendQuestion'),
      press(/محمود سالم/),
      press('Continue'),
      press('No allergies'),
      press('Next'),
      press('Next'),
    ],
    end: 'Main Menu',
  },
  'reply to an answer': {
    as: 'sara',
    opens: ['QVNewQuestionDetails', { questionId: 6001 }],
    steps: [type('commentField', 'Yes, my mother'), press('btn_sendComment')],
    end: 'Yes, my mother',
    result: 'Yes, my mother',
  },
};
