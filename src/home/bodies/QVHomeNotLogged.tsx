/*
 * Hands the cards for a guest to `Sections`, with the medical content ahead of the invitation to
 * register.
 */
import { QVHomeContentBoxes } from '#/home/cards/QVHomeContentBoxes';
import { QVLoginSubscribeBanner } from '#/home/cards/QVLoginSubscribeBanner';
import { GUTTER } from '#/home/look';
import { Sections } from '#/home/screen/Sections';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { FoodEstimationAd, hasContent } from './commonCards';

/** What a guest finds lower on the home. */
export function QVHomeNotLogged() {
  // When `hasContent()` is false the invitation moves to the top, as React draws nothing for
  // `false`.
  return (
    <Sections inSteps>
      {hasContent() && <QVHomeContentBoxes />}
      <QVLoginSubscribeBanner isLogged={false} />
      <FoodEstimationAd />
      <QVTestimonials leftSpace={GUTTER} />
    </Sections>
  );
}
