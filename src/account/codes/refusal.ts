import { MOBILE_TAKEN } from '#/account/signUp/registration';
import { firstMessage, getErrorMsg, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';

/** Why a code was not taken. The server can also say no with a status that would read as a success. */
export function refusalText(response: ApiResponse): string {
  const { code } = response;
  if (firstMessage(response).includes(MOBILE_TAKEN)) return t('mobileAlreadyRegistered');
  if (code !== 200 && !isRefusal(code)) return getErrorMsg(response);
  // It may be the one before, which came late. Asking for yet another would end the newest, too.
  return `${code === 200 ? t('wrongAlert') : getErrorMsg(response)}\n${t('onlyNewestCode')}`;
}

/** The same for the analytics. */
export function refusalDetails({ data }: ApiResponse): { field: string; message?: string } {
  const [first] = (Array.isArray(data) ? data : []) as { field?: string; message?: string }[];
  if (first) return { field: first.field ?? '', message: first.message };
  const { code, message } = Object(data) as { code?: number; message?: string };
  return { field: '', message: code === 500 ? 'Server Error' : message };
}
