import { createStyles } from '#/core/theme/styles';

/** What the lists of this folder have in common. */
export const listStyles = createStyles({
  page: { flex: 1, backgroundColor: '$backGroundColor' },
  rows: { paddingBottom: 40 },
  row: { marginHorizontal: 16, marginTop: 12 },
  title: { margin: 16, marginBottom: 0, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
