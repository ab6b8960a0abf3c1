import { Constants } from '#/core/settings/constants';
import { readTyped } from './typedReading';

const PRESSURE = { qvo_lab_id: 345 };
const WEIGHT = { qvo_lab_id: 304, unit: 'kg', min_result: 20, max_result: '250' };
const SUGAR = { qvo_lab_id: 302, unit: 'mg/dL' };
const SUGAR_IN_RANGE = { ...SUGAR, min_result: 20, max_result: 600 };
const SUGAR_IN_MMOL = { qvo_lab_id: 302, unit: 'mmol/L' };

beforeEach(() => {
  Constants.ProductionMode = true;
});

test.each([
  [PRESSURE, '120/80', ['120/80']],
  [PRESSURE, '١٢٠ / ٨٠ ', ['120/80']],
  [PRESSURE, '60/30', ['60/30']],
  [PRESSURE, '300/200', ['300/200']],
  [PRESSURE, '20/13', ['200/130']],
  [PRESSURE, '14/9', ['140/90']],
  [PRESSURE, '12,5/80', ['125/80']],
  [PRESSURE, '301/80', []],
  [PRESSURE, '120/29', []],
  [PRESSURE, '80/120', []],
  [PRESSURE, '120/1.80', []],
  [PRESSURE, '140', []],
  [WEIGHT, '20', ['20']],
  [WEIGHT, '٦٢٫٥', ['62.5']],
  [WEIGHT, '250.5', []],
  [WEIGHT, '1.2.3', []],
  [SUGAR, '130', ['130']],
  [SUGAR, '98.5', ['98.5']],
  [SUGAR, '7.2', ['130']],
  [SUGAR, '30.5', ['549']],
  [SUGAR, '9', ['162']],
  [SUGAR, '22', ['22', '396']],
  [SUGAR, '2,50', ['45', '250']],
  [SUGAR, '4.5', ['81', '450']],
  [SUGAR, '2', ['36', '200']],
  [SUGAR, '0.55', ['55']],
  [SUGAR, '0.9', ['20', '90']],
  [SUGAR, 'lo', ['20']],
  [SUGAR, 'Low', []],
  [SUGAR, '1200', []],
  [SUGAR_IN_RANGE, '15', ['20', '270']],
  [SUGAR_IN_RANGE, '700', ['600']],
  [SUGAR_IN_RANGE, 'HI', ['600']],
  [SUGAR_IN_MMOL, 'HI', ['33.3']],
  [SUGAR_IN_MMOL, '7.2', ['7.2']],
  [SUGAR_IN_MMOL, '2.5', ['2.5', '13.9']],
  [SUGAR_IN_MMOL, '130', ['7.2']],
  [SUGAR_IN_MMOL, '22', ['1.2', '22']],
])('in %j, %s can mean %j', (tracker, typed, results) => {
  const { meanings, problem } = readTyped(typed, tracker);
  expect(meanings.map(({ result }) => result)).toEqual(results);
  expect(problem === undefined).toBe(results.length > 0);
});
