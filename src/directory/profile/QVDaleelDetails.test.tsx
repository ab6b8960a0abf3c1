import { screen } from '@testing-library/react-native';
import { LocationType } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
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
