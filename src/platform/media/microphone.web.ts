import type { MicStatus } from './microphone';

export type { MicStatus } from './microphone';

export const canOpenSettings: boolean = false;

export async function checkMicPermission(): Promise<MicStatus> {
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    for (const track of stream.getTracks()) track.stop();
    return 'granted';
  } catch (error) {
    // A computer without a microphone has refused nothing.
    return (error as Error).name === 'NotAllowedError' ? 'blocked' : 'granted';
  }
}
