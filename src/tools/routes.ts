import type { RouteScreens } from '#/core/routes';
import { QVBmiCalculator } from './bmi/QVBmiCalculator';
import { QVCalculatorResult } from './bmi/QVCalculatorResult';
import { QVCalorieIntake } from './calories/QVCalorieIntake';
import { QVCalorieIntakeQuestions } from './calories/QVCalorieIntakeQuestions';
import { QVCalorieIntakeResult } from './calories/QVCalorieIntakeResult';
import { QVCalculatorsList } from './lists/QVCalculatorsList';
import { QVQuizzes } from './lists/QVQuizzes';
import { QVOvulationCalculator } from './ovulation/QVOvulationCalculator';
import { QVMentalHealth } from './self_test/QVMentalHealth';
import { QVWaterCalculator } from './water/QVWaterCalculator';

export const toolRoutes = {
  QVCalculatorsList: () => QVCalculatorsList,
  QVQuizzes: () => QVQuizzes,
  QVBmiCalculator: () => QVBmiCalculator,
  QVCalculatorResult: () => QVCalculatorResult,
  QVCalorieIntake: () => QVCalorieIntake,
  QVCalorieIntakeQuestions: () => QVCalorieIntakeQuestions,
  QVCalorieIntakeResult: () => QVCalorieIntakeResult,
  QVWaterCalculator: () => QVWaterCalculator,
  QVOvulationCalculator: () => QVOvulationCalculator,
  QVMentalHealth: () => QVMentalHealth,
} satisfies RouteScreens;
