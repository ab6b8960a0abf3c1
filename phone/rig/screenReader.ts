import type { Phone } from './phone';
import type { Stop } from './spoken';

/** A string must be the whole name, or all that is said. */
type Name = string | RegExp;

/** So long a user listens before the next step. */
const LISTENS = 300;

/** A user who hears the phone: moves on from stop to stop, and acts on the one where the focus is. */
export class ScreenReader {
  private at: number | undefined;
  private isUnheard = false;
  private callsSeen = 0;
  private heardSeen = 0;

  constructor(private phone: Phone) {
    const isOn = (tell: (isOn: boolean) => void) => tell(true);
    phone.answer('AccessibilityInfo.isTouchExplorationEnabled', isOn);
    phone.answer('AccessibilityManager.getCurrentVoiceOverState', isOn);
  }

  /** Moves on until it comes to what is called so. */
  async goTo(name: Name): Promise<Stop> {
    return this.move(name, (stops, place) => stops.slice(place + (this.isUnheard ? 0 : 1)));
  }

  async goBackTo(name: Name): Promise<Stop> {
    return this.move(name, (stops, place) => stops.slice(0, Math.max(place, 0)).reverse());
  }

  /** Without a name: where the focus is. */
  async press(name?: Name): Promise<void> {
    const stop = name === undefined ? this.here() : await this.goTo(name);
    if (!stop) throw new Error('The focus is nowhere.');
    if (!stop.isVisible) throw new Error(`${stop.says} lies beyond the edge, where a tap does nothing.`);
    await this.phone.activate(stop.view);
  }

  async type(name: Name, text: string): Promise<void> {
    await this.phone.write((await this.goTo(name)).view, text);
  }

  /** Raises or lowers the value where the focus is. */
  async adjust(direction: 'increment' | 'decrement'): Promise<Stop> {
    const stop = this.here();
    if (!stop) throw new Error('The focus is nowhere.');
    await this.phone.perform(stop.view, 'topAccessibilityAction', { actionName: direction });
    return this.here() ?? stop;
  }

  /** Waits until the phone says it by itself, after what was heard before, and isn't cut short by a focus that moves. */
  async hear(text: Name): Promise<string> {
    const fits = (said: string) => (typeof text === 'string' ? said === text : text.test(said));
    const heard = await this.phone.until(() => {
      const said = this.phone.heard();
      const place = said.findIndex((one, index) => index >= this.heardSeen && fits(one));
      if (place >= 0) this.heardSeen = place + 1;
      return said[place];
    }, `${text} to be said`);
    await this.phone.pass(LISTENS);
    const last = this.phone.calls.findLast(
      ({ operation, values }) => operation === 'focus' || String(values[0]).split('\n').includes(heard),
    );
    if (last?.operation === 'focus') throw new Error(`${heard} is cut short: the app moves the focus.`);
    return heard;
  }

  here(): Stop | undefined {
    const stops = this.phone.stops();
    this.follow(stops);
    return stops.find(({ view }) => view.tag === this.at);
  }

  private async move(name: Name, ahead: (stops: Stop[], place: number) => Stop[]): Promise<Stop> {
    const fits = ({ name: called, says }: Stop) =>
      typeof name === 'string' ? name === called || name === says : name.test(says);
    await this.phone.pass(LISTENS);
    const passed = (): Stop[] => {
      const stops = this.phone.stops();
      this.follow(stops);
      return ahead(
        stops,
        stops.findIndex(({ view }) => view.tag === this.at),
      );
    };
    const stop = await this.phone
      .until(() => passed().find(fits), String(name))
      .catch((error) => {
        const all = passed().map(({ says }) => says);
        throw new Error(`${error.message}\nFrom ${this.here()?.says ?? 'the top'} on: ${all.join(' | ')}`);
      });
    this.at = stop.view.tag;
    this.isUnheard = false;
    return stop;
  }

  /** The app may have led the focus elsewhere. When its view has gone, it begins at the top. */
  private follow(stops: Stop[]): void {
    const led = this.phone.calls
      .slice(this.callsSeen)
      .findLast(({ operation, values }) => operation === 'focus' && typeof values[0] === 'number');
    this.callsSeen = this.phone.calls.length;
    const target = led?.values[0];
    const stop = target && stops.find(({ view, around }) => view.tag === target || around.includes(target));
    if (stop) {
      this.at = stop.view.tag;
      this.isUnheard = true;
    }
    if (!stops.some(({ view }) => view.tag === this.at)) this.at = undefined;
  }
}
