import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dayText } from '#/ui/text/dayText';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { amountText, type PlanSummary } from './planSummary';

export function PriceLine({ info }: { info: PlanSummary }) {
  if (Number(info.price) === 0) return null;
  return (
    <Text style={styles.price}>
      {inReadingOrder(`${leftToRight(amountText(info))} / ${t(info.frequency)}`)}
    </Text>
  );
}

export function RenewalLine({ info }: { info: PlanSummary }) {
  const day = dayText(info.renewalDate);
  if (!day) return null;
  const line = info.afterTrial
    ? t('freeUntilThen', day, leftToRight(info.afterTrial), t(info.frequency).toLowerCase())
    : `${t(info.planStatus)} ${day}`;
  return <Text style={styles.renewal}>{line}</Text>;
}

const styles = createStyles({
  price: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  renewal: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
