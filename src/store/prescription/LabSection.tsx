import { View } from 'react-native';
import type { PrescribedLab } from '#/core/records/orders';
import { Constants } from '#/core/settings/constants';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { orderStyles } from '#/store/orders/orderStyles';
import { Heading, Lined } from '#/store/orders/pieces';
import { amountText } from '#/store/orders/wording';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { Text } from '#/ui/text/Text';

type Props = { labs: PrescribedLab[]; onToggle: (lab: PrescribedLab) => void };

export function LabSection({ labs, onToggle }: Props) {
  return (
    <>
      <Heading text={t('recommendationLabs')} hint={t('selectLabsToOrder')} />
      <View style={[orderStyles.card, styles.card]}>
        <Lined>
          {labs.map((lab) => (
            <View key={lab.sku}>
              <QVCheckBox
                testID={`lab_${lab.sku}`}
                label={localName(lab)}
                checked={Boolean(lab.checked)}
                disabled={Boolean(lab.disabled)}
                valueChanged={() => onToggle(lab)}
              />
              <Price {...lab} />
            </View>
          ))}
        </Lined>
      </View>
    </>
  );
}

function Price({ local_price = 0, local_currency, disabled }: PrescribedLab) {
  const discount = disabled ? undefined : Constants.LABS_DISCOUNT;
  const fullPrice = amountText(local_price, local_currency);
  return (
    <View style={styles.price}>
      {discount ? (
        <Text accessibilityLabel={t('priceBefore', fullPrice)} style={[orderStyles.small, styles.struck]}>
          {fullPrice}
        </Text>
      ) : null}
      <Text style={disabled ? orderStyles.text : orderStyles.strong}>
        {discount ? amountText(local_price * discount, local_currency) : fullPrice}
      </Text>
      {disabled ? <Text style={orderStyles.error}>{t('notAvailable')}</Text> : null}
    </View>
  );
}

const styles = createStyles({
  card: { gap: 6, paddingVertical: 6 },
  // Under the label, past the box.
  price: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    columnGap: 10,
    paddingStart: 34,
    paddingBottom: 8,
  },
  struck: { textDecorationLine: 'line-through' },
});
