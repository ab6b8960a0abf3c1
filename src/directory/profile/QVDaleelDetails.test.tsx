import { fireEvent, screen } from '@testing-library/react-native';
import { LocationType } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { showScreen } from '#/testing/screen';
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
  network.answer('GET locations/{id}', { location_type_id: LocationType.doctor, member_id: 5 });
  network.answer('GET locations/elastic-search', []);
  // The second with 71 is the one from before it was moved.
  const visits = [70, 71, 71, 72].map((location_id, place) => ({
    appointment_id: location_id * 10 + place,
    appointment_date: `${location_id === 72 ? 2001 : 2099}-03-0${5 + place} 10:00:00`,
    status: 'pending',
    consultation_type: place === 1 ? 'Video' : 'Walk-in',
    location: { location_id, country: { id: 16, name: 'UAE' } },
  }));
  network.answer('GET appointments', visits);
  await signIn();
  await showScreen(QVDaleelDetails, { contentId: '72' });
  expect(screen.queryByText(t('cancelBooking'))).toBeNull();
  screen.unmount();

  await showScreen(QVDaleelDetails, { contentId: '71' });
  expect(screen.getAllByText('10:00 AM')).toHaveLength(2);
  // The video visit alone goes by the doctor's clock, from anywhere.
  expect(screen.getAllByText('By the clock in UAE')).toHaveLength(1);
  const [, second] = screen.getAllByText(t('cancelBooking'));
  if (second) fireEvent.press(second);
  expect(screen.getByText(/7\s?March 2099/)).toBeTruthy();
});
