/*
 * Hands the cards for a signed-in member without a subscription to `Sections`, in the order in
 * which they stand on the page.
 */
import { QVHomeContentBoxes } from '#/home/cards/QVHomeContentBoxes';
import { QVHomeSubscribeBanner } from '#/home/cards/QVHomeSubscribeBanner';
import { QVLoginSubscribeBanner } from '#/home/cards/QVLoginSubscribeBanner';
import { GUTTER } from '#/home/look';
import { Sections } from '#/home/screen/Sections';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { FoodEstimationAd, hasContent } from './commonCards';

/** What a member without a subscription finds lower on the home. */
export function QVHomeLogged() {
  // When `hasContent()` is false, both of its places hold `false`, which React skips, and three of
  // the five children are left.
  return (
    <Sections inSteps>
      <QVLoginSubscribeBanner isLogged />
      <FoodEstimationAd />
      {hasContent() && <QVHomeContentBoxes />}
      {hasContent() && <QVHomeSubscribeBanner />}
      <QVTestimonials leftSpace={GUTTER} />
    </Sections>
  );
}
