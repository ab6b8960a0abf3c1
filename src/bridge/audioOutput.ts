import { routeCallAudio } from '#/platform/media/callAudio';
import type { Operations } from './operations';

export const audioOutput = {
  switchAudioOutput: (toLoudspeaker) => void routeCallAudio(toLoudspeaker ? 'loudspeaker' : 'earpiece'),
  // Or the next video would be heard through the earpiece.
  voipCallEnd: () => void routeCallAudio(),
} satisfies Partial<Operations>;
