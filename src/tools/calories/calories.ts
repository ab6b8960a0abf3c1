import type { TextKey } from '#/core/text/translate';

export const activityLevels = {
  1: { title: 'sedentary', subtitle: 'sedentarySubTitle', factor: 1.2 },
  2: { title: 'light', subtitle: 'lightSubTitle', factor: 1.375 },
  3: { title: 'moderate', subtitle: 'moderateSubTitle', factor: 1.465 },
  4: { title: 'activeCalorie', subtitle: 'activeCalorieSubTitle', factor: 1.55 },
  5: { title: 'veryActive', subtitle: 'veryActiveSubTitle', factor: 1.725 },
  6: { title: 'extraActivity', subtitle: 'extraActivitySubTitle', factor: 1.9 },
} as const;

export type Activity = keyof typeof activityLevels;

/** In years, kilograms and centimetres. */
export type CalorieAnswers = {
  age: number;
  gender: 'male' | 'female';
  weight: number;
  height: number;
  activity: Activity;
};

export type CalorieRow = {
  title: TextKey;
  /** Kilograms a week. */
  lose: number;
  /** Kilocalories a day. */
  bmr: number;
  /** Of what keeps the weight, which is 1. */
  percentage: number;
};

const KILOCALORIES_A_KILOGRAM = 7700;

const goals = [
  { title: 'maintainWeight', lose: 0 },
  { title: 'lightWeightLoss', lose: 0.25 },
  { title: 'regularWeightLoss', lose: 0.5 },
  { title: 'severeWeightLoss', lose: 1 },
] as const;

/** What the body burns at rest, by the revised Harris-Benedict equation. */
function basalRate({ gender, weight, height, age }: CalorieAnswers): number {
  return gender === 'male'
    ? 88.362 + 13.397 * weight + 4.799 * height - 5.677 * age
    : 447.593 + 9.247 * weight + 3.098 * height - 4.33 * age;
}

function calculateWeightLossCalories(total: number, lose: number): number {
  return total - (lose * KILOCALORIES_A_KILOGRAM) / 7;
}

/** For somebody small and old the formula gives 78 calories a day, and less than none. */
const LEAST_OFFERED = 800;

/** Who expects a child is shown no way to lose weight. */
export function calorieRows(answers: CalorieAnswers, isExpecting = false): CalorieRow[] {
  const total = basalRate(answers) * activityLevels[answers.activity].factor;
  return goals
    .filter(({ lose }) => lose === 0 || !(isExpecting && answers.gender === 'female'))
    .map((goal) => {
      const exact = calculateWeightLossCalories(total, goal.lose);
      return { ...goal, bmr: Math.round(exact), percentage: exact / total };
    })
    .filter(({ bmr }) => bmr >= LEAST_OFFERED);
}
