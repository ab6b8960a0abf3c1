import { Constants } from '#/core/settings/constants';
import { getStaticCalculatorByID } from './calculators';

test('the pregnancy edition leaves the calorie calculator to the web site', () => {
  expect(['8', 9, 62, 7].map(getStaticCalculatorByID)).toEqual([
    'QVCalorieIntake',
    'QVCalorieIntake',
    'QVOvulationCalculator',
    undefined,
  ]);
  Constants.forcePregnancy = true;
  expect(['8', 62].map(getStaticCalculatorByID)).toEqual([undefined, 'QVOvulationCalculator']);
});
