import { applicationName } from 'expo-application';
import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';

import { quietly } from '#/platform/quietly';

type Track = { url: string; title: string };

let player: AudioPlayer | undefined;

/**
 * Plays one sound, also behind a locked screen, where the phone's own media controls play and pause it. What answers
 * those is registered by the audio package, in `app.config.ts`.
 */
export const playbackService = {
  /** Takes the sound in place of the last one. Nothing plays yet, but `play` need not wait. */
  async load({ url, title }: Track): Promise<void> {
    quietly(() => {
      player ??= createAudioPlayer();
      player.pause();
      player.replace(url);
    });
    await quietly(() =>
      setAudioModeAsync({
        playsInSilentMode: true,
        shouldPlayInBackground: true,
        interruptionMode: 'doNotMix',
      }),
    );
    // A browser's app has no name but the page's.
    const artist = applicationName ?? globalThis.document?.title;
    quietly(() => player?.setActiveForLockScreen(true, { title, artist }, { isLiveStream: true }));
  },
  play(options: { repeat: boolean } = { repeat: false }): void {
    if (!player) return;
    player.loop = options.repeat;
    player.play();
  },
  pause(): void {
    player?.pause();
  },
  /** Hears the player about twice a second while it plays, also when the phone holds the app's timers up. */
  onProgress(listener: () => void): () => void {
    const subscription = player?.addListener('playbackStatusUpdate', listener);
    return () => subscription?.remove();
  },
};
