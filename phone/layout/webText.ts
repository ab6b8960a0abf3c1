/** A colour as the app hands it to a phone: a number of alpha, red, green and blue. */
export function colourOf(value: unknown): string | undefined {
  if (typeof value !== 'number') return undefined;
  const [red, green, blue] = [16, 8, 0].map((shift) => (value >>> shift) & 255);
  return `rgba(${red}, ${green}, ${blue}, ${(value >>> 24) / 255})`;
}

export const escaped = (text: string) =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');

/** Rules for a `style` attribute. A number counts points. */
export const css = (rules: Record<string, string | number | undefined>) =>
  Object.entries(rules)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}: ${typeof value === 'number' ? `${value}px` : escaped(String(value))}`)
    .join('; ');
