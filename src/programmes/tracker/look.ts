import { cardRow } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';

/** What the tracker's screens have in common. */
export const look = createStyles({
  page: { flex: 1, backgroundColor: '$backgroundBlue' },
  card: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: 'white' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  note: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  ...cardRow,
  centred: { textAlign: 'center' },
});
