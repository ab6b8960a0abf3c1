import { EMAIL, KNOWN_EMAIL } from './emailRule';

test.each([
  ['amal@gmail.com', true],
  // Providers whose names are nearly those of others.
  ['amal@mail.com ', true],
  ['amal@ymail.com', true],
  ['amal@clinic.gov.om', true],
  ['amal@gmial.com', false],
  ['amal@hotmial.com', false],
  ['amal@gmail.con', false],
  ['amal@gmail.comm ', false],
])('%s is taken for a new address: %s', (address, isTaken) => {
  expect(new RegExp(EMAIL).test(address)).toBe(isTaken);
  expect(new RegExp(KNOWN_EMAIL).test(address)).toBe(true);
});
