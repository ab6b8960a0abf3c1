/*
 * Shows the profile with prepared network answers and checks what hangs on the doctor's id. A link
 * brings that id as a text while the records hold numbers, so '71' has to match 71 both among the
 * similar doctors and among the booked visits.
 */
import { screen } from '@testing-library/react-native';
import { LocationType } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVDaleelDetails } from './QVDaleelDetails';

test('a doctor is not among the others of the same specialty', async () => {
  Constants.COUNTRY_CODE = 'JO';
  const specialty = { specialty_id: 4, name: 'Paediatrics' };
  network.answer('GET locations/71', { location_type_id: LocationType.doctor, specialty });
  network.answer(
    'GET locations/elastic-search',
    [70, 71, 72].map((id) => ({ id, name_en: `Dr ${id}` })),
  );
  // A link names the doctor by a text.
  await showScreen(QVDaleelDetails, { contentId: '71' });
  expect(screen.getAllByText(/^Dr /).map(({ props }) => props.children)).toEqual(['Dr 70', 'Dr 72']);
});

test('whoever comes by a link finds the visit that is booked with this doctor, and can cancel it', async () => {
  // The pattern answers for whichever id is asked, so it serves both profiles opened below.
  network.answer('GET locations/{id}', { location_type_id: LocationType.doctor, member_id: 5 });
  network.answer('GET locations/elastic-search', []);
  // The visit with 72 lies in 2001 and the other two in 2099. The profile of 72 must therefore
  // offer nothing to cancel, although a pending visit with that doctor exists.
  const visits = [70, 71, 72].map((location_id) => ({
    appointment_id: location_id * 10,
    appointment_date: `${location_id === 72 ? 2001 : 2099}-03-05 10:00:00`,
    status: 'pending',
    location: { location_id },
  }));
  network.answer('GET appointments', visits);
  await signIn();
  await showScreen(QVDaleelDetails, { contentId: '72' });
  expect(screen.queryByText(t('cancelBooking'))).toBeNull();
  screen.unmount();

  await showScreen(QVDaleelDetails, { contentId: '71' });
  await press(t('cancelBooking'));
  expect(screen.getByText('2099-03-05')).toBeTruthy();
});
