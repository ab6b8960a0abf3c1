import { links } from '#/platform/links/links';
import { speak } from '#/testing/app';
import { locationProfile } from './locationProfile';
import { locationRows } from './locationRows';

test.each([
  ['51.5', ' -0.12 ', { latitude: '51.5', longitude: '-0.12' }],
  ['0', '0.0', undefined],
  ['31.9', '', undefined],
  ['31.9', '35&query=elsewhere', undefined],
])('the position of %j and %j', (latitude, longitude, position) => {
  expect(locationProfile({ latitude, longitude }).position).toEqual(position);
});

test.each([
  ['en', '09:00 AM - 05:30 PM'],
  ['ar', '9:00 صباحاً - 5:30 مساءً'],
] as const)('the week begins on Monday and lists only the days with both times (%s)', (language, value) => {
  speak(language);
  const locationWorkingHours = {
    sunday_from: '09:00',
    sunday_to: '17:30',
    monday_from: '09:00:00',
    monday_to: '17:30:00',
    friday_from: '09:00',
  };
  expect(locationProfile({ locationWorkingHours }).workingHours).toEqual([
    { label: 'monday', value },
    { label: 'sunday', value },
  ]);
});

test.each([
  [{ member_id: 7 }, true],
  [{ member_id: 7, availableAppointmentTypes: [] }, false],
  [{ availableAppointmentTypes: ['Video'] }, false],
])('%j can be booked: %s', (place, allowed) => {
  expect(locationProfile(place).allowAppointment).toBe(allowed);
});

test.each([
  [{ face_book: 'http://facebook.com/clinic' }, 'http://facebook.com/clinic'],
  [{ face_book: 'facebook.com/clinic' }, 'https://facebook.com/clinic'],
  [{ twitter: 'clinic' }, 'https://twitter.com/clinic'],
  [{ website: 'clinic.example.com:8080/a' }, 'https://clinic.example.com:8080/a'],
  [{ website: 'intent://scan' }, undefined],
  [{ instagram: 'javascript:alert(1)' }, undefined],
  [{ email: 'a@example.com?bcc=b' }, 'mailto:a@example.com%3Fbcc%3Db'],
  [{ phone_1: '', phone_2: '06 555 0100' }, 'tel:065550100'],
])('%j opens %s', (place, address) => {
  const open = jest.spyOn(links, 'open').mockResolvedValue().mockClear();
  locationRows(place, () => {})[0]?.action?.();
  expect(open.mock.calls).toEqual(address ? [[address]] : []);
});

test.each([
  ['en', 'King Hussein St.', 'King Hussein St.'],
  ['en', '', 'شارع الملك حسين'],
  ['ar', 'King Hussein St.', 'شارع الملك حسين'],
] as const)('the way to the map is there in either language (%s, %j)', (language, address_en, details) => {
  speak(language);
  const rows = locationRows({ address: 'شارع الملك حسين', address_en }, () => {});
  expect(rows).toMatchObject([{ details }]);
});
