import { type ReactNode, useEffect } from 'react';

import { pending } from '#/core/pending';
import type { ConsultationPatient, Doctor } from '#/core/records/consultations';

type Props = {
  /** Draws the place of the ad, or nothing. */
  renderAd: () => ReactNode;
  /** A banner shows in place of the hint and the cards. */
  hideEntertainment?: boolean;
  /** Without `phr` until the consultation has been read. */
  phrInfo: ConsultationPatient;
  doctor?: Doctor;
};

/** What keeps the member company while they wait, and the doctor's card once there is one. */
export function QVWaitingRoomEntertainmentContainer({ renderAd, doctor }: Props) {
  useEffect(() => pending('QVWaitingRoomEntertainmentContainer'), []);
  return doctor ? null : renderAd();
}
