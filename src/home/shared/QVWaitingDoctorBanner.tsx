import { useEffect } from 'react';

import { pending } from '#/core/pending';

type Props = {
  /** The form that floats over inner screens. */
  innerPages?: boolean;
};

/** The card of a consultation that waits for its doctor. */
export function QVWaitingDoctorBanner(_props: Props) {
  useEffect(() => pending('QVWaitingDoctorBanner'), []);
  return null;
}
