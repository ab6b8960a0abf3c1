import type { NewAddress } from '#/core/records/orders';
import type { DrugDeliveryAddress } from '#/core/records/store';
import type { Position } from '#/platform/place/positionAnswer';

type Degrees = number | string | null | undefined;

/** Nothing where a half is missing, and for "0", "0": so an address is saved that has no position. */
export function knownPosition(place: { latitude?: Degrees; longitude?: Degrees } = {}): Position | undefined {
  const latitude = Number.parseFloat(String(place.latitude));
  const longitude = Number.parseFloat(String(place.longitude));
  const isUnknown = Number.isNaN(latitude + longitude) || (latitude === 0 && longitude === 0);
  return isUnknown ? undefined : { latitude, longitude };
}

/** An address's own position, or else that of its attributes. The texts are empty where it has neither. */
export function positionTexts(address: DrugDeliveryAddress | NewAddress) {
  const attributes = ('custom_attributes' in address && address.custom_attributes) || [];
  const read = (name: 'latitude' | 'longitude') =>
    address[name] || attributes.find(({ attribute_code }) => attribute_code === name)?.value || '';
  return { latitude: read('latitude'), longitude: read('longitude') };
}
