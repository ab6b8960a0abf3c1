import type { ConfigContext } from 'expo/config';

import { packageIds } from '#/platform/packageIds';

import appConfig from '../../../app.config';

test.each(['main', 'pregnancy'] as const)(
  'the %s edition is built under the id it is known by',
  (edition) => {
    process.env.EDITION = edition;
    const { android, ios } = appConfig({ config: {} } as ConfigContext);
    expect([android?.package, ios?.bundleIdentifier]).toEqual([packageIds[edition], packageIds[edition]]);
  },
);
