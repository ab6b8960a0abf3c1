import type { SystemToast } from './systemToast';

export type { SystemToast } from './systemToast';

export const systemToast: SystemToast | undefined = undefined;
