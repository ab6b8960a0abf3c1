/*
 * Drives the visit screen through its tabs, links, uploads and forms against a scripted network
 * with a controlled clock. Each test queues answers per endpoint, acts by pressing what is on the
 * screen, and then checks what was sent or shown. Answers to one endpoint are used in the order
 * given, so their order in a test follows the order of the requests.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { links } from '#/platform/links/links';
import { documentPicker } from '#/platform/media/documentPicker';
import { permissions } from '#/platform/permissions';
import { pass, signIn } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVVisitDetails } from './QVVisitDetails';

const TIMELINE = 'GET clinic/timeline/3/facilities/9/timeline';
const UPLOAD = 'POST clinic/timeline/upload-attachment';
const SHARE = 'POST clinic/timeline/share-files';
const REPLY = 'POST clinic/timeline/40/add-comment';
const stored = (id: number) => ({ id, fileUrl: `https://files.example.com/${id}.pdf` });
/**
 * The message quotes the file's name so that a test can see it removed: the row is expected to
 * read "The file is too large".
 */
const tooLarge = status(422, [{ message: 'The file "scan.pdf" is too large' }]);

/**
 * Signs in and shows facility 9 for person 3, matching the ids in the timeline path above. The
 * screen starts on the notes tab, so naming another tab causes a second timeline request once the
 * first has been answered.
 */
async function open(tab?: string): Promise<void> {
  await signIn();
  await showScreen(QVVisitDetails, { facility: { id: 9 }, phrId: 3 });
  if (tab) await press(tab);
}

/** Every file has the same name. */
async function chooseFile(): Promise<void> {
  // Permission and picker are both replaced, so the presses below run the real chooser up to the
  // platform's edge and come back with a PDF.
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest
    .spyOn(documentPicker, 'choosePdf')
    .mockResolvedValue({ uri: 'file:///scan.pdf', type: 'application/pdf', name: 'scan.pdf' });
  await press('choose_file');
  await press(t('choosePDFDocument'));
  await pass(500);
}

test('the tabs wait for an answer, and a failure is one too', async () => {
  const drugs = [{ id: 1, time_line_item_type_id: 3, patientMedications: [{ dose: '5 mg', duration: '' }] }];
  // The first request fails after two seconds and the second brings the drugs.
  network.answer(TIMELINE, after(2000, offline), drugs);
  await open('Medications');
  // The press on Medications came while the first answer was pending, so it was ignored and sent
  // nothing.
  expect(network.sent(TIMELINE)).toHaveLength(1);

  await pass(2000);
  await press('Medications');
  expect(network.sent(TIMELINE)[1]).toMatchObject({ 'filter[time_line_item_type_id]': '3', page: '1' });
  // The empty duration and the absent frequency leave no text, so the dose is the single detail.
  expect(screen.getAllByText(/ : /).map(({ props }) => props.children)).toEqual(['Dose : 5 mg']);
});

test('the link of a video visit opens web pages only', async () => {
  const opened = jest.spyOn(links, 'open').mockResolvedValue();
  // One comment has a scheme that is not for the web, the other has no scheme at all. Both are
  // pressed, and just the second is opened, with https put before it.
  const visits = ['intent://dial', 'meet.example.com/a'].map((comment, id) => ({
    id,
    time_line_item_type_id: 2,
    relativeModel: { comment_type: 'video', comment },
  }));
  network.answer(TIMELINE, visits);
  await open();
  for (const { relativeModel } of visits) await press(relativeModel.comment);
  expect(opened.mock.calls).toEqual([['https://meet.example.com/a']]);
});

test('a share waits for all its files, and sends nothing while one has failed', async () => {
  network.answer(TIMELINE, []);
  // The first file is stored at once. The second fails after five seconds, and fails again when
  // the second Submit retries it.
  network.answer(UPLOAD, stored(1), after(5000, tooLarge), after(5000, tooLarge));
  network.answer(SHARE, { id: 1 });
  await open('Uploads');
  await chooseFile();
  await chooseFile();
  await press('Submit');
  await pass(5000);
  expect(screen.getByText('The file is too large')).toBeVisible();
  await press('Submit');
  await pass(5000);
  expect(network.sent(SHARE)).toEqual([]);

  // A failed row has the ic_close button and an uploaded one ic_trash, so this removes the file
  // that failed. The one left, with id 1, can then be shared.
  await press('touchable_ic_close');
  await press('Submit');
  expect(network.sent(SHARE)).toEqual([{ phr_id: 3, facility_id: 9, attachment_ids: [1] }]);
  expect(alertText()).toBe(t('successAddFilesAlert'));
});

test('a reply tries a failed file again, and goes out with both pages', async () => {
  network.answer(TIMELINE, [], [{ id: 40, time_line_item_type_id: 7 }]);
  // The first file fails. Choosing the second opens the form again, which retries the first and
  // stores it as 1, while the second takes a minute to become 2. That makes three uploads for two
  // files.
  network.answer(UPLOAD, offline, stored(1), after(60_000, stored(2)));
  // The first reply is a success without a comment, which the form must treat as an error. The
  // second one is accepted.
  network.answer(REPLY, {}, { comment: 'saved' });
  await open('Labs');
  await press('Upload results');
  await chooseFile();
  await chooseFile();
  expect(network.sent(UPLOAD)).toHaveLength(3);

  await press('Save');
  // Save was pressed while the second page was still on its way, so there is neither a request nor
  // an alert yet.
  expect([alertText(), network.sent(REPLY)]).toEqual([undefined, []]);
  await pass(60_000);
  expect(alertText()).toBe(t('errorOccurred'));
  act(QVAlert.hide);
  await press('Save');
  expect(network.sent(REPLY)[1]).toMatchObject({ time_line_id: 40, phr_id: 3, attachment_ids: [1, 2] });
});

test("the next lab request does not get the last one's files", async () => {
  network.answer(
    TIMELINE,
    [],
    [40, 41].map((id) => ({ id, time_line_item_type_id: 7 })),
  );
  network.answer(UPLOAD, stored(1));
  await open('Labs');
  const openForm = async (place: number) => {
    // A sheet has left by then.
    await pass(500);
    fireEvent.press(screen.getAllByText('Upload results')[place] ?? screen.root);
    await pass();
  };
  // The file is chosen for request 40 and its form closed; the form opened next belongs to request
  // 41.
  await openForm(0);
  await chooseFile();
  expect(screen.getByText('Uploading complete')).toBeVisible();
  await press('touchable_ic_close_popup');
  await openForm(1);
  // Finding Save first proves that the second form is open, so the missing upload text cannot be
  // due to a missing form.
  expect(screen.getByText('Save')).toBeVisible();
  expect(screen.queryByText('Uploading complete')).toBeNull();
});

// Labs is left by closing the sheet, Uploads by going to another tab and back. In both cases what
// is pressed the second time is a newly mounted button over the same file list.
test.each([
  {
    tab: 'Labs',
    request: REPLY,
    send: 'Save',
    opening: ['Upload results'],
    detour: ['touchable_ic_close_popup'],
  },
  { tab: 'Uploads', request: SHARE, send: 'Submit', opening: [], detour: ['Medications', 'Uploads'] },
])('$tab: leaving and coming back on a slow network sends the files once', async (place) => {
  const { tab, request, send, opening, detour } = place;
  network.answer(TIMELINE, [{ id: 40, time_line_item_type_id: 7 }]);
  network.answer(UPLOAD, stored(1));
  network.answer(request, after(10_000, { comment: 'saved' }));
  await open(tab);
  for (const name of opening) await press(name);
  await chooseFile();
  // For Labs this presses Save, the close button, Upload results and Save again. The request takes
  // ten seconds, so the second Save finds the list still sending and returns at once.
  for (const name of [send, ...detour, ...opening, send]) await press(name);
  await pass(10_000);
  expect(network.sent(request)).toHaveLength(1);
});
