/*
 * Takes a new consultation from the question on the home page to the waiting room, and checks that
 * the measured values arrive at the service. The doctor is held from the start and accepts only
 * after the room is minimised, so the news has to reach the member elsewhere.
 */
import { expect, test } from '../fixture';

test('a patient is chosen, measured on the slider and confirmed, and the waiting room is minimised', async ({
  phone,
}) => {
  const { world } = phone.service;
  world.doctor.hold();
  world.consultations = [];
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.pass(2000);
  await phone.press('home_medium_Chat');
  await phone.type('askConsultationTxt', 'صداع ودوار منذ يومين، ويشتد عند الوقوف');
  await phone.press('btn_askConsultationBtn');
  await phone.press('phr_1');

  await phone.type('height', '180');
  // Dragging is replaced by the slider's own native event. It carries the number 82, while the
  // service must get the text '82'.
  await phone.raise('weight_slider', 'onRNCSliderValueChange', { value: 82 });
  await phone.press('option_no');
  await phone.press('Continue');
  for (const none of ['No chronic diseases', 'No medicines at the moment', 'No known allergies'])
    await phone.press(none);
  await phone.see('consPreviewTitle');
  await phone.press('Continue');

  await phone.see('new_waiting_room');
  expect(world.doctor.consultation?.phr).toMatchObject({ height: '180', weight: '82' });
  await phone.press('minimise');
  await phone.seeNo('new_waiting_room');
  world.doctor.accept();
  await phone.see('Dr Basel Qasem');
  // The banner leads back into the room, which now shows that the doctor has accepted.
  await phone.press('waitingDoctorBanner');
  await phone.see('new_doctor_gif_accept');
});
