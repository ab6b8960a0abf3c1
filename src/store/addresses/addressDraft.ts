import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import { isSameName } from '#/core/text/matchesTyped';
import type { Position } from '#/platform/place/positionAnswer';
import { knownPosition } from '#/store/orders/position';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import type { FoundAddress } from '#/store/shared/geocoding';

/** What of an address the pickers and the map can change. */
export type Whereabouts = {
  /** Without an id it was typed, or is not among the cities. */
  city: { id?: number; name: string; name_en?: string };
  area: string;
  coords?: Position;
};

export function whereaboutsOfOpener({ selectedCity, selectedArea, coords }: AddressFormParams): Whereabouts {
  return { city: selectedCity ?? { name: '' }, area: selectedArea?.name ?? '', coords: coords ?? undefined };
}

export function whereaboutsOfSaved(saved: DrugDeliveryAddress, cities: DeliveryCity[] = []): Whereabouts {
  const city = cityNamed(saved.city, cities);
  return {
    city: city ? { ...city, name: city.name_ar } : { name: saved.city ?? '' },
    area: saved.region?.region ?? '',
    coords: knownPosition(saved),
  };
}

export function cityNamed(name: string, cities: DeliveryCity[] = []): DeliveryCity | undefined {
  return cities.find(({ name_en, name_ar }) => name_en === name || isSameName(name_ar, name));
}

/** What the map does not know stays as it is, but for an area of another city. */
export function withFound(last: Whereabouts, { city, area }: FoundAddress): Whereabouts {
  if (!city) return last;
  return { ...last, city, area: area?.name ?? (city.id === last.city.id ? last.area : '') };
}

/** A picked city goes by its English name, any other by what its field shows. */
export const cityText = ({ city }: Whereabouts): string => city.name_en || city.name.trim();
