import { hasLabOffer } from '#/consultation/records/labOffer';
import { wasHeldInSaudiArabia } from '#/consultation/records/saudi';
import { heldAt, isCallCompleted, unheldFate } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import { localMoment } from '#/core/time/moments';
import type { BannerName } from './hideBanner';

const SHOWN_FOR = 30 * 86_400_000;

export type BannerKind = BannerName | 'Rating';

export type BannerProps = {
  consultationInfo: Consultation;
  /** The consultation was about the member. */
  isMainPhr: boolean;
  onHide: () => void;
};

/** The banner that follows a consultation. Null takes the shown one away, while nothing leaves it as it is. */
export function chooseBanner(last: Consultation, hidden: string[]): BannerKind | null | undefined {
  const isRecent = serverNow() - localMoment(heldAt(last)).valueOf() < SHOWN_FOR;
  if (!isRecent) return undefined;
  if (last.status !== 'closed' || unheldFate(last) === 'followUpCancelledTitle') return undefined;

  const unlessHidden = (name: BannerName) => (hidden.includes(name) ? undefined : name);
  const isCompleted = isCallCompleted(last);
  if (!isCompleted && !last.location && unlessHidden('Call Completion')) return 'Call Completion';
  if (last.doctorRating === null) return null;
  if (!isCompleted) return unlessHidden('Call Completion');
  if (!last.memberServiceRating) return 'Rating';

  const { lab_codes, fda_drugs } = last.recommendationInfo ?? {};
  const offersLabs = wasHeldInSaudiArabia(last) && lab_codes?.tags?.length && hasLabOffer();
  if (offersLabs && unlessHidden('Labs')) return 'Labs';
  if (fda_drugs?.tags?.length && unlessHidden('Drugs')) return 'Drugs';
  return unlessHidden('Follow Up');
}
