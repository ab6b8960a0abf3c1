import { bootstrapLogs } from '#/core/logger';
import { Constants } from '#/core/settings/constants';
import { crashReports } from '#/platform/vendors/crashReports';
import { pass, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { type RequestDescriptor, sendNewRequest } from './serviceClient';

const crashLog = jest.spyOn(crashReports, 'log');

type Case = [
  string,
  Omit<RequestDescriptor, 'link'>,
  object,
  { request: string[]; message: string; fields: string[] },
];

test.each<Case>([
  [
    'a search',
    { method: 'GET', active: true, data: { filter: { q: 'diabetes' }, page: 1 } },
    { message: 'No page for diabetes', member: { name: 'Amal', phrs: [{ disease: 'asthma' }] } },
    {
      request: ['filter.q', 'page'],
      message: 'No page for ***',
      fields: ['message', 'member.name', 'member.phrs.disease'],
    },
  ],
  [
    'a form',
    { method: 'POST', active: true, data: { phone: '962 790000001', notes: ['asthma', 'diabetes'] } },
    [{ field: 'phone', message: '+962790000001 belongs to "Amal"', value: 'asthma' }],
    { request: ['phone', 'notes'], message: '+*** belongs to ***', fields: ['phone'] },
  ],
  [
    'a post',
    { method: 'POST', server: 'PIS', data: { text: 'I have asthma' } },
    { message: 'Too short', author: 'Amal' },
    { request: ['text'], message: 'Too short', fields: ['message', 'author'] },
  ],
])(
  'when %s fails, the vendors learn where and why, and nothing of the patient',
  async (_, descriptor, body, told) => {
    bootstrapLogs();
    network.answer(`${descriptor.method} things`, status(422, body));
    await sendNewRequest({ ...descriptor, link: descriptor.method === 'GET' ? 'things' : 'things?who=Amal' });
    await pass();

    const { request, ...response } = told;
    const [event] = tracked('API Error');
    expect(event).toMatchObject({
      fullLink: expect.stringMatching(/^https:.*\/things$/),
      code: 422,
      method: descriptor.method,
      request: JSON.stringify(request),
      response: JSON.stringify({ code: 422, ...response }),
    });
    expect(crashLog.mock.calls).toEqual([
      [`requesting : API ${event?.fullLink}`],
      ['trackMixPanel : API Error'],
    ]);
  },
);

test('neither the developer’s log nor the event holds a secret, and what is sent and returned stays whole', async () => {
  Constants.ProductionMode = false;
  Constants.logTrack = [];
  bootstrapLogs();
  const secrets = { hash: 'SECRET-hash', password: "SECRET-'word", phone: '079' };
  const reply = { auth_key: 'SECRET-key', jwt: { accessToken: 'SECRET-access' }, name: 'Amal' };
  const link = 'members/take-short-link/SECRET-hash';
  Constants.oneTimeToken = 'SECRET-once';
  network.answer(`PUT ${link}`, status(422, reply));
  const result = await sendNewRequest({ method: 'PUT', active: true, link, data: secrets });
  await pass();

  expect(tracked('API Error')).toHaveLength(1);
  expect(JSON.stringify([Constants.logTrack, tracked('API Error'), crashLog.mock.calls])).not.toContain(
    'SECRET',
  );
  expect(Constants.logTrack[0]).toMatchObject({ type: 'api', code: 422, request: { phone: '079' } });
  expect(Constants.logTrack[0]?.CURL).toMatch(/^curl -X PUT "https:.*" -H "Authorization: .* -d '\{.*\}'$/);
  expect(result.data).toEqual(reply);
  expect(network.sent(`PUT ${link}`)).toEqual([secrets]);
});
