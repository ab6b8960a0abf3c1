import { setTimeout as realDelay, setImmediate as realTurn } from 'node:timers/promises';

type Timer = { at: number; run: () => void; every?: number };

/** An answer that takes longer than this, in real time, no longer stops the clock. */
const LONGEST_HOLD = 5000;

/** The phone's time. It passes only when a road lets it, and stands still while the network is at work. */
export class Clock {
  now = Date.now();
  private timers = new Map<number, Timer>();
  private holds = new Set<Promise<unknown>>();
  private lastId = 0;

  after(delay: number, run: () => void, repeats = false): number {
    const wait = Math.max(1, Number(delay) || 0);
    this.timers.set(++this.lastId, { at: this.now + wait, run, every: repeats ? wait : undefined });
    return this.lastId;
  }

  cancel(id: number): void {
    this.timers.delete(id);
  }

  cancelAll(): void {
    this.timers.clear();
  }

  /** Stops the time until something that happens outside the phone is done. */
  holdFor<Result>(work: Promise<Result>): Promise<Result> {
    const hold = Promise.race([work, realDelay(LONGEST_HOLD, undefined, { ref: false })])
      .catch(() => {})
      .finally(() => this.holds.delete(hold));
    this.holds.add(hold);
    return work;
  }

  /** Runs what is due within so many milliseconds, in order, each with all that follows from it. */
  async pass(duration: number): Promise<void> {
    const end = this.now + duration;
    for (;;) {
      await this.settle();
      const [id, timer] = this.next() ?? [];
      if (!id || !timer || timer.at > end) break;
      this.now = Math.max(this.now, timer.at);
      if (timer.every) timer.at += timer.every;
      else this.timers.delete(id);
      timer.run();
    }
    this.now = Math.max(this.now, end);
  }

  /** The system has stopped the app for so long. What falls due meanwhile runs once, afterwards. */
  sleep(duration: number): void {
    this.now += duration;
    for (const timer of this.timers.values()) timer.at = Math.max(timer.at, this.now);
  }

  private async settle(): Promise<void> {
    do {
      await Promise.all(this.holds);
      await realTurn();
    } while (this.holds.size > 0);
  }

  private next(): [number, Timer] | undefined {
    let first: [number, Timer] | undefined;
    for (const entry of this.timers) if (!first || entry[1].at < first[1].at) first = entry;
    return first;
  }
}
