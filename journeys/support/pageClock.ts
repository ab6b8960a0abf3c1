type PageClock = {
  /** Puts the clock this far ahead of the real one. Timers that are due by then run at once. */
  setAhead(milliseconds: number): void;
  /** Settles once the app has its answers and has taken them in; gives the time until its next timer. */
  settle(): Promise<number>;
};

declare global {
  var pageClock: PageClock;
}

/**
 * Runs in the page before the app, so it may use nothing outside itself. Time flows as ever and timers stay the
 * browser's own. Playwright's clock would turn what a timer throws into a line of the console, and move past the
 * time-out of a request whose answer is on its way.
 */
export function installPageClock(): void {
  if (window !== window.top || !location.protocol.startsWith('http')) return;

  /** Time for an answer or a timer to cause the next request. */
  const CALM = 15;
  /** A request that takes longer is being held back on purpose. */
  const LONGEST_ANSWER = 3000;

  const real = {
    Date,
    fetch,
    setTimeout: window.setTimeout.bind(window),
    clearTimeout: clearTimeout.bind(window),
  };
  let ahead = Number(sessionStorage.getItem('clockAhead'));
  const now = () => real.Date.now() + ahead;

  window.Date = new Proxy(Date, {
    construct: (target, values, kind) => Reflect.construct(target, values.length ? values : [now()], kind),
    get: (target, name) => (name === 'now' ? now : Reflect.get(target, name)),
  });

  type Timer = { due: number; fire: () => void; handle?: number };
  const timers = new Map<number, Timer>();
  let lastId = 0;

  function arm(timer: Timer): void {
    real.clearTimeout(timer.handle);
    timer.handle = real.setTimeout(timer.fire, Math.max(0, timer.due - now()));
  }

  const starter =
    (repeats: boolean) =>
    (run: (...values: unknown[]) => void, delay = 0, ...values: unknown[]) => {
      const id = ++lastId;
      const wait = Number(delay) || 0;
      const timer: Timer = {
        due: now() + wait,
        fire() {
          real.clearTimeout(timer.handle);
          timer.due = now() + wait;
          if (repeats) arm(timer);
          else timers.delete(id);
          run(...values);
        },
      };
      timers.set(id, timer);
      arm(timer);
      return id;
    };

  function stop(id: number): void {
    real.clearTimeout(timers.get(id)?.handle);
    timers.delete(id);
  }

  Object.assign(window, {
    setTimeout: starter(false),
    setInterval: starter(true),
    clearTimeout: stop,
    clearInterval: stop,
  });

  const requests = new Set<{ begun: number }>();
  let lastStir = 0;
  const stir = () => {
    lastStir = performance.now();
  };

  window.fetch = (...values) => {
    const request = { begun: performance.now() };
    requests.add(request);
    const answer = real.fetch.apply(window, values);
    answer
      .then((response) => response.clone().arrayBuffer())
      .catch(() => {})
      .then(() => {
        requests.delete(request);
        stir();
      });
    return answer;
  };

  window.WebSocket = class extends WebSocket {
    constructor(...values: ConstructorParameters<typeof WebSocket>) {
      super(...values);
      for (const event of ['open', 'message']) this.addEventListener(event, stir);
    }

    send(data: Parameters<WebSocket['send']>[0]): void {
      stir();
      super.send(data);
    }
  };

  const isBusy = () =>
    performance.now() - lastStir < CALM ||
    [...requests].some(({ begun }) => performance.now() - begun < LONGEST_ANSWER);

  window.pageClock = {
    setAhead(milliseconds) {
      ahead = milliseconds;
      sessionStorage.setItem('clockAhead', String(ahead));
      for (const timer of [...timers.values()].sort((one, other) => one.due - other.due)) arm(timer);
    },

    async settle() {
      const limit = performance.now() + 2 * LONGEST_ANSWER;
      // Twice in a row: after a long task the first look comes before the work that the task has left.
      for (let calmLooks = 0; calmLooks < 2 && performance.now() < limit; ) {
        await new Promise((resolve) => real.setTimeout(resolve, CALM / 2));
        calmLooks = isBusy() ? 0 : calmLooks + 1;
      }
      return Math.min(...[...timers.values()].map(({ due }) => due - now()));
    },
  };
}
