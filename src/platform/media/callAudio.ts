import { createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import { quietly } from '#/platform/quietly';

/** Plays a sound of the app's own without end. Returns what stops it. */
export function playLoop(sound: number): () => void {
  // Otherwise an iPhone would switch its sound off with the player, in the middle of the call.
  const player = createAudioPlayer(sound, { keepAudioSessionActive: true });
  player.loop = true;
  player.volume = 1;
  player.play();
  return () => {
    player.pause();
    player.remove();
  };
}

/** Where a call is heard. Without an output the phone goes back to playing media. */
export function routeCallAudio(output?: 'loudspeaker' | 'earpiece'): Promise<void> {
  const isInCall = output !== undefined;
  return quietly(() =>
    setAudioModeAsync({
      playsInSilentMode: true,
      allowsRecording: isInCall,
      shouldPlayInBackground: isInCall,
      shouldRouteThroughEarpiece: output === 'earpiece',
    }),
  );
}
