/** A request never arrives, its answer is lost, the server fails, or the answer takes so many milliseconds. */
export type Mishap = 'unsent' | 'lost' | 'failed' | number;

/** The line between the phone and the servers. */
export class Line {
  private next: { operation: string; mishap: Mishap } | undefined;

  /** What befalls the next request to an operation, written as `POST drug-reminders`. */
  befall(operation: string, mishap: Mishap): void {
    this.next = { operation, mishap };
  }

  mishapOf(method = 'GET', url = ''): Mishap | undefined {
    const [wanted, path] = this.next?.operation.split(' ') ?? [];
    if (method !== wanted || !new URL(url).pathname.endsWith(`/${path}`)) return undefined;
    const { mishap } = this.next ?? {};
    this.next = undefined;
    return mishap;
  }
}
