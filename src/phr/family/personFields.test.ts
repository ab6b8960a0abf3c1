/*
 * Pins down what `personFields` sends for a filled-in form: how names are split, which gender
 * wins, how digits and dates are written, and when a field is left out. Leaving a field out and
 * sending it empty mean different things here, so several tests check for the key itself and not
 * only its value.
 */
import { countryInfo } from '#/core/countries/countries';
import { type PersonForm, personFields, saudiFormOf } from './personFields';

/**
 * Has no `nationalId` or `address` at all, which stands for a form that never asked for them.
 */
const form: PersonForm = {
  name: 'Ali Sami',
  birthDate: '2020-03-09',
  relation: 6,
  gender: 'male',
  deliveryMethod: '',
};

// Each row changes the base form and names only the fields it is about. Relations 3 and 1 decide
// the gender themselves; 7 does not, so the chosen one is kept.
test.each([
  [
    'further names stay in the whole',
    { name: ' Ali  Sami Nasser ' },
    { first_name: 'Ali', last_name: 'Sami' },
  ],
  [
    'names of two words stay whole',
    { name: 'عبد الرحمن عبد الله حداد' },
    { first_name: 'عبد الرحمن', last_name: 'عبد الله' },
  ],
  ['one name', { name: 'Ali' }, { name: 'Ali', first_name: 'Ali', last_name: '' }],
  ['a wife is a woman, whatever was stored', { relation: 3 }, { gender: 'female' }],
  ['a father is a man', { relation: '1', gender: 'female' as const }, { gender: 'male' }],
  ['any other relative is what was chosen', { relation: 7, gender: 'female' as const }, { gender: 'female' }],
  ['digits of an Arabic keyboard', { birthDate: '٢٠٢٠-٠٣-٠٩' }, { date_of_birth: '2020-03-09' }],
  ['no birth date', { birthDate: '' }, { date_of_birth: '' }],
])('%s', (_, change, expected) => {
  expect(personFields({ ...form, ...change })).toMatchObject(expected);
});

test('only what is known is sent', () => {
  const known = ['name', 'first_name', 'last_name', 'date_of_birth', 'gender', 'phr_relation_type_id'];
  // Compares the keys in order, so an optional field that slips in as undefined or empty fails the
  // test.
  expect(Object.keys(personFields(form))).toEqual(known);
  const full = {
    ...form,
    nationality: countryInfo('SA') ?? undefined,
    nationalId: '١٢٣٤٥٦٧٨٩٠',
    address: 'Riyadh',
    deliveryMethod: 'normal',
  };
  expect(personFields(full, { imageLink: 'https://example.com/ali.jpg' })).toMatchObject({
    nationality_id: countryInfo('SA')?.country_id,
    national_no: '1234567890',
    address: 'Riyadh',
    imageURL: 'https://example.com/ali.jpg',
    delivery_method: 'normal',
  });
});

test('an emptied id or address is taken away, but only where it was asked for', () => {
  const stored = { national_no: '1234567890', address: 'Riyadh' };
  // The blank id is trimmed to an empty text. That is sent only if the server has a value to take
  // away, so the same form without `stored` sends neither field.
  const emptied = { ...form, nationalId: ' ', address: '' };
  expect(personFields(emptied, stored)).toMatchObject({ national_no: '', address: '' });
  for (const fields of [personFields(emptied), personFields(form, stored)]) {
    expect(fields).not.toHaveProperty('national_no');
    expect(fields).not.toHaveProperty('address');
  }
});

test('"use the member’s address" sends none, so the stored one stays', () => {
  const stored = { phr_id: 3, address: 'Riyadh' };
  const asStored = { ...form, ...saudiFormOf(stored) };
  expect(personFields(asStored, stored)).toHaveProperty('address', 'Riyadh');
  // The address is still in the form here; `livesWithMember` alone keeps it from being sent.
  expect(personFields({ ...asStored, livesWithMember: true }, stored)).not.toHaveProperty('address');
});
