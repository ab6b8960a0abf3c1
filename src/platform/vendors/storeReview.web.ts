export const storeReview = {
  isAvailable: async (): Promise<boolean> => false,
  request: async (): Promise<boolean> => false,
};
