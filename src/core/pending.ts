import { qv_log } from './logger';

/** The body of a function whose feature does not exist yet. */
export function pending(name: string): void {
  qv_log('debug', { pending: name });
}
