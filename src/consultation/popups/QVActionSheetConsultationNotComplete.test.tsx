import { act, screen } from '@testing-library/react-native';

import { pass, shownTab, signIn, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showConsultationNotComplete } from './QVActionSheetConsultationNotComplete';

async function open(ids: (number | string)[]) {
  await signIn();
  await show();
  const serviceReason = ids.map((reason_id) => ({ reason_id }));
  act(() => showConsultationNotComplete({ consultation_id: 9, serviceReason }, 'Once more?'));
}

test.each([
  { ids: [1], offered: ['Call', 'Chat'] },
  { ids: ['54'], offered: ['Chat'] },
  { ids: [61], offered: ['Call'] },
  { ids: [38, 85], offered: ['Call', 'Chat'] },
])('the reasons $ids call for $offered', async ({ ids, offered }) => {
  await open(ids);
  expect(['Call', 'Chat'].filter((label) => screen.queryByText(label))).toEqual(offered);
});

test.each([
  { choice: 'Call', staysOpen: true },
  { choice: 'Chat', staysOpen: false },
])(
  '$choice repeats the consultation once, and closes even when that fails',
  async ({ choice, staysOpen }) => {
    network.answer('GET consultations/9', after(2000, status(404, { message: 'Gone' })));
    await open([]);
    await press(choice);
    expect([QVActionSheet.isShowing(), shownTab()]).toEqual([staysOpen, 'QVCallDoctorTab']);
    if (staysOpen) await press('Chat');
    await pass(2000);
    expect([QVActionSheet.isShowing(), alertText()]).toEqual([false, 'Gone']);
    expect(tracked('Consultation Repeat Submitted')).toMatchObject([{ Status: 'Repeated' }]);
  },
);
