import type { PlainRouteName } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';

const routes = new Map<number, PlainRouteName>([
  [6, 'QVBmiCalculator'],
  [8, 'QVCalorieIntake'],
  [9, 'QVCalorieIntake'],
  [33, 'QVWaterCalculator'],
  [44, 'QVPregnancyDueDateTool'],
  [62, 'QVOvulationCalculator'],
]);

/** The screen of a calculator that the app has itself; the others are web pages. */
export function getStaticCalculatorByID(id: string | number): PlainRouteName | undefined {
  const route = routes.get(Number.parseInt(String(id), 10));
  return route === 'QVCalorieIntake' && isPregnancyApp() ? undefined : route;
}
