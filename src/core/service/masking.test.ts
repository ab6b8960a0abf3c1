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
