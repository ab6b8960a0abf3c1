import { getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { QVAlert } from './QVAlert';

/** Other servers answer in a form of their own. */
type AnyResponse = ApiResponse | { msg?: string; data?: unknown } | null | undefined;

/** Shows what a reply has to tell the user: nothing when it only lacked a sign-in. `onClose` follows the button. */
export function showAllResponseMessage(response: AnyResponse, onClose?: () => void): void {
  const title = getErrorMsg(response);
  if (!title) return;
  const action = (close: () => void) => {
    close();
    onClose?.();
  };
  QVAlert.show({ title, buttons: [{ label: t('OK'), action }] });
}
