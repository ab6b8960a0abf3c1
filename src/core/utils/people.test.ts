import { getGenderKey } from './people';

test.each([0, '0', '', ' ', 'male', 'ذكر'])('"%s" is male', (gender) => {
  expect(getGenderKey(gender)).toBe('male');
});

test.each([1, '1', 'female', 'أنثى', null, undefined])('"%s" is female', (gender) => {
  expect(getGenderKey(gender)).toBe('female');
});
