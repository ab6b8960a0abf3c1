import { guarded } from '#/core/utils/guarded';

type Step = () => unknown;

const steps = new Set<Step>();

/**
 * Has a step run at every logout, chosen or forced. Up to its first `await` the member, the tokens and the stored
 * entries are still there; nothing waits for the rest. Returns the function that takes the step off again.
 *
 * A feature's files are loaded only when they are used: what must be cleaned up even then is listed in
 * `shell/start/logoutSteps.ts`.
 */
export function atLogout(step: Step): () => void {
  steps.add(step);
  return () => {
    steps.delete(step);
  };
}

export function runLogoutSteps(): void {
  for (const step of [...steps]) guarded(step);
}
