import { screen } from '@testing-library/react-native';

import { logoutFunction } from '#/core/session/tokens';
import { t } from '#/core/text/translate';
import { pdfFile } from '#/platform/media/pdfFile';
import { pass, signIn, tokenPair } from '#/testing/app';
import { after, network, offline, silence, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { downloadPDF } from './downloadPDF';

const PDF = '%PDF-1.4 a receipt';
const opened = jest.spyOn(pdfFile, 'open').mockImplementation(() => {});

async function download(): Promise<void> {
  await signIn();
  await show();
  void downloadPDF('receipt?id=3', 'Fetching the receipt');
  await pass();
}

test.each([false, true])(
  'a document opens when it has come (dialog closed early: %s)',
  async (closesEarly) => {
    network.answer('GET receipt', after(2000, PDF));
    await download();
    expect(screen.getByText('Fetching the receipt')).toBeTruthy();
    expect(network.requests.at(-1)?.headers).toEqual({ Authorization: `Bearer ${tokenPair().accessToken}` });
    if (closesEarly) await press(t('close'));

    await pass(2000);
    expect(opened.mock.calls).toEqual([
      [expect.stringMatching(/^\d{13}\.pdf$/), Uint8Array.from(Buffer.from(PDF))],
    ]);
    expect(alertText()).toBeUndefined();
  },
);

test.each([
  ['a refusal', status(403, PDF)],
  ['an error page with status 200', '<html>Sorry</html>'],
  ['no connection', offline],
  ['no answer', silence],
])('%s opens nothing and is told', async (_, answer) => {
  network.answer('GET receipt', answer);
  await download();
  await pass(60_000);
  expect(opened).not.toHaveBeenCalled();
  expect(alertText()).toBe(t('errorOccurred'));
});

test('a document that arrives after the logout stays shut', async () => {
  network.answer('GET receipt', after(2000, PDF));
  await download();
  logoutFunction();
  await pass(2000);
  expect(opened).not.toHaveBeenCalled();
});
