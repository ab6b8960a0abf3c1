import { getErrorMsg, getSuccessMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { QVAlert } from './QVAlert';

/** Other servers answer in a form of their own. */
type AnyResponse = ApiResponse | { msg?: string; data?: unknown } | null | undefined;

/** `onClose` follows the button. */
type Telling = { onClose?: () => void };

/**
 * Shows why a request failed: nothing when it only lacked a sign-in. For one that worked there is `showSuccessMessage`.
 */
export function showAllResponseMessage(response: AnyResponse, telling?: Telling): void {
  showMessage(getErrorMsg(response), telling);
}

/** Says that a request has worked, in the server's words if it sent any. */
export function showSuccessMessage(response: AnyResponse, telling?: Telling): void {
  showMessage(getSuccessMsg(response), telling);
}

function showMessage(title: string, { onClose }: Telling = {}): void {
  if (!title) return;
  const action = (close: () => void) => {
    close();
    onClose?.();
  };
  QVAlert.show({ title, buttons: [{ label: t('OK'), action }] });
}
