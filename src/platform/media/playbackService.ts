import { type AudioPlayer, createAudioPlayer, setAudioModeAsync } from 'expo-audio';

type Track = { url: string; title: string; artist: string };

let player: AudioPlayer | undefined;

/**
 * Plays one sound, also behind a locked screen, where the phone's own media controls play and pause it. What answers
 * those is registered by the audio package, in `app.config.ts`.
 */
export const playbackService = {
  /** Takes the sound in place of the last one. Nothing plays yet. */
  async load({ url, title, artist }: Track): Promise<void> {
    await setAudioModeAsync({
      playsInSilentMode: true,
      shouldPlayInBackground: true,
      interruptionMode: 'doNotMix',
    });
    player ??= createAudioPlayer();
    player.pause();
    player.replace(url);
    player.setActiveForLockScreen(true, { title, artist }, { isLiveStream: true });
  },
  play(options: { repeat: boolean } = { repeat: false }): void {
    if (!player) return;
    player.loop = options.repeat;
    player.play();
  },
  pause(): void {
    player?.pause();
  },
};
