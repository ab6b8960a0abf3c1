const LEFT_TO_RIGHT_MARK = '\u200E';

/** A number that a sign joins to a Latin unit. */
const MEASURE = /\d(?:[\d.,×–−⁰-⁹¹²³-]|<\/?su[pb]>|&times;){0,40}(?:\/|°|&deg;)(?=[a-zµμ]|&micro;)/;
const SIGNED = /(?:[+−-]|&minus;)\d+/;
/** The mark stands behind a half too, which has no direction of its own. */
const WITH_FRACTION = /\d+(?:[ \u00A0]|&nbsp;)?(?:[¼-¾⅐-⅞]|&frac\d\d;)/;
/** And before the digits of ".5", which don't draw their point to them. */
const BARE_POINT = /(?<![\w.)\u0621-\u0669])\.(?=[\d٠-٩])/;
/** A dash between two words or numbers is no sign, also in "5 -10". */
const PASSED_OVER = /<[a-z/!][^>]*>|[\wء-ي٠-٩][+−-]|[\d٠-٩][ \u00A0][+−-]|&#?\w+;/;

const NUMBERS = new RegExp(
  `(${MEASURE.source}|${SIGNED.source})|(${WITH_FRACTION.source}|${BARE_POINT.source})|${PASSED_OVER.source}`,
  'gi',
);

/** In an Arabic line 10⁹/L would show as L/10⁹, 25°C as C°25, -20 as 20-, .5 as 5. and 1½ as ½1. */
export function withUnitsInOrder(html: string): string {
  return html.replace(NUMBERS, (found, measure, other) => {
    if (other) return LEFT_TO_RIGHT_MARK + found + LEFT_TO_RIGHT_MARK;
    return measure ? LEFT_TO_RIGHT_MARK + found : found;
  });
}
