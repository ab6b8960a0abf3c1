import { createStyles } from '#/core/theme/styles';

/** What the inbox, the details and the banners have in common. */
export const recordStyles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  column: { gap: 16 },
  card: {
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  tinted: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  touchable: { minHeight: 44 },
  pressed: { opacity: 0.6 },
  grow: { flex: 1 },
  line: { height: 1, backgroundColor: '$gray6' },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 25 },
  small: { color: '$gray3', fontSize: '$11n', lineHeight: 21 },
  link: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 25 },
  centred: { textAlign: 'center' },
  icon: { width: 20, height: 20 },
  smallButton: { minHeight: 44, paddingHorizontal: 14, paddingVertical: 6 },
  smallLabel: { fontSize: '$13n' },
});
