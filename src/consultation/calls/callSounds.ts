import { Vibration } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { events } from '#/core/events';
import { playLoop } from '#/platform/media/callAudio';

/** The call's client sets the output too, a moment after each change of its session. */
const REPEAT_MS = [500, 1000];

const sounds = {
  ringtone: (): number => require('#/assets/sounds/voip_ringtone.mp3'),
  hold: (): number => require('#/assets/sounds/voip_hold.m4a'),
};

function start(sound: keyof typeof sounds) {
  events.emit('callSounds');
  return playLoop(sounds[sound]());
}

const NOTICE_MS = 5000;
let endNotice = () => {};

/** For a doctor who has come while the member is elsewhere. A muted phone is still felt. */
export function ringOnce(): void {
  endNotice();
  // After a call it might be heard at the ear alone.
  QVBridge.voipCallEnd?.();
  const stop = start('ringtone');
  const timer = setTimeout(() => endNotice(), NOTICE_MS);
  endNotice = () => {
    endNotice = () => {};
    clearTimeout(timer);
    stop();
  };
  Vibration.vibrate();
}

/** What is heard around one call, and through which output. */
export function createCallSounds() {
  let stopPlayer: (() => void) | undefined;
  let repeats: ReturnType<typeof setTimeout>[] = [];

  /** In place of the sound that plays. Without a name there is silence. */
  function play(sound?: keyof typeof sounds): void {
    endNotice();
    stopPlayer?.();
    stopPlayer = sound && start(sound);
  }

  /** A later choice ends the repeats of an earlier one. */
  function switchAudioDevice(speaker: boolean, repeat = false): void {
    repeats.forEach(clearTimeout);
    const apply = () => QVBridge.switchAudioOutput?.(speaker);
    apply();
    repeats = repeat ? REPEAT_MS.map((delay) => setTimeout(apply, delay)) : [];
  }

  function stop(): void {
    play();
    repeats.forEach(clearTimeout);
  }

  return { play, switchAudioDevice, stop };
}
