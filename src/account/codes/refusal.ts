import { hasEarlierCode } from '#/account/shared/requestCode';
import { isNumberTaken } from '#/account/signUp/registration';
import { getErrorMsg, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';

/**
 * Why a number was not proven or saved. The server can also say no with a status that would read as a success. `sentTo`
 * is where the code went that may be to blame.
 */
export function refusalText(response: ApiResponse, sentTo?: string): string {
  const { code } = response;
  if (isNumberTaken(response)) return t('numberOfOtherAccount');
  const reason = code === 200 ? t('wrongAlert') : getErrorMsg(response);
  // It may be the one before, which came late. Asking for yet another would end the newest, too.
  const isOld = (code === 200 || isRefusal(code)) && hasEarlierCode(sentTo);
  return isOld ? `${reason}\n${t('onlyNewestCode')}` : reason;
}

/** The same for the analytics. */
export function refusalDetails({ data }: ApiResponse): { field: string; message?: string } {
  const [first] = (Array.isArray(data) ? data : []) as { field?: string; message?: string }[];
  if (first) return { field: first.field ?? '', message: first.message };
  const { code, message } = Object(data) as { code?: number; message?: string };
  return { field: '', message: code === 500 ? 'Server Error' : message };
}
