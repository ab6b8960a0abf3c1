const LEFT_TO_RIGHT_MARK = '\u200E';

/** Tags and entities are passed over. The group is a number that a sign joins to a Latin unit. */
const MEASURE =
  /<[a-z/!][^>]*>|&#?\w+;|(\d(?:[\d.,×–−⁰-⁹¹²³-]|<\/?su[pb]>|&times;){0,40}(?:\/|°|&deg;)(?=[a-zµμ]|&micro;))/gi;

/** In an Arabic line the sign would part the two, so that 10⁹/L showed as L/10⁹ and 25°C as C°25. */
export function withUnitsInOrder(html: string): string {
  return html.replace(MEASURE, (found, measure) => (measure ? LEFT_TO_RIGHT_MARK + found : found));
}
