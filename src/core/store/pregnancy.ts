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

/**
 * The member's last pregnancy that ended in a birth or a loss; empty for who had none. Null until somebody has told, or
 * the history was read.
 */
export const lastPregnancy = slice('lastPregnancy', null as Pregnancy | null, {
  keepLastPregnancy: (_, last: Pregnancy | null) => last,
});

/** Whether a birth was told on the way to something else, and its child is still to be added: `later` offers that no more. */
type AwaitsChild = boolean | 'later';
export const awaitsChild = slice('awaitsChild', false as AwaitsChild, {
  awaitChild: (_, isAwaited: AwaitsChild) => isAwaited,
});

export const { awaitChild } = awaitsChild.actions;
export const { keepLastPregnancy } = lastPregnancy.actions;
