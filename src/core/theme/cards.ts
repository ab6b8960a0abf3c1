/** The white card with its thin edge. A style spreads it and adds its own spacing. */
export const cardFrame = {
  borderRadius: 16,
  borderWidth: 1,
  borderColor: '$gray6',
  backgroundColor: 'white',
} as const;

/** A row whose text takes the rest. What stands beside it goes below it where large letters need the whole row. */
export const cardRow = {
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: 12,
  },
  grow: { flex: 1, flexBasis: 100, maxWidth: '100%' },
} as const;

/** The styles of a screen that is a column of cards. A feature's sheet spreads them and adds its own. */
export const cardScreen = {
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  card: { ...cardFrame, gap: 12, padding: 16 },
  ...cardRow,
  touchable: { minHeight: 44 },
  pressed: { opacity: 0.6 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$13n', lineHeight: 25 },
  centred: { textAlign: 'center' },
} as const;
