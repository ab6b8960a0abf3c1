import type { HostedChatClient } from './hostedChatClient';

export async function createHostedChatClient(appId: string): Promise<HostedChatClient> {
  const { socketChatClient } = await import('./hostedChatSocket');
  return socketChatClient(appId);
}
