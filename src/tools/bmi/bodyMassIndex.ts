/** Of centimetres and kilograms, not rounded. One division keeps a result that lies on a class's limit exact. */
export const bodyMassIndex = (height: number, weight: number): number =>
  (weight * 10_000) / (height * height);

/** Below these centimetres and kilograms the classes say nothing: they are made for adults. */
const LEAST_OF_ADULTS = { height: 120, weight: 25 };

export const isOfAdult = (height: number, weight: number): boolean =>
  height >= LEAST_OF_ADULTS.height && weight >= LEAST_OF_ADULTS.weight;

export const withOneDecimal = (bmi: number): string => (Math.round(bmi * 10) / 10).toFixed(1);
