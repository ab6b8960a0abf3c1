import type { RouteScreens } from '#/core/routes';
import { QVChatLog } from './history/QVChatLog';
import { QVOfflineChatList } from './history/QVOfflineChatList';
import { QVNewChat } from './screen/QVNewChat';

export const chatRoutes = {
  QVNewChat: () => QVNewChat,
  QVChatLog: () => QVChatLog,
  QVOfflineChatList: () => QVOfflineChatList,
} satisfies RouteScreens;
