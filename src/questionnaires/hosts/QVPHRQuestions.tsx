import { pending } from '#/core/pending';
import type { ScreenProps } from '#/core/routes';

type Params = { callback: (start: () => void, stop: () => void, phr_id: number) => void };

export function QVPHRQuestions(_: ScreenProps<Params>) {
  pending('QVPHRQuestions');
  return null;
}
