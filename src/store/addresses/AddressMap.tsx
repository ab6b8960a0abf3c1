import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import type { DeliveryCity } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { MapView } from '#/platform/place/mapView';
import type { MapHandle } from '#/platform/place/mapViewProps';
import type { Position } from '#/platform/place/positionAnswer';
import type { FoundAddress } from '#/store/shared/geocoding';
import { myPosition, offerLocationSettings } from '#/store/shared/myPosition';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVImage } from '#/ui/icons/QVImage';
import { PlaceSearch } from './PlaceSearch';
import { useFoundAddress } from './useFoundAddress';

export const MAP_HEIGHT = 350;
const PIN = 30;
/** In degrees: a map that was moved to a place rests a few dots beside it. */
const BESIDE = 0.0001;

const isBeside = (one: Position, other?: Position): boolean =>
  other !== undefined &&
  Math.abs(one.latitude - other.latitude) < BESIDE &&
  Math.abs(one.longitude - other.longitude) < BESIDE;

type Props = {
  /** Where the order goes. */
  position?: Position;
  /** The member has said where the order goes, so it does not start at the phone. */
  isPlaced: () => boolean;
  cities?: DeliveryCity[];
  onPosition: (position: Position, isByHand: boolean) => void;
  onFound: (address: FoundAddress) => void;
};

/** The map of the address form: what lies under its pin is where the order goes. */
export function AddressMap({ position, isPlaced, cities, onPosition, onFound }: Props) {
  const map = useRef<MapHandle>(null);
  const userLocation = useRef<Position>(undefined);
  // A map also comes to rest where it was first drawn, which nobody has chosen.
  const wasMoved = useRef(false);
  const [chosen, setChosen] = useState<Position>();

  useFoundAddress(chosen, cities, onFound);

  const shown = useRef(position);
  useEffect(() => {
    if (position) return;
    // Another place was picked. The map rests anew as its screen comes back, and only a drag says where that is.
    shown.current = undefined;
    wasMoved.current = false;
  }, [position]);

  const choose = ({ latitude, longitude }: Position, isByHand = true) => {
    const next = { latitude, longitude };
    shown.current = next;
    setChosen(next);
    onPosition(next, isByHand);
  };
  const changeLocation = (next?: Position, isByHand = true) => {
    if (!next) return;
    wasMoved.current = true;
    map.current?.moveTo(next);
    choose(next, isByHand);
  };
  /** The phone's position may come late, and then gives way to the member's own choice. */
  const startAt = (phone?: Position) => {
    if (!isPlaced() && !wasMoved.current) changeLocation(phone, false);
  };
  const goToPhone = async () =>
    changeLocation(userLocation.current ?? (await myPosition(offerLocationSettings)));

  return (
    <View style={styles.block}>
      <MapView
        ref={map}
        start={position}
        color={themeValue('$primaryColor')}
        onReady={async () => !isPlaced() && startAt(await myPosition())}
        onPhonePosition={(phone) => {
          userLocation.current = phone;
          startAt(phone);
        }}
        onDrag={() => {
          wasMoved.current = true;
        }}
        onRest={(centre) => wasMoved.current && !isBeside(centre, shown.current) && choose(centre)}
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
      <PlaceSearch onPlace={(found) => changeLocation(found)} />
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
