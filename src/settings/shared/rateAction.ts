import { pending } from '#/core/pending';

/** Asks for a review in the app, and leads to the store's page when none was shown. */
export function rateAction(): void {
  pending('rateAction');
}
