import { createStyles } from '#/core/theme/styles';

/** What the screens of an order have in common, from the prescription to the history. */
export const orderStyles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  column: { gap: 12 },
  card: {
    gap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  touchable: { minHeight: 44 },
  pressed: { opacity: 0.6 },
  grow: { flex: 1 },
  heading: { marginTop: 8, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 25 },
  small: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  strong: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  error: { color: '$red4', fontSize: '$13n', lineHeight: 25 },
  centred: { textAlign: 'center' },
  icon: { width: 24, height: 24 },
});
