/*
 * Runs the preview screen against a scripted network and checks its layout, its retries and what
 * it saves. Each test sets the answer to the patient's read first and then calls open, which signs
 * in and shows the screen for patient 3. The hand-over is set to fail there, so the preview stays
 * on screen after Continue or Save. Where a test keeps a record variable, it plays the server's
 * copy: the handlers change it, and later reads return the new state.
 */
import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { Dimensions, ScrollView } from 'react-native';

import { events } from '#/core/events';
import type { PhrPerson } from '#/core/records/health';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVConsultationPreview } from './QVConsultationPreview';

const DONE = 'PUT consultations/9/done-predefined-question';
/**
 * Weight 0 is deliberate input for the second test, which expects the box to call it not filled.
 * Diabetes is the only disease, so removing it empties that list.
 */
const person: PhrPerson = {
  phr_id: 3,
  gender: 'female',
  age: 30,
  height: 160,
  weight: 0,
  smoker: 'no',
  having_pregnancy: 'yes',
  phrPregnancy: { date_of_last_period_first_day: '2026-08-01' },
  phrDrugs: [{ drug_id: '7007', drug_name: 'Folina' }],
  phrDiseases: [{ phr_disease_id: 6, term_id: 20699, disease_name: 'Diabetes' }],
};

async function open() {
  await signIn({ canAccessService: true, phone_verified: true });
  // Each attempt to move on ends in the alert "Busy", which a test has to close before it goes on.
  network.answer(DONE, status(500, { message: 'Busy' }));
  await showScreen(QVConsultationPreview, {
    id: 9,
    medium: 'Chat',
    questionBody: 'A cough',
    patient: { phrId: 3 },
    haveFollowUp: false,
    linked: true,
    reached: 'answered',
  });
}

const closeAlert = () => act(() => QVAlert.hide());

test('in large texts the button that sends is in sight, whatever the record holds', async () => {
  // A font scale of 1.5 is the large text here. The edit button then belongs in the scrolled part,
  // and Continue outside it.
  jest.spyOn(Dimensions, 'get').mockReturnValue({ width: 390, height: 844, scale: 1, fontScale: 1.5 });
  network.answer('GET phrs/3', person);
  await open();
  const scrolled = within(screen.UNSAFE_getByType(ScrollView));
  expect(scrolled.getByText('Update information')).toBeTruthy();
  expect(scrolled.queryByText('Continue')).toBeNull();
  expect(screen.getByText('Continue')).toBeTruthy();
  // Gives the later tests their normal dimensions back.
  jest.mocked(Dimensions.get).mockRestore();
});

test('a failed read and a failed hand-over can be tried again, and Continue saves nothing', async () => {
  // The first read fails and the second succeeds, which is what the retry button needs.
  network.answer('GET phrs/3', status(500, { message: 'Down' }), {
    ...person,
    having_pregnancy: null,
    phrPregnancy: null,
  });
  await open();
  expect(alertText()).toBe('Down');
  closeAlert();
  await press('btn_connectionFailedRetry');
  expect(screen.getByTestId('secondLabel_1')).toHaveTextContent('Not filled');
  // Nobody has asked about either.
  for (const id of ['noAllergies', 'pregnancy'])
    expect(screen.getByTestId(id)).toHaveTextContent('Not answered');

  await press('Continue');
  expect(alertText()).toBe('Busy');
  closeAlert();
  await press('Continue');
  // Two requests show that the failed hand-over did not block the second press.
  expect(network.sent(DONE)).toHaveLength(2);
  expect(network.sent('PUT phrs/3')).toEqual([]);
});

test('only Save sends what was corrected, and Cancel afterwards does not bring the old one back', async () => {
  let record = person;
  network.answer('GET phrs/3', () => record);
  network.answer('DELETE phr-diseases/6', () => {
    // The server still says 'yes' after the last row is gone, so the 'no' has to come from the
    // preview's own save.
    record = { ...person, phrDiseases: [], having_disease: 'yes' };
    return status(204);
  });
  network.answer('PUT phrs/3', ({ data }) => {
    record = { ...record, ...data };
    return {};
  });
  await open();
  await press('Update information');
  await press('Delete Diabetes');
  // Drops the noted removal, so Diabetes is back without any request.
  await press('Cancel');
  expect(screen.getByText('Diabetes')).toBeOnTheScreen();
  await press('Update information');
  await press('Delete Diabetes');
  await press('Delete Yes');
  // Removing a tag sends nothing until Save is pressed.
  expect(network.sent('DELETE phr-diseases/6')).toEqual([]);
  // Another phone.
  record = { ...record, height: 164, smoker: 'yes' };
  // Height went from 160 to 164 elsewhere during the edit. The save below must contain neither
  // height nor smoker, as the member touched neither.
  await act(async () => void events.emit('cameBack'));
  await press('Save');
  expect(network.sent('PUT phrs/3')).toEqual([{ having_pregnancy: 'no', having_disease: 'no' }]);

  // This alert is about the hand-over; the corrections themselves were saved.
  closeAlert();
  // The view now comes from the record again, which must show the saved state and not the one from
  // before editing.
  await press('Cancel');
  expect(screen.getByText('No diseases')).toBeOnTheScreen();
  expect(screen.getByTestId('pregnancy')).toHaveTextContent('No');
  expect(openScreens()).toHaveLength(1);
});

test('what was added stands there once after it was saved', async () => {
  let record: PhrPerson = { ...person, phrAllergies: [] };
  network.answer('GET phrs/3', () => record);
  network.answer('PUT phrs/3', {});
  // With no search results, the typed text is added as it was written.
  network.answer('GET terms/search', []);
  network.answer('POST phr-allergies', () => {
    record = { ...person, phrAllergies: [{ phr_allergy_id: 4, allergy_name: 'Nuts' }] };
    return { phr_allergy_id: 4 };
  });
  await open();
  await press('Update information');
  await press('addALlergy');
  await pass(1000);
  fireEvent.changeText(screen.getByPlaceholderText(/allerg/i), 'Nuts');
  await pass(1000);
  await press('add_as_written');
  await press('btn_rightButton');
  await pass(1000);
  // Here the entry comes from the working copy alone.
  expect(screen.getAllByText('Nuts')).toHaveLength(1);
  await press('Save');
  await pass(1000);
  closeAlert();
  await pass(1000);
  // Now the record holds the entry too, so it would appear twice if the copy had kept it.
  expect(screen.getAllByText('Nuts')).toHaveLength(1);
});
