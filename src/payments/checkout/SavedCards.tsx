import { View } from 'react-native';

import { getPaymentCards } from '#/core/endpoints/subscriptions';
import type { SavedCard } from '#/core/records/payments';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MethodRow } from '#/payments/shared/MethodRow';
import { sayCard } from '#/payments/shared/sayCard';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';

type Props = { onPay: (card: SavedCard) => void; onAdd: () => void };

/** When the list can't be read, a new card is still a way to pay. */
export function SavedCards({ onPay, onAdd }: Props) {
  const { data = [] } = useReply(() => getPaymentCards());
  const cards = data.filter((card) => card?.qvo_checkout_details_id);
  return (
    <>
      {cards.map((card) => {
        const { name, isOver, expiry } = sayCard(card);
        return (
          <MethodRow
            key={card.qvo_checkout_details_id}
            testID={`saved_card_${card.qvo_checkout_details_id}`}
            disabled={isOver}
            label={name}
            note={expiry}
            icon={
              <QVImage
                source={card.payment_brand === 'Visa' ? 'ic_newS_visa' : 'ic_master'}
                style={styles.brand}
              />
            }
            onPress={() => onPay(card)}
          />
        );
      })}
      <MethodRow
        testID="add_card"
        label={t('add_new_credit_card')}
        icon={
          <View style={styles.disc}>
            <QVImage source="ic_plusNew" tintColor="white" style={styles.plus} />
          </View>
        }
        onPress={onAdd}
      />
    </>
  );
}

const styles = createStyles({
  brand: { width: 36, height: 36 },
  disc: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '$primaryColor',
  },
  plus: { width: 18, height: 18 },
});
