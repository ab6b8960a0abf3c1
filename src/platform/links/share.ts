import { Share } from 'react-native';

import { quietly } from '#/platform/quietly';

export type ShareContent = { message: string; url?: string };

/** Opens the share sheet. Resolves when it closes, whatever the user did with it. */
export function share(content: ShareContent): Promise<void> {
  return quietly(() => Share.share(content));
}
