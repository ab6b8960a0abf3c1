import { isPregnancyApp } from '#/core/settings/edition';

const routes = new Map([
  [6, 'QVBmiCalculator'],
  [8, 'QVCalorieIntake'],
  [9, 'QVCalorieIntake'],
  [33, 'QVWaterCalculator'],
  [44, 'QVPregnancyDueDateTool'],
  [62, 'QVOvulationCalculator'],
]);

/** The screen of a calculator that the app has itself; the others are web pages. */
export function getStaticCalculatorByID(id: string | number): string | undefined {
  const route = routes.get(Number.parseInt(String(id), 10));
  return route === 'QVCalorieIntake' && isPregnancyApp() ? undefined : route;
}
