import { type Errand, press, type } from './errand';

export const mothersErrands: Record<string, Errand> = {
  'write a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['HomePage'],
    steps: [
      press('addPostButton'),
      type('PISPostText', 'Which colour for the room?'),
      press('btn_createNow'),
    ],
    end: 'Which colour for the room?',
  },
  'comment on a post': {
    as: 'huda',
    edition: 'pregnancy',
    opens: ['QVPostDetails', { post_id: 906 }],
    steps: [type('addComment_txt', 'How lovely'), press('sendComment')],
    end: 'How lovely',
    result: 'How lovely',
  },
};
