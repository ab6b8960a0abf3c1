import { MOBILE_TAKEN } from '#/account/signUp/registration';
import { firstMessage, getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';

/** Why a code was not taken. The server can also say no with a status that would read as a success. */
export function refusalText(response: ApiResponse): string {
  if (response.code === 200) return t('wrongAlert');
  return firstMessage(response).includes(MOBILE_TAKEN) ? t('mobileAlreadyRegistered') : getErrorMsg(response);
}

/** The same for the analytics. */
export function refusalDetails({ data }: ApiResponse): { field: string; message?: string } {
  const [first] = (Array.isArray(data) ? data : []) as { field?: string; message?: string }[];
  if (first) return { field: first.field ?? '', message: first.message };
  const { code, message } = Object(data) as { code?: number; message?: string };
  return { field: '', message: code === 500 ? 'Server Error' : message };
}
