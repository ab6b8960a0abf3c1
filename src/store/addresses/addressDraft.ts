import type { DeliveryCity, DrugDeliveryAddress } from '#/core/records/store';
import { isSameName } from '#/core/text/matchesTyped';
import type { Position } from '#/platform/positionAnswer';
import { knownPosition } from '#/store/orders/position';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import type { FoundAddress } from '#/store/shared/geocoding';

export type Chosen = Pick<Partial<Whereabouts>, 'city' | 'area'>;

/** What of an address the pickers and the map can change. */
export type Whereabouts = {
  /** Without an id it was typed, or is not among the cities. */
  city: { id?: number; name: string; name_en?: string };
  area: string;
  /** Where the pin is. `pinOf` tells whether it counts. */
  coords?: Position;
  /** For which place it was set, where the person has chosen another. `null` once they have moved it: then it is meant. */
  pinnedFor?: Pick<Whereabouts, 'city' | 'area'> | null;
};

/** By the person's own word. */
export const withChosen = (last: Whereabouts, chosen: Chosen): Whereabouts => ({
  ...last,
  pinnedFor: last.pinnedFor === undefined ? { city: last.city, area: last.area } : last.pinnedFor,
  ...chosen,
});

/**
 * A pin that somebody else has set would lead the parcel to the place before. Where that has no known area, the one that
 * is chosen may be its own, unless the pin `isGuess`: a new address may lie anywhere, and its map starts at the phone.
 */
export function pinOf(
  { city, area, coords, pinnedFor }: Whereabouts,
  isGuess: boolean,
): Position | undefined {
  if (!pinnedFor) return coords;
  const isOtherCity = (city.id ?? city.name) !== (pinnedFor.city.id ?? pinnedFor.city.name);
  const isOtherArea = area && (pinnedFor.area || isGuess) && area !== pinnedFor.area;
  return isOtherCity || isOtherArea ? undefined : coords;
}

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

/** A picked city goes by its English name, one that the map has found by its Arabic one, any other as it was typed. */
export const cityText = ({ city }: Whereabouts): string => city.name_en || city.name.trim();
