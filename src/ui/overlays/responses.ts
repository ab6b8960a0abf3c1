import { getErrorMsg, getSuccessMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { QVAlert } from './QVAlert';

/** Other servers answer in a form of their own. */
type AnyResponse = ApiResponse | { msg?: string; data?: unknown } | null | undefined;

type Telling = {
  /** Follows the button. */
  onClose?: () => void;
  /** Whom it was about. The form may have been left, and another person's be open. */
  about?: string;
};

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

function showMessage(title: string, { onClose, about }: Telling = {}): void {
  if (!title) return;
  const action = (close: () => void) => {
    close();
    onClose?.();
  };
  QVAlert.show({ title, body: about, buttons: [{ label: t('OK'), action }] });
}
