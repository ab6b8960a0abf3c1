import { Image, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { orderStyles } from '#/store/orders/orderStyles';
import { RadioMark } from '#/store/orders/pieces';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { Brand } from './drugs';

type Props = {
  brand: Brand;
  currency: string;
  isChosen: boolean;
  onChoose: () => void;
  onStep: (step: 'plus' | 'min') => void;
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
        <Quantity brand={brand} onStep={onStep} />
        {isSold && <Text style={orderStyles.strong}>{`${brand.price.toFixed(2)} ${currency}`}</Text>}
      </View>
    </View>
  );
}

function Quantity({ brand, onStep }: Pick<Props, 'brand' | 'onStep'>) {
  if (!brand.availableInMagento || brand.legal_status === 'Prescription') {
    const note = t(brand.availableInMagento ? 'QuantityRecipeOnly' : 'medicineIsNotAvailable');
    return <Text style={[orderStyles.small, orderStyles.grow]}>{note}</Text>;
  }
  return (
    <View style={styles.stepper}>
      <IconButton
        testID={`plus_${brand.id}`}
        icon="ic_plusNew"
        label={t('raiseQuantity')}
        tintColor={themeValue('$primaryColor')}
        onPress={() => onStep('plus')}
      />
      <Text testID={`quantity_${brand.id}`} style={orderStyles.title}>
        {brand.quantity}
      </Text>
      <IconButton
        testID={`minus_${brand.id}`}
        icon="ic_minusNew"
        label={t('lowerQuantity')}
        tintColor={themeValue(brand.quantity > 1 ? '$primaryColor' : '$gray4')}
        onPress={() => onStep('min')}
      />
    </View>
  );
}

const styles = createStyles({
  faded: { opacity: 0.3 },
  picture: { width: 36, height: 36, borderRadius: 6 },
  amounts: { justifyContent: 'space-between', paddingStart: 36 },
  stepper: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 10,
    backgroundColor: '$gray8',
  },
});
