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

/** Whether the last pregnancy ended in a loss. Null until somebody has told, or the history was read. */
export const lastLoss = slice('lastLoss', null as boolean | null, {
  keepLoss: (_, wasLost: boolean | null) => wasLost,
});

export const { keepLoss } = lastLoss.actions;
