import { rootReducer } from './reducer';
import { withRestored } from './restored';

const first = rootReducer(undefined, { type: 'start' });
const restored = (stored: object) => withRestored(first, stored);
const form = { preQuestionBody: 'Half a' };

test.each<[string, object, Record<string, object>]>([
  ['for a doctor', { consultation: form }, { 'doctorQuestion/': { preQuestionBody: 'Half a' } }],
  [
    'while a doctor was there',
    { flow: { keptQuestion: 'Later' } },
    { 'doctorQuestion/': { preQuestionBody: 'Later' } },
  ],
  ['and was asked', { consultation: { ...form, questionBody: 'Half a day' } }, {}],
  [
    'for all doctors',
    { flow: { freeQuestionFlow: { question_body: 'It hurts', title: 'Knee', tags: [4] } } },
    { 'freeQuestion//': { question: 'It hurts', title: 'Knee', tags: [], pictures: [] } },
  ],
  ['and was dropped since', { flow: { freeQuestionFlow: { title: 'Knee' } }, drafts: {} }, {}],
])('a question from before an update that was written %s', (_, stored, expected) => {
  const contents = Object.entries(restored(stored).drafts).map(([key, { content }]) => [key, content]);
  expect(Object.fromEntries(contents)).toEqual(expected);
});

test('what an earlier version did not keep begins as in a new installation', () => {
  const loggedUser = { userId: 7 };
  const consultationInfo = { lastConsultationInfo: { consultation_id: 5 }, serviceMediums: null };
  expect(restored({ loggedUser, consultationInfo, popup: null })).toEqual({
    ...first,
    loggedUser,
    consultationInfo: { ...first.consultationInfo, lastConsultationInfo: { consultation_id: 5 } },
  });
});
