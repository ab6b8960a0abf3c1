import { tinyStore } from '#/ui/hooks/tinyStore';

/** `left`: open, while another app is in front. Until the phone's answer is `unread`, nothing shows. */
export type Lock = 'unread' | 'locked' | 'open' | 'left';

/** The biometric lock of the whole app. The root view turns it. */
export const lock = tinyStore<Lock>('unread');
