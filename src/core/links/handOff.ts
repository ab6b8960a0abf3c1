/** The campaign of an install link by which the main edition hands its member over to the pregnancy edition. */
export const HAND_OFF_CAMPAIGN = 'pregnancy_Instal_Redirect_Campaign';

/** Between a field and its value, and between two fields. Installed apps read this form, which escapes nothing. */
const TO_VALUE = 'X.X';
const TO_FIELD = 'Y.Y';
const NOTHING = 'null';

export type EditionHandOff = [field: string, value: unknown][];

export function encodeHandOff(handOff: EditionHandOff): string {
  return handOff.map(([name, value]) => `${name}${TO_VALUE}${value ?? NOTHING}`).join(TO_FIELD);
}

export function decodeHandOff(text: string): Record<string, string> {
  const fields = text.split(TO_FIELD).map((field) => {
    const [name = '', ...value] = field.split(TO_VALUE);
    return [name, value.join(TO_VALUE)];
  });
  return Object.fromEntries(fields.filter(([, value]) => value !== NOTHING));
}
