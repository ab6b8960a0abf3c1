import { Constants } from '#/core/settings/constants';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { dayAfter } from '../tracker/readings';
import { tellDangerIn } from './tellDanger';

const PRESSURE = 345;
const SUGAR = 302;
const TITRE = 309;

beforeEach(async () => {
  Constants.ProductionMode = true;
  await signIn();
  network.answer('GET labs', [{ qvo_lab_id: SUGAR, labUnit: { unit: 'mg/dL' } }]);
  await show();
});

test.each([
  [PRESSURE, '195/125', 0, /call a doctor now/],
  [PRESSURE, '122/76', 0, undefined],
  [TITRE, '1/320', 0, undefined],
  [TITRE, '42', 0, undefined],
  [SUGAR, '42', 0, /take sugar/],
  [SUGAR, '3.1', 0, /take sugar/],
  [SUGAR, '5.5', 0, undefined],
  // The largest that a meter shows in mmol/L, and the smallest in mg/dL.
  [SUGAR, '33.3', 0, /call a doctor now/],
  [SUGAR, '35', 0, /take sugar/],
  [SUGAR, '420', 0, /call a doctor now/],
  [SUGAR, '42', -1, undefined],
])('the result of test %d, %s, without a unit, %d days from today: %s', async (id, result, days, advice) => {
  await tellDangerIn(14, { id, title: '' }, { result, lab_date: dayAfter(days) }, true);
  if (advice) expect(alertText()).toMatch(advice);
  else expect(alertText()).toBeUndefined();
});
