import { pending } from '#/core/pending';

/** Tells a member that their last consultation broke the service's rules. */
export function showWarn(_isBlocked: boolean): void {
  pending('showWarn');
}
