import { useRef, useState } from 'react';
import { View } from 'react-native';

import type { DeliveryCity } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import type { Position } from '#/platform/positionAnswer';
import { MapView } from '#/platform/views/mapView';
import type { MapHandle } from '#/platform/views/mapViewProps';
import type { FoundAddress } from '#/store/shared/geocoding';
import { myPosition, offerLocationSettings } from '#/store/shared/myPosition';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';
import { PlaceSearch } from './PlaceSearch';
import { useFoundAddress } from './useFoundAddress';

export const MAP_HEIGHT = 350;
const PIN = 30;

type Props = {
  start?: Position;
  /** A saved address stays where it is until the member moves it. */
  isEditing: boolean;
  cities?: DeliveryCity[];
  onPosition: (position: Position) => void;
  onFound: (address: FoundAddress) => void;
};

/** The map of the address form: what lies under its pin is where the order goes. */
export function AddressMap({ start, isEditing, cities, onPosition, onFound }: Props) {
  const map = useRef<MapHandle>(null);
  const userLocation = useRef<Position>(undefined);
  // A map also comes to rest where it was first drawn, which nobody has chosen.
  const wasMoved = useRef(false);
  const [chosen, setChosen] = useState<Position>();

  useFoundAddress(chosen, cities, onFound);

  const choose = ({ latitude, longitude }: Position) => {
    setChosen({ latitude, longitude });
    onPosition({ latitude, longitude });
  };
  const changeLocation = (position?: Position) => {
    if (!position) return;
    wasMoved.current = true;
    map.current?.moveTo(position);
    choose(position);
  };
  /** The phone's position may come late, and then gives way to the member's own choice. */
  const startAt = (position?: Position) => {
    if (!isEditing && !wasMoved.current) changeLocation(position);
  };
  const goToPhone = async () =>
    changeLocation(userLocation.current ?? (await myPosition(offerLocationSettings)));

  return (
    <View style={styles.block}>
      <MapView
        ref={map}
        start={start}
        color={themeValue('$primaryColor')}
        onReady={async () => !isEditing && startAt(await myPosition())}
        onPhonePosition={(position) => {
          userLocation.current = position;
          startAt(position);
        }}
        onDrag={() => {
          wasMoved.current = true;
        }}
        onRest={(centre) => wasMoved.current && choose(centre)}
      />
      <View style={styles.pin}>
        <QVImage source="source_icon" tintColor={themeValue('$primaryColor')} style={{ size: PIN }} />
      </View>
      <IconButton
        icon="my_location"
        label={t('myLocation')}
        size={24}
        tintColor={themeValue('$primaryColor')}
        onPress={goToPhone}
        style={styles.locate}
      />
      <PlaceSearch onPlace={changeLocation} />
    </View>
  );
}

const styles = createStyles({
  block: { height: MAP_HEIGHT, marginBottom: 16, overflow: 'hidden', backgroundColor: '$gray7' },
  // Its tip, not its middle, stands on the centre.
  pin: { position: 'absolute', top: MAP_HEIGHT / 2 - PIN, alignSelf: 'center', pointerEvents: 'none' },
  locate: {
    position: 'absolute',
    bottom: 16,
    end: 16,
    borderRadius: 22,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.16)',
  },
});
