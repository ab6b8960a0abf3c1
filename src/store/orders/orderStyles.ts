import { cardScreen } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';

/** What the screens of an order have in common, from the prescription to the history. */
export const orderStyles = createStyles({
  ...cardScreen,
  column: { gap: 12 },
  heading: { marginTop: 8, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  small: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  strong: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  error: { color: '$red4', fontSize: '$13n', lineHeight: 25 },
  icon: { width: 24, height: 24 },
});
