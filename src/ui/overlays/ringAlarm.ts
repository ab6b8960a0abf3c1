import { Vibration } from 'react-native';

const RINGING_MS = 3800;
/** A pause, and as long felt. Who can't hear misses a single one. */
const PULSE = [500, 500];
let isRinging = false;

/** For an alarm that comes while the app is open: the phone makes no sound then. Those of one moment ring once. */
export function ringAlarm(): void {
  if (isRinging) return;
  isRinging = true;
  // The app starts without a player.
  const { playLoop } = require('#/platform/media/callAudio') as typeof import('#/platform/media/callAudio');
  const stop = playLoop(require('#/assets/sounds/alarm.wav'));
  setTimeout(() => {
    isRinging = false;
    stop();
    Vibration.cancel();
  }, RINGING_MS);
  Vibration.vibrate(PULSE, true);
}
