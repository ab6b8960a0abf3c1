import { quietly } from '#/platform/quietly';

export type ShareContent = { message: string; url?: string };

/** Opens the browser's share sheet; where it has none, the text is copied. */
export function share({ message }: ShareContent): Promise<void> {
  // The address stands in the message too, and a sheet that got both would show it twice.
  return quietly(() =>
    navigator.share ? navigator.share({ text: message }) : navigator.clipboard.writeText(message),
  );
}
