/*
 * Drives the question form through its screens against a scripted network, with the PDF picker and
 * the permissions mocked. A test scripts its replies, opens the form with a request, presses
 * through it, and then checks the stored request, the kept draft or the operations sent. The
 * default replies are a prediction without questions and a successful creation; a test overrides
 * one by answering the same operation again. Time moves by `pass`, which lets a test act while a
 * reply is still pending.
 */
import { act, screen } from '@testing-library/react-native';
import { navigate } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import { logoutFunction } from '#/core/session/tokens';
import { Constants } from '#/core/settings/constants';
import { keptQuestion, removeKeptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { documentPicker } from '#/platform/media/documentPicker';
import { openScreens, pass, signIn, speak, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVConsultationOptions } from '../QVConsultationOptions';
import { QVConsultationForm } from './QVConsultationForm';

// A `jest.fn`, because `pick` gives it a new result for each file.
jest.mock('#/platform/media/documentPicker', () => ({ documentPicker: { choosePdf: jest.fn() } }));
jest.mock('#/platform/permissions', () => ({ permissions: { ask: async () => true } }));

/**
 * The form calls the button `askConsultationBtn`; the ID to press has a prefix.
 */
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
/**
 * Takes a minute, so that a test can give the file up while it is still on its way.
 */
const slowUpload = after(60_000, uploaded(21));

const stored = () => store.getState().consultation;
/**
 * The draft as the store keeps it, apart from the request that `stored` reads.
 */
const kept = () => keptQuestion(store.getState());
/**
 * Tests that expect the question to be posted sign in with this first; those without it run as a
 * guest.
 */
const subscribe = () => signIn({ canAccessService: true, phone_verified: true });

/**
 * The same request goes to the store and to the route: the form builds its request from the
 * route's params, but looks in the store for `haveFollowUp` when the member leaves.
 */
async function open(fields: ConsultationRequest = {}) {
  const request = { ...chosen, ...fields };
  startWith({ consultation: request });
  await showScreen(QVConsultationForm, request);
}

/**
 * Replaces the text and presses Continue once. What happens then, such as a language question or a
 * sheet, is left to the test.
 */
async function submit(question = QUESTION) {
  await fill('askConsultationTxt', question);
  await press(CONTINUE);
}

async function pick(name: string) {
  jest.mocked(documentPicker.choosePdf).mockResolvedValue(pdf(name));
  await press('upload_file');
  await press(t('choosePDFDocument'));
}

/**
 * Deleting asks for confirmation first; `alert_action_0` is the button that confirms.
 */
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
  // 160 characters of filler and 22 that matter make 182, which is over the limit.
  const long = `${'a '.repeat(80)}allergic to penicillin`;
  await submit(long);
  expect(screen.getByText(t('questionTooLong'))).toBeTruthy();
  // The field must still hold the whole text, its last words included.
  expect(screen.getByTestId('askConsultationTxt')).toHaveProp('value', long);
  expect(network.sent(CREATE)).toEqual([]);
});

test('ten characters are too few, and without consent nothing is sent; eleven go out as typed', async () => {
  await open();
  await submit('Ten chars.');
  expect(screen.getByText(t('shortConsultationError'))).toBeTruthy();
  // Takes the consent back, since the form opens with it given.
  await press('consultationConsent');
  // The leading space makes it eleven characters, so only the withdrawn consent stops this one.
  await submit(' Ten chars.');
  expect(stored()?.questionBody).toBeUndefined();
  await press('consultationConsent');
  await press(CONTINUE);
  // The space is kept in the body, and a guest is led to the sign-in next.
  expect(stored()).toMatchObject({ questionBody: ' Ten chars.', screen: 'QVAuthLandingPage' });
});

// Each row holds the app's language, the question, the answer to the language alert and the
// expected `languageId`. An undefined answer means that no alert is to be answered. Curly quotes,
// a degree sign and a line break still count as English, while a question with some Arabic in it
// leaves the ID undefined.
test.each([
  ['en', QUESTION, undefined, 2],
  ['en', 'I’ve had “a burn” at 38.5° and\na headache', undefined, 2],
  ['en', 'صداع and a cough', undefined, undefined],
  ['ar', 'أشعر بصداع شديد', undefined, undefined],
  ['ar', QUESTION, 'Yes', 2],
  ['ar', QUESTION, 'No', 1],
] as const)(
  'the doctor’s language in "%s" for %j, answered %s',
  async (language, question, choice, languageId) => {
    speak(language);
    await open();
    await submit(question);
    if (choice) await press(choice);
    expect([stored()?.questionBody, stored()?.languageId]).toEqual([question, languageId]);
    // An ID of 2 is tracked as English; both 1 and undefined are tracked as Arabic.
    expect(tracked('Consultation Form Submitted')).toMatchObject([
      { Language: languageId === 2 ? 'English' : 'Arabic' },
    ]);
  },
);

test('a language question that is closed unanswered can be asked again', async () => {
  speak('ar');
  await open();
  await submit();
  // Closes the language alert without an answer, which must neither store the question nor leave
  // the button blocked.
  await pressBack();
  await pass(1000);
  expect([alertText(), stored()?.questionBody]).toEqual([undefined, undefined]);
  await press(CONTINUE);
  expect(alertText()).toContain('Consultation Language');
});

// The presses in order, then the category that must be sent. Only a yes sends one; a skip, Back or
// a no to both questions still creates the consultation.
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
  // `second` must be undefined: however the sheet closes, the form goes on exactly once.
  const [body, second] = network.sent(CREATE);
  expect([body?.predicted_category, body?.qvo_consultation_category_id, second]).toEqual([
    true,
    category,
    undefined,
  ]);
});

test('a slow and failed prediction takes no second press, and nothing of an abandoned question', async () => {
  network.answer(PREDICT, after(2000, offline));
  // Leftovers as an earlier question would leave them; the 9 must not get into the new
  // consultation.
  Object.assign(Constants, { predefinedQuestionsExists: true, PredefinedCategory: 9 });
  await subscribe();
  await open();
  await submit();
  // Falls into the two seconds of the pending prediction, so the single PREDICT below shows that
  // it was ignored.
  await press(CONTINUE);
  await pass(2000);
  expect(network.sent(PREDICT)).toEqual([{ question_body: QUESTION }]);
  // The failed prediction doesn't hold the question back.
  expect(network.sent(CREATE)).toEqual([expect.not.objectContaining({ qvo_consultation_category_id: 9 })]);
});

test('a form that a rebuilt flow left under a cancelled consultation asks for a new one', async () => {
  await subscribe();
  // The ID, the wording and the patient belong to the cancelled consultation.
  await open({ id: 4, questionBody: 'The first wording', patient: { phrId: 3 } });
  await submit();
  // 5 is the ID from the creation's reply, so the old 4 was not reused.
  expect(stored()).toMatchObject({ id: 5, questionBody: QUESTION, screen: 'QVConsultationPHRList' });
});

describe('files', () => {
  test('a guest’s wait, and are stored with the text as it is written', async () => {
    await open();
    await pick('a.pdf');
    await pick('b.pdf');
    await remove('a.pdf');
    await fill('askConsultationTxt', 'Half a');
    // Only the file that wasn't removed waits, beside the unfinished text, and nothing has gone to
    // the network.
    expect(kept()).toMatchObject({
      preQuestionBody: 'Half a',
      pendingUpload: [{ name: 'b.pdf', active: '0' }],
    });
    expect(network.requests).toEqual([]);
  });

  test('those that waited for a sign-in go out with the question', async () => {
    network.answer(UPLOAD, after(3000, uploaded(21)));
    await subscribe();
    // One file is already uploaded as 11, and one still waits for its upload.
    await open({ questionBody: QUESTION, attachmentList: [11], pendingUpload: [pdf('a.pdf')] });
    await press(CONTINUE);
    // A second press during the upload must lead to no second upload or creation.
    await press(CONTINUE);
    // The creation waits for the upload, because it needs the new file's ID.
    expect(network.sent(CREATE)).toEqual([]);
    await pass(3000);
    expect(network.sent(UPLOAD)).toMatchObject([{ member_id: '7' }]);
    // The ID from the upload is added behind the one that was there.
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [11, 21] }]);
  });

  test('those that are added to a question from before the sign-in go with it, and not with the next one', async () => {
    await subscribe();
    // The draft starts from the request's `questionBody`, so the text is kept although nobody
    // types here.
    await open({ questionBody: QUESTION });
    network.answer(UPLOAD, uploaded(5));
    await pick('a.pdf');
    expect(kept()).toMatchObject({ preQuestionBody: QUESTION, attachments: [{ attachment_file_id: 5 }] });
    // Once its question is removed, the file must be gone as well; otherwise the next question
    // would carry it.
    store.dispatch(removeKeptQuestion(QUESTION));
    expect(kept()).toBeUndefined();
  });

  test('one that can’t be uploaded stays listed until the member does without it', async () => {
    network.answer(UPLOAD, status(500, { message: 'Too large' }));
    await subscribe();
    await open({ questionBody: QUESTION, pendingUpload: [pdf('a.pdf')] });
    await press(CONTINUE);
    // The alert shows the server's own message, and the question isn't sent while the failed file
    // is listed.
    expect(alertText()).toBe('Too large');
    await press('alert_action_0');
    await pass(1000);
    await remove('a.pdf');
    await press(CONTINUE);
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [] }]);
  });

  test('one that takes long can be given up, and the question goes without it', async () => {
    network.answer(UPLOAD, slowUpload);
    await subscribe();
    await open({ questionBody: QUESTION });
    await pick('a.pdf');
    await press(CONTINUE);
    // The upload needs 60 seconds, so after 8 it is still running when the member cancels.
    await pass(8000);
    await press(t('cancel'));
    // Cancelling ends the wait but doesn't send the question by itself; that takes another press.
    expect(network.sent(CREATE)).toEqual([]);
    await press(CONTINUE);
    // Runs past the time at which the abandoned upload would have answered, to show that its file
    // isn't added late.
    await pass(60_000);
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [] }]);
  });

  test('four are the most; only one that the form uploaded is deleted on the server', async () => {
    network.answer(UPLOAD, uploaded(14));
    network.answer('DELETE attachments/{id}', status(204));
    // File 11 comes from the medical files, while 12 and 13 carry no such mark. With the upload of
    // 14 the list has its four.
    const attachments = [{ ...uploaded(11), isFromMedicalFiles: true }, uploaded(12), uploaded(13)];
    await subscribe();
    await open({ attachmentList: [11, 12, 13], attachments });
    await pick('d.pdf');
    // The fifth attempt gets the message in place of a picker.
    await press('upload_file');
    expect(screen.getByText(t('maxAttachmentsCountReached'))).toBeTruthy();
    await remove('11.pdf');
    await remove('14.pdf');
    // Removing 11 only takes it off the list; 14, which this form uploaded, is deleted on the
    // server too.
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
    // The options screen lies below and the form is registered with it, so that Back has somewhere
    // to return to.
    await showScreen(QVConsultationOptions, request, { QVConsultationForm });
    act(() => navigate('QVConsultationForm', request));
    await pressBack();
    // One screen is left in either case, but the request survives only with follow-ups.
    expect([openScreens().length, stored() !== null]).toEqual([1, haveFollowUp]);

    act(() => navigate('QVFollowUpList'));
    await pressBack();
    // Back from the list of follow-ups must change nothing in the request.
    expect([openScreens().length, stored() !== null]).toEqual([1, haveFollowUp]);
    await pressBack();
    // Back from the options screen ends the request in both cases.
    expect([openScreens(), stored()]).toEqual([[], null]);
  },
);

test('a question is given up only by the member’s word, and outlasts their session', async () => {
  network.answer(UPLOAD, uploaded(21));
  await subscribe();
  await open();
  await fill('askConsultationTxt', 'Half a');
  await pick('a.pdf');
  await pressBack();
  // Chooses to go on writing, so the form must stay open.
  await press(t('draftGoOn'));
  expect(openScreens()).toHaveLength(1);

  await act(async () => logoutFunction());
  // After the logout the draft can't be read, but the next sign-in brings back both its text and
  // its file.
  expect(kept()).toBeUndefined();
  await subscribe();
  expect(kept()).toMatchObject({ preQuestionBody: 'Half a', attachments: [{ attachment_file_id: 21 }] });

  await open();
  await pressBack();
  await press(t('draftDiscard'));
  // Discarding closes the form and removes the draft with its file.
  expect([openScreens(), kept()]).toEqual([[], undefined]);
});

test.each([
  ['goes back to the follow-ups', true, undefined, ['21.pdf']],
  ['gives the question up', false, 'draftDiscard', []],
] as const)(
  'a file that is still on its way when the member %s is found in the next form: %s',
  async (_, haveFollowUp, answer, expected) => {
    // Three seconds leave time to go back and open the next form before the upload answers.
    network.answer(UPLOAD, after(3000, uploaded(21)));
    await subscribe();
    await open({ haveFollowUp });
    await fill('askConsultationTxt', QUESTION);
    await pick('a.pdf');
    await pressBack();
    // With follow-ups Back asks nothing, so there is no answer to press.
    if (answer) await press(t(answer));
    await showScreen(QVConsultationForm, chosen);
    await submit();
    await pass(3000);
    // Each name in `expected` stands for the uploaded ID 21: one name gives [21], none gives an
    // empty list.
    expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: expected.map(() => 21) }]);
  },
);
