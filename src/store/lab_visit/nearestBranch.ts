import type { LabBranch, OrderPlace } from '#/core/records/orders';
import { knownPosition } from '#/store/orders/position';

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

/** The branch that serves a home visit. The earlier one wins a tie, and so the first where no position is known. */
export function nearestBranch(branches: LabBranch[], place?: OrderPlace | null): LabBranch | undefined {
  const home = knownPosition(place ?? {}) ?? knownPosition(place?.item);
  const distanceTo = (branch: LabBranch) => {
    const at = knownPosition(branch);
    if (!home || !at) return Number.POSITIVE_INFINITY;
    return checkNearestBranch(at.latitude, at.longitude, home.latitude, home.longitude, 'K');
  };
  return branches.reduce<LabBranch | undefined>(
    (nearest, branch) => (!nearest || distanceTo(branch) < distanceTo(nearest) ? branch : nearest),
    undefined,
  );
}
