/*
 * Follows each height and weight through all three functions: the BMI they give is then put in its
 * class and marked on a scale with bands of 100.
 */
import { bmiClass, bmiOf, spotIndicator } from './bmi';

test.each([
  [160, 47.36, 18.5, 3, 100],
  [160, 48.4, 18.9, 2, 106.15],
  [160, 64, 25, 2, 200],
  [160, 66.3, 25.9, 1, 218],
  [160, 76.8, 30, 1, 300],
  [160, 83.2, 32.5, 0, 350],
  [160, 102.4, 40, 0, 393],
  [160, 46.08, 18, 3, 97.3],
])('%d cm and %d kg are a BMI of %d, of class %d, marked at %d', (height, weight, bmi, place, offset) => {
  expect(bmiOf(height, weight)).toBe(bmi);
  expect(bmiClass(bmi)).toBe(place);
  expect(spotIndicator(bmi, 100)).toBeCloseTo(offset, 1);
});
