import type { Samples } from './sample';

export const toolSamples = {
  QVCalculatorsList: {},
  QVQuizzes: {},
  QVBmiCalculator: {},
  QVCalculatorResult: { params: () => ({ result: 22.857, height: 175, weight: 70 }) },
  QVCalorieIntake: {},
  QVCalorieIntakeQuestions: {},
  QVCalorieIntakeResult: {
    params: () => ({ result: { gender: 'female', age: 34, weight: 62, height: 164, activity: 2 } }),
  },
  QVWaterCalculator: {},
  QVOvulationCalculator: {},
  QVMentalHealth: {},
} satisfies Samples;
