/*
 * Follows a recommendation's PDF from its download to the hand-over to another app, and then
 * checks that a logout leaves no file behind. The file's content is read from the phone's own
 * storage, not from the call that hands it over.
 */
import { expect, test } from '../fixture';

test("a recommendation's PDF is kept in the app's folder and handed to the phone", async ({ phone }) => {
  const handOver = phone.os === 'ios' ? 'ExpoSharing.shareAsync' : 'ExpoIntentLauncher.startActivity';
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVConsultationDetails', { consultationId: 3001 });
  await phone.press('details_tab_1');
  await phone.press('Download as PDF');

  const told = await phone.until(() => phone.told(handOver)[0]);
  const name = /\/app\/cache\/documents\/\d{13}\.pdf$/;
  expect(told).toMatchObject(
    phone.os === 'ios'
      ? [expect.stringMatching(name), { UTI: 'com.adobe.pdf' }]
      : [
          'android.intent.action.VIEW',
          { data: expect.stringMatching(/^content:.*\.pdf$/), type: 'application/pdf', flags: 1 },
        ],
  );
  const [, content] = [...phone.kept('files')].find(([uri]) => name.test(uri)) ?? [];
  // Latin-1 turns each byte into one character, so the start and the end of a binary file can be
  // matched as text. The `s` flag lets the dot run across line breaks.
  expect(content.toString('latin1')).toMatch(/^%PDF-.*%%EOF\s*$/s);
  // A document that was read as text on its way would have lost these bytes.
  expect(content.includes(Buffer.from([0xff, 0xff, 0xff, 0xff]))).toBe(true);

  // As a picker leaves it.
  const picked = 'file:///app/cache/ImagePicker';
  // Adds a folder with a photo beside the PDF. The logout has to remove both, and the folder too,
  // so that the list is empty.
  phone.kept('files').set(picked, 'folder').set(`${picked}/rash.jpg`, content);
  phone.exportsOf('src/core/session/tokens.ts').logoutFunction();
  expect([...phone.kept('files')]).toEqual([]);
});
