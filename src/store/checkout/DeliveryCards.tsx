/*
 * Draws two cards for the confirmation of a store order: the address with an optional map strip,
 * and the promised delivery time. The address record is turned into a position and into lines of
 * text, and the button hands the wish to change it back to the caller through onModify.
 */
import { View } from 'react-native';

import type { DrugDeliveryAddress } from '#/core/records/store';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { MapView } from '#/platform/place/mapView';
import { orderStyles } from '#/store/orders/orderStyles';
import { IconRow } from '#/store/orders/pieces';
import { knownPosition, positionTexts } from '#/store/orders/position';
import { addressLine, localCity } from '#/store/orders/wording';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

/**
 * Serves as the pin's height and as the margin below it. Together they make a block of 64, centred
 * in the strip of 104: it runs from 20 to 84, and the pin ends at 52, the middle of the map.
 * Changing one without the other would shift the marked place.
 */
const PIN_SIZE = 32;

/** Where and when an order of the store arrives. */
export function DeliveryCards({ address, onModify }: { address: DrugDeliveryAddress; onModify: () => void }) {
  // The defaults stand in for undefined fields. The second entry of street is not shown: the test
  // data keeps coordinates there.
  const { street = [], city, telephone = '' } = address;
  // Without a known position the strip is left out, and the card shows the text alone.
  const position = knownPosition(positionTexts(address));
  const color = themeValue('$primaryColor');
  return (
    <>
      <View style={[orderStyles.card, styles.address]}>
        {position && !Constants.noGoogleServices && (
          <View testID="map_strip" style={styles.map}>
            <MapView isFixed start={position} color={color} />
            <View style={styles.onPlace}>
              <QVImage source="source_icon" tintColor={color} style={styles.pin} />
            </View>
          </View>
        )}
        <View style={[orderStyles.row, styles.lines]}>
          <View style={orderStyles.grow}>
            <Text style={orderStyles.title}>{`${t('myAddressTitle1')}: ${street[0] ?? ''}`}</Text>
            <Text style={orderStyles.text}>{addressLine(localCity(city), street[2], street[3])}</Text>
            <Text style={orderStyles.text}>{`${t('mobile_number')}: ${leftToRight(telephone)}`}</Text>
          </View>
          <TextButton label={t('ModifyAddress')} onPress={onModify} />
        </View>
      </View>
      <View style={orderStyles.card}>
        <IconRow icon="ic_clock_e_commerce" title={t('DeliveryWithinTwoH')}>
          <Text style={[orderStyles.small, styles.warning]}>{t('ByExecutingThisOrder')}</Text>
        </IconRow>
      </View>
    </>
  );
}

const styles = createStyles({
  address: { gap: 0, padding: 0, overflow: 'hidden' },
  lines: { padding: 16, paddingEnd: 8 },
  map: { height: 104, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  // The pin's point, not its middle, marks the place.
  onPlace: { marginBottom: PIN_SIZE },
  pin: { width: PIN_SIZE, height: PIN_SIZE },
  warning: { color: '#A15C00' },
});
