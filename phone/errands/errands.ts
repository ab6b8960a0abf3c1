import { accountErrands } from './account';
import { doctorErrands } from './doctor';
import { moneyErrands } from './money';
import { mothersErrands } from './mothers';
import { recordErrands } from './record';

export const errands = {
  ...doctorErrands,
  ...recordErrands,
  ...moneyErrands,
  ...mothersErrands,
  ...accountErrands,
};
