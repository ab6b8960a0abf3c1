/** Of centimetres and kilograms, not rounded. One division keeps a result that lies on a class's limit exact. */
export const bodyMassIndex = (height: number, weight: number): number =>
  (weight * 10_000) / (height * height);

export const withOneDecimal = (bmi: number): string => (Math.round(bmi * 10) / 10).toFixed(1);
