/*
 * Lists the member's saved cards as rows to pay with, followed by a row for adding one. The caller
 * gets just the id of the chosen card and does the charging.
 */
import { View } from 'react-native';

import { getPaymentCards } from '#/core/endpoints/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { hasExpired } from '#/payments/card/cardRules';
import { MethodRow } from '#/payments/shared/MethodRow';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { leftToRight } from '#/ui/text/leftToRight';

type Props = { onChoose: (cardId: number) => void; onAdd: () => void };

/** When the list can't be read, a new card is still a way to pay. */
export function SavedCards({ onChoose, onAdd }: Props) {
  // Empty while the answer is under way as well as when it fails, so the row for a new card is
  // there from the start.
  const { data = [] } = useReply(() => getPaymentCards());
  // Drops empty entries and those without an id: the id is the row's key and the only thing
  // `onChoose` hands on.
  const cards = data.filter((card) => card?.qvo_checkout_details_id);
  // A Visa card ending in 1234 reads "1234-xxxx Visa", kept in that order in Arabic too. An
  // expired card stays in the list but is disabled.
  return (
    <>
      {cards.map((card) => (
        <MethodRow
          key={card.qvo_checkout_details_id}
          testID={`saved_card_${card.qvo_checkout_details_id}`}
          label={leftToRight(`${card.card_last_4_digits}-xxxx ${card.payment_brand}`)}
          note={t('card_expires_on', `${card.card_expiry_month}/${card.card_expiry_year}`)}
          icon={
            <QVImage
              source={card.payment_brand === 'Visa' ? 'ic_newS_visa' : 'ic_master'}
              style={styles.brand}
            />
          }
          disabled={hasExpired(
            { year: String(card.card_expiry_year), month: String(card.card_expiry_month) },
            new Date(),
          )}
          onPress={() => onChoose(card.qvo_checkout_details_id)}
        />
      ))}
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
