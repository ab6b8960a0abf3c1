import { getApps } from '@react-native-firebase/app';

import { quietly } from '#/platform/quietly';

/** False in a build without the vendor's files. Every one of its services throws there, as soon as it is asked for. */
export const hasFirebase = (): boolean => getApps().length > 0;

/** Like `quietly`, and nothing at all in a build without the vendor's files. */
export const tellFirebase = (call: () => unknown): Promise<void> => quietly(() => hasFirebase() && call());
