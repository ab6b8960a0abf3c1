import { Image, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { orderStyles } from '#/store/orders/orderStyles';
import { RadioMark } from '#/store/orders/pieces';
import { amountText } from '#/store/orders/wording';
import { Quantity } from '#/store/products/Quantity';
import { Pressable } from '#/ui/buttons/Pressable';
import { Subject } from '#/ui/buttons/Subject';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { Brand } from './drugs';

type Props = {
  brand: Brand;
  currency: string;
  isChosen: boolean;
  onChoose: () => void;
  onStep: (step: 'plus' | 'minus') => void;
};

export function BrandRow({ brand, currency, isChosen, onChoose, onStep }: Props) {
  const isSold = brand.availableInMagento;
  return (
    <View style={!isSold && styles.faded}>
      <Pressable
        testID={`brand_${brand.id}`}
        accessibilityRole="radio"
        aria-checked={isChosen}
        disabled={!isSold}
        onPress={onChoose}
        style={[orderStyles.row, orderStyles.touchable]}
      >
        <View style={orderStyles.icon}>{isSold && <RadioMark isChosen={isChosen} />}</View>
        <Text style={[orderStyles.title, orderStyles.grow]}>{inReadingOrder(brand.trade_name ?? '')}</Text>
        {brand.imageUrl ? (
          <Image aria-hidden source={{ uri: brand.imageUrl }} resizeMode="contain" style={styles.picture} />
        ) : null}
      </Pressable>
      <View style={[orderStyles.row, styles.amounts]}>
        {isSold && brand.legal_status !== 'Prescription' ? (
          <Subject value={brand.trade_name ?? ''}>
            <Quantity value={brand.quantity} place={`_${brand.id}`} onStep={onStep} />
          </Subject>
        ) : (
          <Text style={[orderStyles.small, orderStyles.grow]}>
            {t(isSold ? 'QuantityRecipeOnly' : 'medicineIsNotAvailable')}
          </Text>
        )}
        {isSold && <Text style={orderStyles.strong}>{amountText(brand.price, currency)}</Text>}
      </View>
    </View>
  );
}

const styles = createStyles({
  faded: { opacity: 0.3 },
  picture: { width: 36, height: 36, borderRadius: 6 },
  amounts: { justifyContent: 'space-between', paddingStart: 36 },
});
