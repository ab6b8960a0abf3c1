/*
 * Opens the warning through the store, so that code outside a component can show it.
 */
import { Constants } from '#/core/settings/constants';
import { updateModalView } from '#/core/store/actions';
import { QVWarnPopUp } from '../status/QVWarnPopUp';

export function showWarn(mainMessage: boolean): void {
  Constants.store?.dispatch(updateModalView(<QVWarnPopUp mainMessage={mainMessage} />));
}
