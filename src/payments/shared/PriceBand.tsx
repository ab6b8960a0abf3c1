import { View } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { today } from '#/core/utils/days';
import { extractFrequency } from '#/subscriptions/shared/extractFrequency';
import { planName } from '#/subscriptions/shared/packages';
import { priceToPay } from '#/subscriptions/shared/prices';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';

type Props = { title?: string; plan?: Partial<PlanPaymentOption> };

/** What is bought, and what it costs now: nothing for a free trial, and less with a coupon. */
export function PriceBand({ plan = {}, title = planName(plan) }: Props) {
  const { promotion, currency = '' } = plan;
  const price = promotion ? '0.0' : priceToPay(plan);
  const note = promotion?.message;
  const hasPrice = !Number.isNaN(price);
  if (!title && !hasPrice) return null;
  return (
    <View testID="price_band" style={styles.band}>
      <View style={styles.row}>
        <View style={styles.facts}>
          {title ? <Text style={styles.title}>{title}</Text> : null}
          {hasPrice && <Text style={styles.total}>{`${t('theTotal')}  ${price}  ${currency}`}</Text>}
        </View>
        {note ? <Text style={styles.note}>{note}</Text> : null}
      </View>
      {promotion && <Text style={styles.renewal}>{renewalNote(plan)}</Text>}
    </View>
  );
}

/** The same for the member's own plan, where its card is charged again. A free trial is not given twice. */
export function RenewedPlan() {
  const plan = useAppSelector((state) => state.loggedUser?.subscription?.subscriptionPlan);
  return <PriceBand plan={{ ...plan, promotion: undefined }} />;
}

/** When the free trial ends, and what is charged from then on. */
function renewalNote(plan: Partial<PlanPaymentOption>): string {
  const renewal = today().add(plan.promotion?.number_of_days ?? 0, 'day');
  return t(
    'creditCardFormPromotionDescription',
    priceToPay(plan),
    plan.currency,
    extractFrequency(plan),
    dayText(renewal.format('YYYY-MM-DD')),
  );
}

const styles = createStyles({
  band: {
    gap: 4,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 12,
    backgroundColor: '$gray7',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  facts: { flex: 1, gap: 4 },
  title: { color: '$gray2', fontSize: '$14n' },
  total: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  note: { maxWidth: '40%', color: '$primaryDark', fontFamily: '$fontBoldNew', fontSize: '$12n' },
  renewal: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
