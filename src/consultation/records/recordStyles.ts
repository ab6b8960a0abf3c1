import { cardScreen } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';

/** What the inbox, the details and the banners have in common. */
export const recordStyles = createStyles({
  ...cardScreen,
  column: { gap: 16 },
  tinted: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  line: { height: 1, backgroundColor: '$gray6' },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  small: { color: '$gray3', fontSize: '$11n', lineHeight: 21 },
  link: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 25 },
  icon: { width: 20, height: 20 },
  smallButton: { minHeight: 44, paddingHorizontal: 14, paddingVertical: 6 },
  smallLabel: { fontSize: '$13n' },
});
