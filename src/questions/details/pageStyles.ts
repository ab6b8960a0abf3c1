import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';

/** What the sections of a question's page have in common. */
export const pageStyles = createStyles({
  card: { ...cardFrame, gap: 10, padding: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  body: { fontSize: '$14n', lineHeight: 28 },
  note: { color: '$gray3', fontSize: '$11n', lineHeight: 21 },
});
