import { openWebAddress } from '#/core/links/openWebAddress';
import type { DirectoryLocation } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';

export type Position = { latitude: string; longitude: string };

/** A place that was never put on the map has empty values, or 0 for both. */
export function positionOf(place: DirectoryLocation): Position | undefined {
  const latitude = String(place.latitude ?? '').trim();
  const longitude = String(place.longitude ?? '').trim();
  const isKnown = [latitude, longitude].every((degrees) => degrees && Number.isFinite(Number(degrees)));
  return isKnown && (Number(latitude) || Number(longitude)) ? { latitude, longitude } : undefined;
}

export function openMap({ latitude, longitude }: Position): void {
  openWebAddress(`${deployment.mapsAddress}/maps/search/?api=1&zoom=15&query=${latitude},${longitude}`);
}

/** There is no picture without the key of the map service. */
export function mapPicture({ latitude, longitude }: Position): string | undefined {
  if (!Constants.GMK) return undefined;
  const point = `${latitude},${longitude}`;
  const view = `center=${point}&zoom=12&size=400x400&sensor=false&markers=color:green%7Clabel:%7C${point}`;
  return `${deployment.staticMapsAddress}/maps/api/staticmap?${view}&key=${Constants.GMK}`;
}
