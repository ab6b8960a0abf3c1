import { links } from '#/platform/links/links';
import { sendWhatsAppMessage } from './contact';

jest.mock('#/platform/links/links', () => ({ links: { canOpen: jest.fn(), open: jest.fn() } }));

test.each([
  { text: 'a & b?', installed: true, opened: ['whatsapp://send?text=a%20%26%20b%3F'] },
  { text: 'سؤال', installed: false, opened: [`https://api.whatsapp.com/send?text=${encodeURI('سؤال')}`] },
  { text: '', installed: true, opened: ['whatsapp://send?text='] },
  { text: undefined, installed: true, opened: [] },
])('"$text" opens $opened', async ({ text, installed, opened }) => {
  jest.mocked(links.canOpen).mockResolvedValue(installed);
  await sendWhatsAppMessage(text);
  expect(jest.mocked(links.open).mock.calls.flat()).toEqual(opened);
});
