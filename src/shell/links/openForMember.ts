import { navigate } from '#/core/navigation';
import type { PlainRouteName } from '#/core/routes';
import { currentMember, signInFirst } from './signInFirst';

/** Opens a screen of the member's own data. A guest signs in first. */
export function openForMember(name: PlainRouteName): void {
  const open = () => navigate(name);
  if (currentMember()) open();
  else signInFirst(open);
}
