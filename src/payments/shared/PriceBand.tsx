import { View } from 'react-native';

import { whoseAccount } from '#/account/shared/whoseAccount';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { extractFrequency } from '#/subscriptions/shared/extractFrequency';
import { PaymentAfter } from '#/subscriptions/shared/Price';
import { planName } from '#/subscriptions/shared/packages';
import { planGives } from '#/subscriptions/shared/planGives';
import { renews } from '#/subscriptions/shared/planRules';
import { isCouponWasted, moneyText, priceToday } from '#/subscriptions/shared/prices';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = { title?: string; plan?: Partial<PlanPaymentOption> };

/** What is bought, what it costs now, and what comes after that. */
export function PriceBand({ plan = {}, title = planName(plan) }: Props) {
  const price = moneyText(priceToday(plan));
  const note = plan.promotion?.message;
  if (!title && !price) return null;
  return (
    <View testID="price_band" style={styles.band}>
      <View style={styles.row}>
        <View style={styles.facts}>
          {title ? <Text style={styles.title}>{title}</Text> : null}
          {price !== '' && <Text style={styles.total}>{`${t('theTotal')}  ${leftToRight(price)}`}</Text>}
        </View>
        {note ? <Text style={styles.note}>{note}</Text> : null}
      </View>
      {price !== '' && (
        <>
          {!renews(plan) && <Text style={styles.detail}>{extractFrequency(plan)}</Text>}
          <Text style={styles.detail}>{planGives(plan)}</Text>
          <PaymentAfter plan={plan} style={styles.detail} />
          <Text style={styles.detail}>{t('familySharesAccount', whoseAccount())}</Text>
          {isCouponWasted(plan) && <Text style={styles.detail}>{t('couponLostOnTrial')}</Text>}
        </>
      )}
    </View>
  );
}

/** The same for the member's own plan, where its card is charged again. A free trial is not given twice. */
export function RenewedPlan() {
  const plan = useAppSelector((state) => state.loggedUser?.subscription?.subscriptionPlan);
  // Who no longer wants it would read that the price is taken in any case.
  if (!plan) return null;
  return <PriceBand title={t('ifPaidNow', planName(plan))} plan={{ ...plan, promotion: undefined }} />;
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
  detail: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
