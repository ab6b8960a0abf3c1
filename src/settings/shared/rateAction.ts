import { openStorePage } from '#/core/links/storePage';
import { storeReview } from '#/platform/vendors/storeReview';

/** Asks for a review in the app, and leads to the store's page when that fails. */
export async function rateAction(): Promise<void> {
  if (!(await storeReview.isAvailable())) return;
  if (!(await storeReview.request())) await openStorePage();
}
