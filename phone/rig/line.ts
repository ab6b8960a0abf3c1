/** A request never arrives, its answer is lost, the server fails, or the answer takes so many milliseconds. */
type Mishap = 'unsent' | 'lost' | 'failed' | number;

/** The line between the phone and the servers. */
export class Line {
  /** Nothing reaches the servers, until it is back. */
  isAway = false;
  private readonly next = new Map<string, Mishap>();

  /** What befalls the next request to an operation, written as `POST drug-reminders`. */
  befall(operation: string, mishap: Mishap): void {
    this.next.set(operation, mishap);
  }

  mishapOf(method = 'GET', url = ''): Mishap | undefined {
    if (this.isAway) return 'unsent';
    const { pathname } = new URL(url);
    for (const [operation, mishap] of this.next) {
      const [wanted, path] = operation.split(' ');
      if (method !== wanted || !pathname.endsWith(`/${path}`)) continue;
      this.next.delete(operation);
      return mishap;
    }
    return undefined;
  }
}
