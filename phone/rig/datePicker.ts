import type { Phone } from './phone';
import { propsOf } from './view';
import { calendarAt, momentOf } from './zone';

/**
 * Presses a field and chooses a day ("1952-09-20") or a time ("08:45") in the phone's own dialog or wheels. Gives what
 * they stood on when they opened.
 */
export async function pickDate(phone: Phone, field: string, chosen: string): Promise<string> {
  const isTime = chosen.includes(':');
  let opened = '';
  /** As both systems do it: the dialog changes the day or the time of what it was given, and keeps the other. */
  const turned = (value: number) => {
    const [day = '', time = ''] = calendarAt(value).split(' ');
    opened = isTime ? time : day;
    return momentOf(isTime ? `${day} ${chosen}` : `${chosen} ${time}`);
  };

  if (phone.os === 'ios') {
    await phone.press(field);
    const wheels = await phone.see('RNDateTimePicker');
    await phone.raise('RNDateTimePicker', 'onChange', { timestamp: turned(propsOf(wheels).date) });
    await phone.press('save_date');
  } else {
    const action = isTime ? 'timeSetAction' : 'dateSetAction';
    const dialog = isTime ? 'RNCTimePicker.open' : 'RNCDatePicker.open';
    phone.answer(dialog, async ({ value }) => ({ action, timestamp: turned(value) }));
    await phone.press(field);
  }
  return opened;
}

/** Turns one of the app's own wheels back, by its label, until it shows this. */
export async function turnWheel(phone: Phone, label: string, shown: string): Promise<void> {
  for (let last = ''; ; await phone.raise(label, 'onAccessibilityAction', { actionName: 'decrement' })) {
    const { text } = propsOf(await phone.see(label)).accessibilityValue;
    if (text === shown) return;
    if (text === last) throw new Error(`The wheel ${label} ends at ${text}, without ${shown}.`);
    last = text;
  }
}
