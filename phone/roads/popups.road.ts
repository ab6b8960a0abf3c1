/*
 * Follows the prompts around a consultation, from the cards shown during the wait to the rating
 * after its end, and the way to the store's review.
 */
import { waitingConsultation } from '../../journeys/support/asked';
import { test } from '../fixture';

test('the cards of the waiting room follow each other, up to the rating', async ({ phone }) => {
  const { world } = phone.service;
  const consultation = waitingConsultation(world, world.sample.sara, 'GSM');
  world.doctor.callProvider = 'phone';
  // Emptied so that the card asking for interests has something to ask.
  world.sample.sara.interests = [];
  await phone.start({ language: 'ar', hasVendorFiles: true });
  await phone.signInAs('sara');

  await phone.see('waitingRoomTagTitle');
  await phone.press('تخطي');
  await phone.press('interestItem_0');
  await phone.press('حفظ');
  // The choice must have reached the service, not just the screen.
  await phone.until(() => world.sample.sara.interests.length === 1);
  for (const card of ['waitingRoomInsuranceTitle', 'VideosMayInterestYou', 'advices']) {
    await phone.see(card);
    await phone.press('تخطي');
  }

  world.doctor.start();
  world.doctor.close();
  // Twenty seconds of the phone's time pass between the end of the consultation and the rating.
  await phone.pass(20_000);
  await phone.press('star5');
  await phone.press('إرسال تقييمك');
  // Met once the rating is written into the consultation that was set up above.
  await phone.until(() => consultation.memberServiceRating);
});

test("a good face opens the store's own review", async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.press('tabbaritem_4');
  await phone.press('Rate Our App');
  await phone.press('Add your rate');
  await phone.until(() => phone.told('ExpoStoreReview.requestReview').length);
  // The app's own choice of faces must be gone once the store has been asked.
  await phone.seeNo('faces');
});
