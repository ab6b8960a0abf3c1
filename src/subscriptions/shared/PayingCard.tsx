import { getPaymentCards } from '#/core/endpoints/subscriptions';
import { navigate } from '#/core/navigation';
import type { SavedCard } from '#/core/records/payments';
import type { Subscription } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { dayOf } from '#/core/utils/days';
import { sayCard } from '#/payments/shared/sayCard';
import { QVButton } from '#/ui/buttons/QVButton';
import { useReply } from '#/ui/hooks/useReply';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { paidUntil } from './nextPayment';
import { CARD_PROCESSOR, isStoppedHere, paymentTypeOf } from './planRules';

type Props = {
  subscription?: Subscription | null;
  /** Only whether it can still pay. */
  isBrief?: boolean;
};

export const PayingCard = (props: Props) =>
  paymentTypeOf(props.subscription) === CARD_PROCESSOR &&
  (!props.isBrief || isStoppedHere(props.subscription)) && <LastCard {...props} />;

/** One that was replaced stays among them. The service puts the card that was used last first, and it pays. */
function LastCard({ subscription, isBrief }: Props) {
  const { data: cards = [], failure, reload } = useReply(() => getPaymentCards());
  // That of a wallet may not be among them.
  const [last, ...others] = cards;
  const lines = cards.map((card) => `${sayCard(card).name}\n${sayCard(card).expiry}`);
  const paysOn = isStoppedHere(subscription) ? paidUntil(subscription) : '';
  const willFail = (card: SavedCard) => paysOn !== '' && sayCard(card, dayOf(paysOn).toDate()).isOver;
  return (
    <>
      {!isBrief && failure && !last && <LoadFailed onRetry={reload} />}
      {!isBrief && last && (
        <Text style={styles.note}>
          {(others.length > 0 ? [t('savedCards'), ...lines] : lines).join('\n')}
        </Text>
      )}
      {last && willFail(last) && (
        <Text style={[styles.note, styles.warning]}>
          {others.every(willFail)
            ? t('cardEndsBeforePayment', dayText(paysOn))
            : t('oneCardEndsBeforePayment', dayText(paysOn), sayCard(last).name)}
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
