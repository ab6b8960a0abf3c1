import * as Location from 'expo-location';
import { Platform } from 'react-native';
import { quietly } from '#/platform/quietly';
import { LONGEST_WAIT_MS, OLDEST_POSITION_MS, type PositionAnswer } from './positionAnswer';

/** Where the phone is. Asks for the permission, unless the phone knows the answer already. */
export async function currentPosition(maxAge = OLDEST_POSITION_MS): Promise<PositionAnswer> {
  try {
    if (!(await Location.requestForegroundPermissionsAsync()).granted) return 'refused';
    const known = await Location.getLastKnownPositionAsync({ maxAge });
    return known?.coords ?? (await measure());
  } catch {
    return 'unavailable';
  }
}

/** Only the question, for a screen that may want the position later. */
export function askForLocation(): Promise<void> {
  return quietly(() => Location.requestForegroundPermissionsAsync());
}

function measure(): Promise<PositionAnswer> {
  const accuracy = Platform.OS === 'ios' ? Location.Accuracy.High : Location.Accuracy.Balanced;
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => resolve('late'), LONGEST_WAIT_MS);
    Location.getCurrentPositionAsync({ accuracy })
      .then(({ coords }) => resolve(coords), reject)
      .finally(() => clearTimeout(timer));
  });
}
