import { useEffect, useState } from 'react';
import { Animated, View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { nativeDriver } from '#/ui/frame/nativeDriver';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { Benefit } from '../shared/Benefit';
import { coversMedium } from '../shared/planRules';
import { benefitLines, type PackageCard } from './packageCards';

export const BENEFITS_HEIGHT = 165;
const SLIDE_MS = 300;

type Props = {
  card: PackageCard;
  selectedPlansList: PlanPaymentOption[];
  isConfigured: boolean;
};

/** What the selected package gives, and a warning when it lacks the medium that the member has asked for. */
export function PackageBenefits({ card, selectedPlansList, isConfigured }: Props) {
  const medium = useAppSelector((state) => state.consultation?.medium);
  const [shown] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const sliding = Animated.timing(shown, { toValue: 1, duration: SLIDE_MS, useNativeDriver: nativeDriver });
    sliding.start();
    return () => sliding.stop();
  }, [shown]);

  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [20, 0] });
  return (
    <View>
      {medium && !selectedPlansList.some((option) => coversMedium(option, medium)) ? (
        <View style={styles.warning}>
          <QVImage source="ic_warning_new" tintColor={themeValue('$red4')} style={styles.icon} />
          <AnnouncedText style={styles.warningText}>
            {t(`medium_not_available_in_package_${medium}`)}
          </AnnouncedText>
        </View>
      ) : null}
      <Animated.View style={[styles.lines, { opacity: shown, transform: [{ translateX }] }]}>
        {benefitLines(card, selectedPlansList, isConfigured).map((text) => (
          <Benefit key={text} text={text} color={card.info.primary_color} />
        ))}
      </Animated.View>
    </View>
  );
}

const styles = createStyles({
  lines: { minHeight: BENEFITS_HEIGHT, justifyContent: 'center', gap: 10, paddingVertical: 16 },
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
