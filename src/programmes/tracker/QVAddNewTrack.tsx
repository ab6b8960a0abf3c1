import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';
import type { EntryParams } from './entryParams';

export function QVAddNewTrack(_: ScreenProps<EntryParams>) {
  pending('QVAddNewTrack');
  return null;
}
