import { QVHomeContentBoxes } from '#/home/cards/QVHomeContentBoxes';
import { QVLoginSubscribeBanner } from '#/home/cards/QVLoginSubscribeBanner';
import { Sections } from '#/home/screen/Sections';
import { FoodEstimationAd, hasContent, Testimonials } from './commonCards';

/** What a guest finds lower on the home. */
export function QVHomeNotLogged() {
  return (
    <Sections inSteps>
      {hasContent() && <QVHomeContentBoxes />}
      <QVLoginSubscribeBanner isLogged={false} />
      <FoodEstimationAd />
      <Testimonials />
    </Sections>
  );
}
