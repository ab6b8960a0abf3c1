import { QVHomeContentBoxes } from '#/home/cards/QVHomeContentBoxes';
import { QVHomeSubscribeBanner } from '#/home/cards/QVHomeSubscribeBanner';
import { QVLoginSubscribeBanner } from '#/home/cards/QVLoginSubscribeBanner';
import { Sections } from '#/home/screen/Sections';
import { FoodEstimationAd, hasContent, Testimonials } from './commonCards';

/** What a member without a subscription finds lower on the home. */
export function QVHomeLogged() {
  return (
    <Sections inSteps>
      <QVLoginSubscribeBanner isLogged />
      <FoodEstimationAd />
      {hasContent() && <QVHomeContentBoxes />}
      {hasContent() && <QVHomeSubscribeBanner />}
      <Testimonials />
    </Sections>
  );
}
