/*
 * Draws the front or the back of a bank card from the strings it is given, and keeps no state. The
 * caller decides which face shows and formats number and expiry beforehand. Both faces share one
 * base style, so the card keeps its width and least height when it turns.
 */
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { arabicNum } from '#/core/utils/numbers';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = {
  /**
   * Comes with the blanks between its groups already in place; an empty number is drawn as four
   * groups of dots.
   */
  number: string;
  holder: string;
  /**
   * Drawn as it comes, for example 2031/07, and blank until a date is chosen.
   */
  expiry: string;
  cvv: string;
  icon?: IconName;
  isFlipped: boolean;
};

/** A card that shows what is typed. Screen readers have the fields. */
export function CardPicture({ number, holder, expiry, cvv, icon, isFlipped }: Props) {
  // The back needs nothing but the code, so the other values wait until the card is turned again.
  if (isFlipped) {
    return (
      <View testID="creditBack" aria-hidden style={styles.card}>
        <View style={styles.stripe} />
        <View style={styles.cvvBox}>
          <Text {...asDrawn} style={styles.cvv}>
            {cvv}
          </Text>
        </View>
      </View>
    );
  }
  // Only the front takes the padding of `styles.front`. On the back it would keep the stripe from
  // reaching both edges of the card.
  return (
    <View testID="creditBG" aria-hidden style={[styles.card, styles.front]}>
      <View style={styles.row}>
        <View style={styles.chip} />
        {icon && (
          <View style={styles.badge}>
            <QVImage source={icon} style={styles.brand} />
          </View>
        )}
      </View>
      <Text {...asDrawn} numberOfLines={1} style={styles.number}>
        {leftToRight(arabicNum(number) || '•••• •••• •••• ••••')}
      </Text>
      <View style={styles.row}>
        <View style={styles.holder}>
          <Text {...asDrawn} style={styles.label}>
            {t('creditCardHolderName')}
          </Text>
          <Text {...asDrawn} numberOfLines={1} style={styles.value}>
            {holder}
          </Text>
        </View>
        <View>
          <Text {...asDrawn} style={styles.label}>
            {t('Expirydate')}
          </Text>
          <Text {...asDrawn} style={styles.value}>
            {expiry}
          </Text>
        </View>
      </View>
    </View>
  );
}

/** The picture repeats what stands in the fields, which grow. */
const asDrawn = { maxFontSizeMultiplier: 1 };

/**
 * `value` has a least height equal to its line height, 24, so an empty holder or expiry takes the
 * same room as a filled one and the card does not jump at the first letter.
 */
const styles = createStyles({
  card: {
    width: '100%',
    maxWidth: 320,
    minHeight: 176,
    alignSelf: 'center',
    borderRadius: 16,
    backgroundColor: '$gray2',
  },
  front: { justifyContent: 'space-between', padding: 16 },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  chip: { width: 42, height: 32, borderRadius: 6, backgroundColor: '$yellow2' },
  badge: {
    width: 52,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: 'white',
  },
  brand: { width: 32, height: 32 },
  number: {
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    letterSpacing: 2,
    textAlign: 'center',
  },
  holder: { flex: 1 },
  label: { color: '$gray5', fontSize: '$10n' },
  value: { minHeight: 24, color: 'white', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  stripe: { height: 40, marginTop: 24, backgroundColor: '$gray1' },
  cvvBox: {
    width: 72,
    minHeight: 36,
    alignSelf: 'flex-end',
    justifyContent: 'center',
    margin: 20,
    borderRadius: 6,
    backgroundColor: 'white',
  },
  cvv: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
});
