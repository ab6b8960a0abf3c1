import { crashReports } from '#/platform/vendors/crashReports';
import { bootstrapLogs, qv_log } from './logger';
import { Constants } from './settings/constants';

jest.mock('#/platform/vendors/crashReports', () => ({ crashReports: { log: jest.fn() } }));

const write = () => {
  qv_log('api', { link: 'https://x.example/members/101/r/SECRET?q=diabetes', response: 'x' });
  qv_log('analytic', { trackName: 'Login', props: { Name: 'Amal' } });
  qv_log('screen', { from: 'A', to: 'B', params: { url: '/pay?auth_key=SECRET' } });
};

test('a production build keeps no records; the crash reporter gets lines without values in every build', () => {
  Constants.ProductionMode = true;
  bootstrapLogs();
  // Decided once, at start.
  Constants.ProductionMode = false;
  write();
  expect(Constants.logTrack).toEqual([]);
  expect(jest.mocked(crashReports.log).mock.calls).toEqual([
    ['requesting : API https://x.example/members/#/r/***'],
    ['trackMixPanel : Login'],
  ]);

  bootstrapLogs();
  write();
  expect(Constants.logTrack).toMatchObject([
    { type: 'api', time: expect.any(Date) },
    { type: 'screen', to: 'B', params: { url: '/pay?auth_key=***' } },
  ]);
});

test('a record that can not be written fails nobody', () => {
  const broken = {
    get link() {
      throw new Error('gone');
    },
  };
  expect(() => qv_log('api', broken)).not.toThrow();
  expect(() => qv_log('api', Object.freeze({ link: 'x' }))).not.toThrow();
});
