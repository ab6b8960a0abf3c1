import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { hasAccess } from './hasAccess';

/**
 * A plan can end while the app is open, and then a refusal is the first to tell. The member is read again, and whoever
 * turns out to have no plan needs the way to one, not the refusal's words.
 */
export async function hasPlanEnded({ code }: ApiResponse): Promise<boolean> {
  return isRefusal(code) && (await hasAccess()) === false;
}
