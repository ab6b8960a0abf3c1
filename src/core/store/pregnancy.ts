import type { Pregnancy } from '#/core/records/pregnancy';
import { keyValue } from '#/platform/storage/keyValue';
import { slice } from './slice';

export const pregnancy = slice(
  'pregnancy',
  null as Pregnancy | null,
  {
    addPregnancy: (_, record: Pregnancy) => ({ ...record }),
    removePregnancy: () => null,
  },
  {
    addPregnancy: (record) => {
      keyValue.set('pregnancyInfo', JSON.stringify(record));
    },
    removePregnancy: () => {
      keyValue.remove('pregnancyInfo');
    },
  },
);

export const { addPregnancy, removePregnancy } = pregnancy.actions;
