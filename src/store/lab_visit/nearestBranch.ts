import type { LabBranch, OrderPlace } from '#/core/records/orders';
import type { Position } from '#/platform/place/positionAnswer';
import { knownPosition } from '#/store/orders/position';
import { LAB_CITIES, labCityCentre } from '#/store/orders/servedCities';

/** In kilometres, around the middle of a city. */
const CITY_RADIUS = 50;
const MILES_A_DEGREE = 60 * 1.1515;
const UNITS_A_MILE: Record<string, number | undefined> = { K: 1.609344, N: 0.8684 };

const radians = (degrees: number) => (Math.PI * degrees) / 180;

/** The distance between two points by the spherical law of cosines: in kilometres, nautical or statute miles. */
export function checkNearestBranch(
  lat1: number,
  lon1: number,
  lat2: number,
  lon2: number,
  unit = 'M',
): number {
  if (lat1 === lat2 && lon1 === lon2) return 0;
  const cosine =
    Math.sin(radians(lat1)) * Math.sin(radians(lat2)) +
    Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.cos(radians(lon1 - lon2));
  const degrees = (Math.acos(Math.min(cosine, 1)) * 180) / Math.PI;
  return degrees * MILES_A_DEGREE * (UNITS_A_MILE[unit] ?? 1);
}

type Placed = Pick<LabBranch, 'latitude' | 'longitude'>;

function kilometres(branch: Placed, from?: Position): number {
  const at = knownPosition(branch);
  if (!from || !at) return Number.POSITIVE_INFINITY;
  return checkNearestBranch(at.latitude, at.longitude, from.latitude, from.longitude, 'K');
}

const isIn = (city: string | undefined, branch: Placed): boolean =>
  kilometres(branch, labCityCentre(city)) < CITY_RADIUS;

/** A member may visit a branch in another city than their own. */
export const cityOfBranch = (branch: Placed): string | undefined =>
  LAB_CITIES.find((city) => isIn(city, branch));

/** The branch that serves a home visit. An address without a position counts as the middle of its city. */
export function nearestBranch(
  branches: LabBranch[],
  city?: string,
  place?: OrderPlace | null,
): LabBranch | undefined {
  const home = knownPosition(place ?? {}) ?? knownPosition(place?.item) ?? labCityCentre(city);
  return branches.reduce<LabBranch | undefined>(
    (nearest, branch) =>
      !nearest || kilometres(branch, home) < kilometres(nearest, home) ? branch : nearest,
    undefined,
  );
}
