import { getGenderKey, givenName } from './people';

test.each([0, '0', '', ' ', 'male', 'ذكر'])('"%s" is male', (gender) => {
  expect(getGenderKey(gender)).toBe('male');
});

test.each([1, '1', 'female', 'أنثى', null, undefined])('"%s" is female', (gender) => {
  expect(getGenderKey(gender)).toBe('female');
});

test.each([
  [' ليان حداد', 'ليان'],
  ['عبد الله حداد', 'عبد الله'],
  ['Abd Alrahman Haddad', 'Abd Alrahman'],
  ['Abdullah Haddad', 'Abdullah'],
  ['نور الدين حداد', 'نور الدين'],
  ['Nour El-Din Haddad', 'Nour El-Din'],
  ['أبو بكر حداد', 'أبو بكر'],
  ['أم عادل حسن', 'أم عادل'],
  ['علي عبد الله', 'علي'],
  ['', undefined],
])('"%s" is called "%s"', (name, given) => {
  expect(givenName(name)).toBe(given);
});
