import { isAvailableAsync, requestReview } from 'expo-store-review';

/** The store's own sheet for a review, inside the app. */
export const storeReview = {
  isAvailable: (): Promise<boolean> => isAvailableAsync().catch(() => false),
  /** False when the request failed. Whether the store then shows its sheet, it tells nobody. */
  request: (): Promise<boolean> =>
    requestReview().then(
      () => true,
      () => false,
    ),
};
