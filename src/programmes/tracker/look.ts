import { createStyles } from '#/core/theme/styles';

/** What the tracker's screens have in common. */
export const look = createStyles({
  page: { flex: 1, backgroundColor: '$backgroundBlue' },
  card: { gap: 12, padding: 16, borderRadius: 16, backgroundColor: 'white' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  note: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: 12,
  },
  grow: { flex: 1, minWidth: 100 },
  centred: { textAlign: 'center' },
});
