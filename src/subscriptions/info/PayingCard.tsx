import { getPaymentCards } from '#/core/endpoints/subscriptions';
import { navigate } from '#/core/navigation';
import type { Subscription } from '#/core/records/subscriptions';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dayOf } from '#/core/utils/days';
import { sayCard } from '#/payments/shared/sayCard';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { paidUntil } from '../shared/nextPayment';
import { CARD_PROCESSOR, isStoppedHere, paymentTypeOf } from '../shared/planRules';

type Props = {
  subscription?: Subscription | null;
  /** Only whether it can still pay. */
  isBrief?: boolean;
};

export const PayingCard = (props: Props) =>
  paymentTypeOf(props.subscription) === CARD_PROCESSOR && <SavedCard {...props} />;

/** Of several cards nobody tells which one pays. */
function SavedCard({ subscription, isBrief }: Props) {
  const cards = useReply(() => getPaymentCards()).data ?? [];
  const paysOn = isStoppedHere(subscription) ? paidUntil(subscription) : '';
  const ending = paysOn === '' ? [] : cards.filter((card) => sayCard(card, dayOf(paysOn).toDate()).isOver);
  const [only, ...others] = cards.map((card) => sayCard(card));
  if (!only) return null;
  const names = listed(ending.map((card) => sayCard(card).name));
  return (
    <>
      {!isBrief && others.length === 0 && <Text style={styles.note}>{`${only.name}\n${only.expiry}`}</Text>}
      {ending.length > 0 && (
        <Text style={[styles.note, styles.warning]}>
          {ending.length === cards.length
            ? t('cardEndsBeforePayment', dayText(paysOn))
            : t('oneCardEndsBeforePayment', dayText(paysOn), names)}
        </Text>
      )}
      {!isBrief && paysOn !== '' && (
        <QVButton
          secondary
          label={t('account_suspended_popup_update')}
          onPress={() => navigate('QVCreditCardPayment', { updatePaymentInfo: true })}
          containerStyle={styles.update}
        />
      )}
    </>
  );
}

const styles = createStyles({
  note: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  warning: { color: '$red4' },
  update: { marginTop: 8 },
});
