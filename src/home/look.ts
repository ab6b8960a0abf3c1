import { Constants } from '#/core/settings/constants';
import { cardFrame, cardRow } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';

/** Between the screen's edge and all that stands on the home. */
export const GUTTER = 15;

/** The remote configuration may colour the home for a campaign. */
export const accent = (): string => Constants.customPrimaryColor || themeValue('$primaryColor');

/** What the home's cards have in common. */
export const look = createStyles({
  inset: { marginHorizontal: GUTTER },
  section: { gap: 10 },
  card: { ...cardFrame, padding: 16 },
  shadow: { boxShadow: '0 4px 14px rgba(23, 23, 37, 0.1)' },
  ...cardRow,
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  note: { color: '$gray2', fontSize: '$11n', lineHeight: 20 },
  centred: { textAlign: 'center' },
  pressed: { opacity: 0.7 },
});
