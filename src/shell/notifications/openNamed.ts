import { chatKeyOf } from '#/consultation/chat/outbox';
import { navigationNavigate, stackRoutes, type TabName } from '#/core/navigation';
import type { TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { askWithDoctor } from '#/shell/navigation/askWithDoctor';

/** Opens the screen that a message names. A chat is joined once, so a message of the open one leads back to it. */
export function openNamed(tab: TabName, target: TargetRoute): void {
  const routes = stackRoutes();
  const key = chatNamedBy(target);
  const place = key ? routes.findLastIndex((route) => isGoingOn(route) && chatNamedBy(route) === key) : -1;
  const above = routes.length - 1 - place;

  if (place >= 0) {
    if (above > 0) Constants.navigator?.dispatch({ type: 'POP', payload: { count: above } });
  } else {
    askWithDoctor(() => navigationNavigate(tab, target));
  }
}

/** A consultation's chat that has ended hears of nothing more, though its doctor may still write afterwards. */
function isGoingOn({ name, params }: TargetRoute): boolean {
  if (name !== 'QVNewChat') return false;
  const request = Constants.store?.getState().consultation;
  return Boolean(
    params?.offlineChat || params?.groupId || (request && chatKeyOf(request) === chatKeyOf(params ?? {})),
  );
}

/** The list of chats opens the one with a case manager by itself. */
function chatNamedBy({ name, params }: TargetRoute): string | undefined {
  if (name === 'QVNewChat') return chatKeyOf(params ?? {});
  if (name === 'QVOfflineChatList' && params?.chat_service_id) return `CDM_${params.chat_service_id}`;
  return undefined;
}
