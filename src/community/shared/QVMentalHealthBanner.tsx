import { useEffect } from 'react';

import { pending } from '#/core/pending';

/** Offers the mental-health test, in the countries that have its line. */
export function QVMentalHealthBanner(_props: { source: string }) {
  useEffect(() => pending('QVMentalHealthBanner'), []);
  return null;
}
