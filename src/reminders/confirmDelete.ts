import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { askToDelete } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { announce } from '#/ui/text/announcements';

/** Asks about what is called so in its first line, deletes it, and says so, or why the server would not. */
export function confirmDelete(
  name: string,
  request: () => Promise<ApiResponse>,
  onDeleted: () => void,
): void {
  const remove = async () => {
    const response = await request();
    if (response.code !== 204) return showAllResponseMessage(response);
    announce(t('deletedThis', name.split('\n')[0]));
    onDeleted();
  };
  askToDelete(`${name}\n${t('alarmEndsEverywhere')}`, remove, t('deleteThisAlarm'));
}
