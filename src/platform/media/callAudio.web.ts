import { quietly } from '#/platform/quietly';

/** In a browser's bundle a sound of the app's own is its address. */
export function playLoop(sound: number): () => void {
  const player = new Audio(String(sound));
  player.loop = true;
  // A page that nobody has touched yet may make no sound.
  quietly(() => player.play());
  return () => player.pause();
}

/** A computer has no earpiece. */
export async function routeCallAudio(_output?: 'loudspeaker' | 'earpiece'): Promise<void> {}
