import { Constants } from '#/core/settings/constants';
import { loginNumber } from './loginNumber';

test.each([
  { country: 'JO', field: '962 0790000001', number: '962790000001' },
  { country: 'JO', field: '20 1234567', number: '962201234567' },
  { country: 'JO', field: '966 500000002', number: '966500000002' },
  { country: 'JO', field: '962 12345678901234', number: '96212345678901234' },
  { country: 'JO', field: '٩٦٢ ٠٧٩٠٠٠٠٠٠١', number: '962790000001' },
  { country: 'XX', field: '962 0790000001', number: '9620790000001' },
])('a user in $country signs in with "$field" as $number', async ({ country, field, number }) => {
  Constants.COUNTRY_CODE = country;
  expect(await loginNumber(field)).toBe(number);
});
