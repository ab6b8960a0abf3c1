import { act, screen } from '@testing-library/react-native';
import { giveBackQuestion } from '#/consultation/flow/steps';
import { takeUpQuestion } from '#/consultation/flow/takeUpQuestion';
import { goBack, navigate } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { logoutFunction } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { keptQuestion, removeKeptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { documentPicker } from '#/platform/media/documentPicker';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { planOf, subscribedTo } from '#/testing/plans';
import { alertText, fill, press, pressBack, showScreen, showTab } from '#/testing/screen';
import { QVConsultationOptions } from '../QVConsultationOptions';
import { QVConsultationForm } from './QVConsultationForm';

jest.mock('#/platform/media/documentPicker', () => ({ documentPicker: { choosePdf: jest.fn() } }));
jest.mock('#/platform/permissions', () => ({ permissions: { ask: async () => true } }));

const CONTINUE = 'btn_askConsultationBtn';
const CREATE = 'POST consultations';
const PREDICT = 'GET consultations/predict-category';
const UPLOAD = 'POST attachments';
const QUESTION = 'I have a headache';

const chosen = {
  medium: 'Chat',
  reached: 'checked' as const,
  haveFollowUp: false,
  screen: 'QVConsultationForm',
};
const pdf = (name: string) => ({ uri: `file:///${name}`, type: 'application/pdf', name });
const uploaded = (id: number) => ({
  attachment_file_id: id,
  orginal_file_name: `${id}.pdf`,
  extension: 'pdf',
});

const stored = () => store.getState().consultation;
const kept = () => keptQuestion(store.getState());
const subscribe = () => signIn({ canAccessService: true, phone_verified: true });

async function open(fields: ConsultationRequest = {}) {
  const request = { ...chosen, ...fields };
  startWith({ consultation: request });
  await showScreen(QVConsultationForm, request);
}

async function submit(question = QUESTION) {
  await fill('askConsultationTxt', question);
  await press(CONTINUE);
}

async function pick(name: string) {
  jest.mocked(documentPicker.choosePdf).mockResolvedValue(pdf(name));
  await press('upload_file');
  await press(t('choosePDFDocument'));
}

async function remove(name: string) {
  await press(`${t('delete')} ${name}`);
  await press('alert_action_0');
  await pass(1000);
}

beforeEach(() => {
  network.answer(PREDICT, { category_id: 1, predefined_questions: [] });
  network.answer(CREATE, { consultation_id: 5, pusherConnection: {} });
});

test('a question that is too long keeps its end, and goes out once it is shorter', async () => {
  await open();
  const long = `${'a '.repeat(80)}allergic to penicillin`;
  await submit(long);
  expect(screen.getByText(/Shorten it by 32 characters,/)).toBeTruthy();
  expect(screen.getByTestId('askConsultationTxt')).toHaveProp('value', long);
  expect(network.sent(CREATE)).toEqual([]);
});

test('who has used up a plan that renews itself reads when it does, and not that a plan is needed', async () => {
  await signIn(subscribedTo(planOf(1, 9), 6));
  await open();
  expect(screen.getByText(/reached the limit\s+Renews on .*01-02-2030.*\s+To consult now/)).toBeTruthy();
});

test('who has pressed the wrong tile talks to a doctor in the other way, with what is written', async () => {
  await subscribe();
  startWith({ consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } } });
  await open({ medium: 'GSM' });
  await fill('askConsultationTxt', QUESTION);
  await press('Call · Change');
  await press('medium_Chat');
  await press(CONTINUE);
  expect(network.sent(CREATE)).toMatchObject([{ consultation: QUESTION, medium: 'Chat' }]);
});

test('ten characters are too few, and without consent nothing is sent; eleven go out as typed', async () => {
  await open();
  await submit('The cough.');
  expect(screen.getByText(t('shortConsultationError'))).toBeTruthy();
  await press('consultationConsent');
  await submit(' The cough.');
  expect(stored()?.questionBody).toBeUndefined();
  await press('consultationConsent');
  await press(CONTINUE);
  expect(stored()).toMatchObject({ questionBody: ' The cough.', screen: 'QVAuthLandingPage' });
});

test.each([
  ['en', QUESTION, undefined, 2],
  ['en', 'I’ve had “a burn” at 38.5° and\na headache', undefined, 2],
  ['en', 'صداع and a cough', undefined, undefined],
  ['ar', 'أشعر بصداع شديد', undefined, undefined],
  ['ar', QUESTION, 'English', 2],
  ['ar', QUESTION, 'العربية', 1],
  ['ar', 'senny twja3ny w 3ndy 7arara', 'العربية', 1],
  ['en', 'dayekh w 3ndy waja3 b sadry', 'العربية', 1],
  ['en', 'Thyroid T3 high, TSH low', 'English', 2],
  ['en', 'sodaa shadeed mn embareh', 'العربية', 1],
  ['en', 'I took 5mg on the 2nd day', 'English', 2],
] as const)(
  'the doctor’s language in "%s" for %j, answered %s',
  async (language, question, choice, languageId) => {
    speak(language);
    await open();
    await submit(question);
    if (choice) await press(choice);
    expect([stored()?.questionBody, stored()?.languageId]).toEqual([question, languageId]);
    expect(tracked('Consultation Form Submitted')).toMatchObject([
      { Language: languageId === 2 ? 'English' : 'Arabic' },
    ]);
  },
);

test('a language question that is closed unanswered can be asked again', async () => {
  speak('ar');
  await open();
  await submit();
  await pressBack();
  await pass(1000);
  expect([alertText(), stored()?.questionBody]).toEqual([undefined, undefined]);
  await press(CONTINUE);
  expect(alertText()).toContain('Which language');
});

test.each([
  [['No', 'Yes'], 7],
  [['No', 'No'], undefined],
  [['predefinedSkip'], undefined],
  [['back'], undefined],
])('the questions that are asked back end with %j', async (presses, category) => {
  network.answer(PREDICT, {
    category_id: 7,
    predefined_questions: [{ question: 'One?' }, { question: 'Two?' }],
  });
  await subscribe();
  await open();
  await submit();
  for (const name of presses) await (name === 'back' ? pressBack() : press(name));
  const [body, second] = network.sent(CREATE);
  expect([body?.predicted_category, body?.qvo_consultation_category_id, second]).toEqual([
    true,
    category,
    undefined,
  ]);
});

test('a slow and failed prediction takes no second press, and nothing of an abandoned question', async () => {
  network.answer(PREDICT, after(2000, offline));
  Object.assign(Constants, { predefinedQuestionsExists: true, PredefinedCategory: 9 });
  await subscribe();
  await open();
  await submit();
  await press(CONTINUE);
  await pass(2000);
  expect(network.sent(PREDICT)).toEqual([{ question_body: QUESTION }]);
  expect(network.sent(CREATE)).toEqual([expect.not.objectContaining({ qvo_consultation_category_id: 9 })]);
});

test('a form that a rebuilt flow left under a cancelled consultation asks for a new one', async () => {
  await subscribe();
  await open({ id: 4, questionBody: 'The first wording', patient: { phrId: 3 } });
  await submit();
  expect(stored()).toMatchObject({ id: 5, questionBody: QUESTION, screen: 'QVConsultationPHRList' });
});

describe('files', () => {
  test('a guest’s wait, and are stored with the text as it is written', async () => {
    await open();
    await pick('a.pdf');
    await pick('b.pdf');
    await remove('a.pdf');
    await fill('askConsultationTxt', 'Half a');
    expect(kept()).toMatchObject({
      preQuestionBody: 'Half a',
      pendingUpload: [{ name: 'b.pdf', active: '0' }],
    });
    expect(network.requests).toEqual([]);
  });

  test('those that waited for a sign-in go out with the question', async () => {
    network.answer(UPLOAD, after(3000, uploaded(21)));
    await subscribe();
    await open({ questionBody: QUESTION, attachmentList: [11], pendingUpload: [pdf('a.pdf')] });
    await press(CONTINUE);
    await press(CONTINUE);
    expect(network.sent(CREATE)).toEqual([]);
    await pass(3000);
    expect(network.sent(UPLOAD)).toMatchObject([{ member_id: '7' }]);
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [11, 21] }]);
  });

  test('those that are added to a question from before the sign-in go with it, and not with the next one', async () => {
    await subscribe();
    await open({ questionBody: QUESTION });
    network.answer(UPLOAD, uploaded(5));
    await pick('a.pdf');
    expect(kept()).toMatchObject({ preQuestionBody: QUESTION, attachments: [{ attachment_file_id: 5 }] });
    store.dispatch(removeKeptQuestion(QUESTION));
    expect(kept()).toBeUndefined();
  });

  test('one that the phone has deleted since bars no question: the member can do without it', async () => {
    network.answer(UPLOAD, uploaded(21), offline);
    await subscribe();
    await open({ questionBody: QUESTION, pendingUpload: [pdf('a.pdf'), pdf('b.pdf')] });
    await press(CONTINUE);
    expect(alertText()).toContain('a.pdf');
    await press(t('back'));
    await pass(1000);
    expect(network.sent(CREATE)).toEqual([]);
    await press(CONTINUE);
    await press(t('goOnWithoutFile'));
    await pass(1000);
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [21] }]);
  });

  test('whoever goes back to the medical files finds those ticked that the question has', async () => {
    await subscribe();
    await open({ attachments: [uploaded(11)], attachmentList: [11] });
    await press('upload_file');
    await press(t('profileViewMedicalFiles'));
    expect(openScreens().at(-1)?.params).toMatchObject({ attached: [uploaded(11)], numOfMaximumFiles: 3 });
  });

  test('four are the most; only one that the form uploaded is deleted on the server', async () => {
    network.answer(UPLOAD, uploaded(14));
    network.answer('DELETE attachments/{id}', status(204));
    const attachments = [{ ...uploaded(11), isFromMedicalFiles: true }, uploaded(12), uploaded(13)];
    await subscribe();
    await open({ attachmentList: [11, 12, 13], attachments });
    expect(screen.getByText(t('filesAtMost', 4))).toBeTruthy();
    await pick('d.pdf');
    await press('upload_file');
    expect(screen.getByText(t('maxAttachmentsCountReached'))).toBeTruthy();
    await press(`${t('delete')} 11.pdf`);
    expect(alertText()).toBeUndefined();
    await remove('14.pdf');
    expect(network.operations()).toEqual([UPLOAD, 'DELETE attachments/14']);
    expect(kept()?.attachments).toMatchObject([{ attachment_file_id: 12 }, { attachment_file_id: 13 }]);
  });
});

test.each([true, false])(
  'Back is the top frame’s, and keeps the request for follow-ups: %s',
  async (haveFollowUp) => {
    const request = { ...chosen, haveFollowUp };
    await subscribe();
    startWith({ consultation: request });
    await showScreen(QVConsultationOptions, request, { QVConsultationForm });
    act(() => navigate('QVConsultationForm', request));
    await pressBack();
    expect([openScreens().length, stored() !== null]).toEqual([1, haveFollowUp]);

    act(() => navigate('QVFollowUpList'));
    await pressBack();
    expect([openScreens().length, stored() !== null]).toEqual([1, haveFollowUp]);
    await pressBack();
    expect([openScreens(), stored()]).toEqual([[], null]);
  },
);

test('whoever may follow up leaves no half-written question behind unasked, for the next to read', async () => {
  const request = { ...chosen, haveFollowUp: true };
  await subscribe();
  startWith({ consultation: request });
  await showScreen(QVConsultationOptions, request, { QVConsultationForm });
  act(() => navigate('QVConsultationForm', request));
  await fill('askConsultationTxt', QUESTION);
  await pressBack();
  expect([alertText(), kept()?.preQuestionBody]).toEqual([undefined, QUESTION]);
  await pressBack();
  expect(alertText()).toBe(t('draftNotFinished'));
  await press(t('draftDiscard'));
  expect([openScreens(), kept()]).toEqual([[], undefined]);
});

test('who has no plan yet goes home from a sent question unasked, and hears that it is kept', async () => {
  await signIn({ canAccessService: false });
  await open();
  await submit();
  expect(openScreens().at(-1)?.name).toBe('QVSubscriptionOverview');
  act(goBack);
  await pressBack();
  expect([openScreens(), alertText(), kept()?.preQuestionBody]).toEqual([[], undefined, QUESTION]);
  expect(screen.getByText(t('questionWaitsHere'))).toBeTruthy();
});

test('a question that was cancelled days ago says so, and goes by one press', async () => {
  await subscribe();
  giveBackQuestion({ questionBody: QUESTION });
  jest.setSystemTime(Date.now() + 3 * 86_400_000);
  await open();
  expect(screen.getByTestId('askConsultationTxt')).toHaveDisplayValue(/^\w+day \d+\s\w+: I have a headache$/);
  await press(t('draftDiscard'));
  expect(kept()).toBeUndefined();
  expect(screen.getByTestId('askConsultationTxt')).toHaveDisplayValue('');
  expect(screen.queryByText(t('draftDiscard'))).toBeNull();
});

test('other words behind the day of an old question are of today, and ask about its picture', async () => {
  await subscribe();
  giveBackQuestion({ ...chosen, attachments: [uploaded(21)], attachmentList: [21], questionBody: QUESTION });
  jest.setSystemTime(Date.now() + 86_400_000);
  await open();
  const dated = String(screen.getByTestId('askConsultationTxt').props.value);
  await fill('askConsultationTxt', `${dated} today`);
  expect([alertText(), kept()?.preQuestionBody]).toEqual([undefined, `${dated} today`]);
  await fill('askConsultationTxt', dated.replace(QUESTION, 'M'));
  expect(alertText()).toMatch(/files/);
  await press('alert_action_1');
  await pass(300);
  expect(screen.getByTestId('askConsultationTxt')).toHaveDisplayValue('M');
});

test('the picture of an old question goes with its text, by the word of whoever writes another', async () => {
  await subscribe();
  network.answer('DELETE attachments/21', status(204));
  const files = { attachments: [uploaded(21)], attachmentList: [21] };
  giveBackQuestion({ ...chosen, ...files, questionBody: QUESTION });
  jest.setSystemTime(Date.now() + 86_400_000);
  await open();
  await fill('askConsultationTxt', QUESTION.slice(1));
  expect(alertText()).toBeUndefined();
  await fill('askConsultationTxt', 'M');
  expect(alertText()).toMatch(/files/);
  await press('Delete');
  expect(kept()).toEqual({ preQuestionBody: 'M', attachments: [], pendingUpload: [] });
});

test('who has thrown an old question away with its picture is asked nothing as they write another', async () => {
  await subscribe();
  network.answer('DELETE attachments/21', status(204));
  giveBackQuestion({ ...chosen, attachments: [uploaded(21)], attachmentList: [21], questionBody: QUESTION });
  jest.setSystemTime(Date.now() + 86_400_000);
  await open();
  await press('Discard');
  await fill('askConsultationTxt', 'M');
  expect(alertText()).toBeUndefined();
});

test('a picture that a doctor has had stays with him when the question is thrown away afterwards', async () => {
  await subscribe();
  const files = { attachments: [uploaded(21)], attachmentList: [21] };
  giveBackQuestion({ ...chosen, ...files, questionBody: QUESTION, reached: 'sent' });
  await open();
  expect(screen.getByText('21.pdf')).toBeTruthy();
  await pressBack();
  await press(t('draftDiscard'));
  expect([kept(), network.sent('DELETE attachments/21')]).toEqual([undefined, []]);
});

test.each([
  ['is asked about hours later', undefined, /is not sent yet$/],
  ['and changed since waits in its form', `${QUESTION} and a f`, /^$/],
])('a question that was confirmed without a line %s', async (_, changed, expected) => {
  network.answer(CREATE, offline);
  network.answer('GET consultations/current', offline);
  await subscribe();
  await open();
  await submit();
  await press('alert_action_0');
  await pass(500);
  if (changed) await fill('askConsultationTxt', changed);
  // Soon after it, the form opens by itself.
  for (const hours of [0, 3]) {
    screen.unmount();
    jest.setSystemTime(Date.now() + hours * 3_600_000);
    await showTab(() => null);
    await act(() => takeUpQuestion());
    await pass();
    expect(openScreens().length > 0).toBe(hours === 0);
  }
  expect([alertText() ?? '', kept()?.preQuestionBody]).toEqual([
    expect.stringMatching(expected),
    changed ?? QUESTION,
  ]);
});

test('a question is given up only by the member’s word, and outlasts their session', async () => {
  network.answer(UPLOAD, uploaded(21));
  await subscribe();
  await open();
  await fill('askConsultationTxt', 'Half a');
  await pick('a.pdf');
  await pressBack();
  await press(t('draftGoOn'));
  expect(openScreens()).toHaveLength(1);

  await act(async () => logoutFunction());
  expect(kept()).toBeUndefined();
  // Who looks for it before they sign in again finds an empty form.
  await open();
  await pressBack();
  expect(openScreens()).toEqual([]);
  await subscribe();
  expect(kept()).toMatchObject({ preQuestionBody: 'Half a', attachments: [{ attachment_file_id: 21 }] });

  await open();
  await pressBack();
  network.answer('DELETE attachments/21', status(204));
  await press(t('draftDiscard'));
  expect([openScreens(), kept()]).toEqual([[], undefined]);
  // The family would find the picture among its medical files.
  expect(network.sent('DELETE attachments/21')).toHaveLength(1);
});

test('a question does not wait for a photo on a weak line once the member does without it', async () => {
  network.answer(UPLOAD, after(170_000, uploaded(21)));
  network.answer(CREATE, status(500));
  await subscribe();
  await open();
  await fill('askConsultationTxt', QUESTION);
  await pick('a.pdf');
  await pass(1000);
  await press(CONTINUE);
  await pass(8000);
  expect(network.sent(CREATE)).toEqual([]);
  await press(t('goOnWithoutFile'));
  await pass(1000);
  expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [] }]);
});

test('a photo whose upload fails need not be taken again: it goes with the question when the line is back', async () => {
  network.answer(UPLOAD, offline, status(503), uploaded(21));
  await subscribe();
  await open();
  await fill('askConsultationTxt', QUESTION);
  await pick('a.pdf');
  await pass(1000);
  await press(CONTINUE);
  await pass(8000);
  expect([alertText(), network.sent(CREATE)]).toEqual([undefined, []]);
  expect(screen.getByText(t('fileIsSlow'))).toBeVisible();
  await pass(2000);
  expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [21] }]);
});

test('nobody uploads a photo any more that is given up while its line is lost', async () => {
  network.answer(UPLOAD, offline);
  await subscribe();
  await open();
  await pick('a.pdf');
  await pass(9000);
  await press(t('goOnWithoutFile'));
  const tries = network.sent(UPLOAD).length;
  await pass(30_000);
  expect(network.sent(UPLOAD)).toHaveLength(tries);
});

test.each([
  ['goes back to the follow-ups', true, undefined, ['21.pdf']],
  ['gives the question up', false, 'draftDiscard', []],
] as const)(
  'a file that is still on its way when the member %s is found in the next form: %s',
  async (_, haveFollowUp, answer, expected) => {
    network.answer(UPLOAD, after(3000, uploaded(21)));
    await subscribe();
    await open({ haveFollowUp });
    await fill('askConsultationTxt', QUESTION);
    await pick('a.pdf');
    await pressBack();
    if (answer) await press(t(answer));
    await showScreen(QVConsultationForm, chosen);
    await submit();
    await pass(3000);
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: expected.map(() => 21) }]);
  },
);
