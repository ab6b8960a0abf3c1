import { type Errand, press, type } from './errand';

export const doctorErrands: Record<string, Errand> = {
  'ask a doctor for the father': {
    as: 'sara',
    setUp(world) {
      world.doctor.hold();
      world.consultations = [];
    },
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
  'correct and send a free question': {
    as: 'sara',
    opens: ['QVQuestionsInbox'],
    steps: [
      press('Edit Question'),
      type('questionBody', 'My right knee hurts on the stairs since last month.'),
      press('btn_sendQuestion'),
      press('Continue'),
      press('Next'),
      press('Next'),
      press('Next'),
      press('btn_sendAnyway'),
    ],
    end: 'Main Menu',
    result: /right knee/,
  },
};
