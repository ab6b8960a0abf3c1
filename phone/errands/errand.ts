import { setTimeout as realDelay } from 'node:timers/promises';
import type { Edition } from '../../journeys/samples/sample';
import { setClockAhead } from '../../local/clock';
import type { SampleName } from '../../local/data/members';
import type { World } from '../../local/world';
import { pickDate } from '../rig/datePicker';
import type { Phone } from '../rig/phone';

/** One thing that a user does with a control. It is left out while what it brings is in view already. */
export type Step = {
  control: string | RegExp;
  does: (phone: Phone) => Promise<unknown>;
  brings?: string | RegExp;
  /** What is written there. Nobody should have to write it again. */
  text?: string;
};

export type Errand = {
  /** Nobody, for a guest. */
  as?: SampleName;
  edition?: Edition;
  setUp?: (world: World) => void;
  opens: [route: string, params?: object];
  steps: Step[];
  /** What says that all is done. */
  end: string | RegExp | ((phone: Phone) => boolean);
  /** While this is still there, it is not. */
  unless?: string | RegExp;
  /** What the first screen shows to who comes back after it. */
  result?: string | RegExp;
  /** What the app doesn't make up for, as `Save/restart`. */
  except?: RegExp;
};

export const press = (control: string | RegExp, brings?: string | RegExp): Step => ({
  control,
  does: (phone) => phone.press(control),
  brings,
});
export const enter = (control: string, text: string): Step => ({
  control,
  does: (phone) => phone.type(control, text),
});
export const type = (control: string, text: string): Step => ({ ...enter(control, text), text });
export const pick = (control: string, date: string): Step => ({
  control,
  does: (phone) => pickDate(phone, control, date),
});

/** The father of Sara. */
export const FATHER = 1014;

export const MINUTE = 60_000;

/** The app lies behind others for so long. */
export async function leave(phone: Phone, minutes: number): Promise<void> {
  await phone.emit('appStateDidChange', { app_state: 'background' });
  phone.clock.sleep(minutes * MINUTE);
  // What the servers do meanwhile is done before the app asks.
  setClockAhead(phone.clock.now - Date.now());
  await realDelay(10);
  await phone.emit('appStateDidChange', { app_state: 'active' });
}
