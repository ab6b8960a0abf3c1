/*
 * Draws one package as a carousel card, with name, description and logo above, and the duration or
 * trial message and the price below. It first settles on a single payment option to stand for the
 * package; the pill, the prices and the trial sentence are all taken from that option. Colours
 * come from the package's record, with a fallback where a field is empty. A package without any
 * option draws nothing.
 */
import { Image, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { extractFrequency } from '../shared/plans/extractFrequency';
import { bySort } from '../shared/plans/extractPlansList';
import { Price } from '../shared/plans/Price';
import { packageDescription, packageName } from '../shared/plans/packages';
import { firstPrice, fullPrice, moneyText, priceToday } from '../shared/plans/prices';
import type { PackageCard } from './packageCards';

export const CARD_HEIGHT = 180;

type Props = { card: PackageCard; planConfigurationAction: boolean };

/** One package in the carousel. */
export function QVCardPackage({ card, planConfigurationAction }: Props) {
  const { info } = card;
  // A forced plan wins, then the default duration, then the first by bySort of all the options
  // that card.plans holds under its keys. flat() makes a new array, so sorting it leaves the order
  // of the card's own lists alone.
  const option =
    card.cardForcePlan ?? card.defaultDuration ?? Object.values(card.plans).flat().sort(bySort)[0];
  // With neither a forced plan nor a default, and with empty plans, index 0 gives undefined;
  // everything below reads from the option.
  if (!option) return null;

  // An empty text_color falls back to white as well as a missing one, which ?? would not do.
  const ink = { color: info.text_color || 'white' };
  const accent = info.tabs_color || themeValue('$primaryColor');
  // The presence of a promotion is enough: one with an empty message still counts as a trial, and
  // its pill then shows the frequency on the accent colour.
  const isTrial = Boolean(option.promotion);
  const { amount, currency } = fullPrice(option);
  // A full price of 9 with a first price of 4.5 makes this true; equal amounts leave the struck
  // price out. The struck price also needs planConfigurationAction.
  const isLowered = firstPrice(option).amount !== amount;
  // Quotes the full price, even where the first one is lower. It is built for each option but
  // drawn only for a trial.
  const afterTrial = t('cardBottomPromotionDescription', amount, currency, extractFrequency(option));

  return (
    <View
      testID={`package_${info.qvo_package_id}`}
      style={[styles.card, { backgroundColor: info.primary_color || accent }]}
    >
      {info.background ? <Image source={{ uri: serviceUrl(info.background) }} style={styles.ground} /> : null}
      <View style={styles.head}>
        <View style={styles.names}>
          <Text accessible={false} style={[styles.name, ink]}>
            {packageName(info)}
          </Text>
          <Text style={[styles.small, ink]}>{packageDescription(info)}</Text>
        </View>
        {info.logo ? (
          <Image source={{ uri: serviceUrl(info.logo) }} resizeMode="contain" style={styles.logo} />
        ) : null}
      </View>
      <View>
        <View style={styles.terms}>
          <View style={styles.duration}>
            <View style={[styles.pill, isTrial && { backgroundColor: accent }]}>
              <Text style={[styles.pillText, isTrial ? ink : { color: accent }]}>
                {option.promotion?.message || extractFrequency(option)}
              </Text>
            </View>
          </View>
          <View style={styles.prices}>
            {planConfigurationAction && isLowered && (
              <View style={styles.oldPrice}>
                <Text testID="oldPrice" style={[styles.small, ink]}>
                  {moneyText(fullPrice(option))}
                </Text>
                <View style={styles.strike} />
              </View>
            )}
            <Price price={priceToday(option)} style={[styles.price, ink]} />
          </View>
        </View>
        {isTrial && <Text style={[styles.small, ink]}>{inReadingOrder(afterTrial)}</Text>}
      </View>
    </View>
  );
}

const styles = createStyles({
  card: {
    flexGrow: 1,
    minHeight: CARD_HEIGHT,
    justifyContent: 'space-between',
    gap: 4,
    paddingHorizontal: 18,
    paddingVertical: 16,
    borderRadius: 20,
    overflow: 'hidden',
  },
  ground: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 },
  head: { flexDirection: 'row', gap: 8 },
  names: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  small: { fontSize: '$11n', lineHeight: 19 },
  logo: { width: 40, height: 34 },
  terms: { flexDirection: 'row', alignItems: 'flex-end', gap: 8 },
  duration: { flex: 1, flexDirection: 'row', paddingBottom: 4 },
  pill: {
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: 16,
    backgroundColor: 'white',
  },
  pillText: { fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 20 },
  prices: { alignItems: 'flex-end' },
  price: { fontSize: '$26n', lineHeight: 36 },
  oldPrice: { justifyContent: 'center' },
  strike: {
    position: 'absolute',
    start: -2,
    end: -2,
    height: 1.5,
    backgroundColor: '#FF6B6B',
    transform: [{ rotate: '-12deg' }],
  },
});
