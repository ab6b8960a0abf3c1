import { isNationalNumber, parsePhone, phoneText, typedPhone } from './phoneNumber';

const N = '790000001';

test.each([
  { given: `962 0${N}`, iso2: 'JO', code: '962', number: `0${N}`, sent: `962 ${N}` },
  { given: `+966 ${N}`, iso2: 'SA', code: '966', number: N, sent: `966 ${N}` },
  { given: `962${N}`, iso2: 'JO', code: '962', number: N, sent: `962 ${N}` },
  { given: `+962${N}`, iso2: 'JO', code: '962', number: N, sent: `962 ${N}` },
  { given: `0${N}`, iso2: 'JO', code: '962', number: `0${N}`, sent: `962 ${N}` },
  { given: `962 00${N}`, iso2: 'JO', code: '962', number: `00${N}`, sent: `962 ${N}` },
  { given: '+999 1234567', iso2: undefined, code: '999', number: '1234567', sent: '999 1234567' },
  { given: '962 79 0000001', iso2: 'JO', code: '962', number: '79', sent: '962 79' },
  { given: '', iso2: 'JO', code: '962', number: '', sent: '962 ' },
  { given: '', forced: '966', iso2: 'SA', code: '966', number: '', sent: '966 ' },
  { given: `962${N}`, forced: `962 ${N}`, iso2: 'JO', code: '962', number: N, sent: `962 ${N}` },
  { given: `966 ${N}`, forced: `962${N}`, iso2: 'JO', code: '962', number: N, sent: `962 ${N}` },
  { given: `0${N}`, forced: '962', iso2: 'JO', code: '962', number: `0${N}`, sent: `962 ${N}` },
  { given: N, forced: '000', iso2: 'JO', code: '962', number: N, sent: `962 ${N}` },
])('takes "$given" apart (country fixed by "$forced")', ({ given, forced, iso2, code, number, sent }) => {
  const phone = parsePhone(given, forced);
  expect(phone).toEqual({ iso2, countryCode: code, mobileNumber: number });
  expect(phoneText(phone)).toBe(sent);
});

test.each([
  ['٠٧٩', { mobileNumber: '079' }],
  ['7 ', { mobileNumber: '7 ' }],
  ['7 9', { mobileNumber: '79' }],
  [`\u202A${N}\u202C`, { mobileNumber: N }],
  [`962${N}`, { mobileNumber: N }],
  ['(079) 000\u20110001', { mobileNumber: '0790000001' }],
  ['+966-50.000\u00A00002', { iso2: 'SA', countryCode: '966', mobileNumber: '500000002' }],
  ['+966 50 000 0002', { iso2: 'SA', countryCode: '966', mobileNumber: '500000002' }],
  ['00966500000002', { iso2: 'SA', countryCode: '966', mobileNumber: '500000002' }],
  ['٩٦٦٥٠٠٠٠٠٠٠٢', { iso2: 'SA', countryCode: '966', mobileNumber: '500000002' }],
])('typing "%s" in Jordan gives %j', (text, expected) =>
  expect(typedPhone(text, { iso2: 'JO', countryCode: '962' })).toEqual(expected),
);

test.each([
  ['a Kuwaiti', '965', '96512345'],
  ['an Indian', '91', '9123456789'],
])('%s number that begins like its dialling code keeps all its digits', (_, countryCode, mobileNumber) =>
  expect(typedPhone(mobileNumber, { countryCode })).toEqual({ mobileNumber }),
);

test.each([
  ['123456', false],
  ['1234567', true],
  ['12345678901234', true],
  ['123456789012345', false],
  ['٧٩٠٠٠٠٠٠١', false],
  ['79000-0001', false],
])('"%s" is a number: %s', (text, expected) => expect(isNationalNumber(text)).toBe(expected));
