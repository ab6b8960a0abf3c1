import { QVHomeContentBoxes } from '#/home/cards/QVHomeContentBoxes';
import { QVLoginSubscribeBanner } from '#/home/cards/QVLoginSubscribeBanner';
import { look } from '#/home/look';
import { Sections } from '#/home/screen/Sections';
import { FoodEstimationAd, hasContent, Testimonials } from './commonCards';

/** What a guest finds lower on the home. */
export function QVHomeNotLogged() {
  return (
    <Sections>
      {hasContent() && <QVHomeContentBoxes customContainer={look.inset} />}
      <QVLoginSubscribeBanner isLogged={false} containerStyle={look.inset} />
      <FoodEstimationAd />
      <Testimonials />
    </Sections>
  );
}
