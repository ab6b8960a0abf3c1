/*
 * Presses "no" in the question sheet and checks both what is sent and whether the question stays
 * on screen. The cases differ in how the fresh reading of the person turns out: an empty list, a
 * failure, or a list with a record in it.
 */
import { act, screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVPhrQuestionPopUp } from './QVPhrQuestionPopUp';

const penicillin = { term_id: 31, allergy_name: 'Penicillin' };

test.each([
  ['is stored', { phr_id: 4, phrAllergies: [] }, [{ having_allergy: 'no' }], false],
  ['can be given again after a failure', status(500), [], true],
  ['is not asked for again where there is something', { phr_id: 4, phrAllergies: [penicillin] }, [], false],
])('a "no" %s', async (_, record, sent, isStillAsked) => {
  await signIn({ myPhr: { phr_id: 3 }, phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  network.answer('GET phrs/4', record);
  network.answer('PUT phrs/4', {});
  await show();
  const kind = { api_key: 'allergies', api_key2: 'allergy' } as const;
  // The person handed over has no allergy list at all, so the outcome rests on the record that is
  // read after the press.
  const popUp = <QVPhrQuestionPopUp kind={kind} person={{ phr_id: 4 }} openEditor={jest.fn()} />;
  act(() => QVActionSheet.show({ customView: popUp }));
  await press(t('no'));
  // What an alert covers is not found.
  act(() => QVAlert.hide());
  await pass(1000);
  expect(network.sent('PUT phrs/4')).toEqual(sent);
  // The flag becomes a count: true expects the question once, false not at all.
  expect(screen.queryAllByText(t('pre_question_allergies_question'))).toHaveLength(Number(isStillAsked));
});
