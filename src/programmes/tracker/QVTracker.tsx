import { pending } from '#/core/pending';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';

export function QVTracker(_: ScreenProps<{ phrId: PhrId }>) {
  pending('QVTracker');
  return null;
}
