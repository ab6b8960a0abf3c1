import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';

export function QVChatLog(_: ScreenProps<{ consultationId?: number | string; offlineChat?: object }>) {
  pending('QVChatLog');
  return null;
}
