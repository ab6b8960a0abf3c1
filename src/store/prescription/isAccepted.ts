import type { ApiResponse } from '#/core/service/serviceClient';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** Whether the order's cart has taken a change. If not, the member is told why. */
export async function isAccepted(request: Promise<ApiResponse>): Promise<boolean> {
  const reply = await request;
  if (reply.code !== 200) showAllResponseMessage(reply);
  return reply.code === 200;
}
