import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { inReadingOrder } from '#/ui/leftToRight';
import { nativeDriver } from '#/ui/nativeDriver';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { Benefit } from '../shared/Benefit';
import { packageName } from '../shared/packages';
import { coversMedium } from '../shared/planRules';
import { priceText } from '../shared/prices';
import { benefitLines, type PackageCard } from './packageCards';

export const BENEFITS_HEIGHT = 165;
const SLIDE_MS = 300;

type Props = {
  card: PackageCard;
  selectedPlansList: PlanPaymentOption[];
  isConfigured: boolean;
  /** Otherwise the lines say whose they are, since the button does not buy the card above them. */
  isInView: boolean;
};

/** What the selected package gives, and a warning when it lacks the medium that the member has asked for. */
export function PackageBenefits({ card, selectedPlansList, isConfigured, isInView }: Props) {
  const medium = useAppSelector((state) => state.consultation?.medium);
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const sliding = Animated.timing(shown, { toValue: 1, duration: SLIDE_MS, useNativeDriver: nativeDriver });
    sliding.start();
    return () => sliding.stop();
  }, [shown]);

  const { info, cardForcePlan } = card;
  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [20, 0] });
  return (
    <View>
      {medium && !selectedPlansList.some((option) => coversMedium(option, medium)) ? (
        <View accessibilityLiveRegion="polite" style={styles.warning}>
          <QVImage source="ic_warning_new" tintColor={themeValue('$red4')} style={styles.icon} />
          <Text style={styles.warningText}>{t(`medium_not_available_in_package_${medium}`)}</Text>
        </View>
      ) : null}
      <Animated.View style={[styles.lines, { opacity: shown, transform: [{ translateX }] }]}>
        {!isInView && (
          <View style={styles.heading}>
            <Text style={[styles.name, { color: info.primary_color || themeValue('$gray1') }]}>
              {packageName(info)}
            </Text>
            {cardForcePlan && (
              <Text style={styles.price}>
                {inReadingOrder(`${priceText(cardForcePlan)} · ${card.cardForceDuration}`)}
              </Text>
            )}
          </View>
        )}
        {benefitLines(card, selectedPlansList, isConfigured).map((text) => (
          <Benefit key={text} text={text} color={info.primary_color} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = createStyles({
  lines: { minHeight: BENEFITS_HEIGHT, justifyContent: 'center', gap: 10, paddingVertical: 16 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n' },
  price: { fontFamily: '$fontBoldNew', fontSize: '$13n' },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 16,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$red3',
  },
  icon: { width: 20, height: 20 },
  warningText: { flex: 1, color: '$red4', fontSize: '$11n', lineHeight: 21 },
});
