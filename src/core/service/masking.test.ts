import { masked, maskTextsOf } from './masking';

test('leaves no secret at any depth, in texts, links and cut-off replies, and keeps the rest', () => {
  const record: Record<string, unknown> = {
    user: { Password: 'SECRET', phone: '0790000000', codes: [{ pinCode: 'SECRET' }, { pin_code: 1234 }] },
    jwt: { accessToken: 'SECRET', refreshToken: 'SECRET' },
    fcmToken: 'SECRET',
    auth_key: 'SECRET',
    hash: 'SECRET',
    hashtag: 'kept',
    CURL: 'curl -X POST "https://x.example/a?b=1&user%5Btoken%5D=SECRET" -H "Authorization: Bearer SECRET" -d \'{"pincode":1234}\'',
    text: '{"title":"kept","token":"SECRET',
  };
  record.self = record;
  const copy = masked(record) as typeof record;
  copy.self = null;
  const text = JSON.stringify(copy);
  expect(text).not.toMatch(/SECRET|1234/);
  expect(copy).toMatchObject({ user: { phone: '0790000000' }, hashtag: 'kept' });
  expect(text).toMatch(/b=1.*title.*kept/);
  expect(record.fcmToken).toBe('SECRET');
});

test('hides a secret of the payload that the link carries in its path', () => {
  const hide = maskTextsOf({ hash: "a/b'1", page: 2 });
  expect(hide('https://x.example/v2/take-short-link/a%2Fb%271/2')).toBe(
    'https://x.example/v2/take-short-link/***/2',
  );
});

test.each<[string, unknown]>([
  ['a portal’s address', 'https://x.example/pay?kept=1&auth_key=SECRET'],
  ['a channel’s address', 'https://x.example/auth?access-token=SECRET&kept=1'],
  ['an address within an address', 'https://x.example/?kept=https://y.example/?token=SECRET'],
  [
    'an escaped address within an address',
    `https://x.example/?kept=${encodeURIComponent('/a?b=1&auth_key=SECRET')}`,
  ],
  ['an address’s fragment', 'https://x.example/kept#access_token=SECRET'],
  [
    'an event that is a text within a text',
    JSON.stringify({ data: JSON.stringify({ kept: 1, token: 'SECRET' }) }),
  ],
  ['a signed token without a name', 'keptX.XeyJSECRET.eyJSECRET.SECRET'],
  ['an error', new Error('kept: https://x.example/?token=SECRET')],
  [
    'a card for the processor',
    { kept: 1, cNumber: 'SECRET', cvv: 'SECRET', holder: 'SECRET', expireYear: 'SECRET' },
  ],
  ['a card as typed', { kept: { cardNumber: 'SECRET' }, cardData: { month: 'SECRET' } }],
  ['a saved card', '{"kept":1,"card_expiry_month":"SECRET","card_last_4_digits":"SECRET"}'],
])('hides the secret in %s', (_, value) => {
  const text = JSON.stringify(masked({ params: { value } }));
  expect(text).not.toContain('SECRET');
  expect(text).toContain('kept');
});
