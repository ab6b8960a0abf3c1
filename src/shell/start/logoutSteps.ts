import { endChatPushes } from '#/consultation/chat/providers/hostedAccount';
import { QVPusher } from '#/consultation/shared/QVPusher';
import { leaveInterestTopics } from '#/content/shared/interests';
import { atLogout } from '#/core/session/atLogout';
import { sayFarewells } from '#/core/session/farewells';
// Declares a farewell, which a start after the logout has to know.
import '#/core/session/endSession';
import { setBadge } from '#/platform/badge';
import { pdfFile } from '#/platform/media/pdfFile';
import { removePickedCopies } from '#/platform/media/pickedCopies';
import { clearCookies } from '#/platform/network/cookies';
import { push } from '#/platform/vendors/push';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** What the features clean up at every logout, also in a run in which none of their screens was open. */
export function addLogoutSteps(): void {
  atLogout(QVPusher.disconnect);
  atLogout(() => QVAlert.discard());
  atLogout(() => QVActionSheet.discard());
  atLogout(() => pdfFile.removeAll());
  atLogout(removePickedCopies);
  atLogout(clearCookies);
  atLogout(() => setBadge(0));
  atLogout(leaveInterestTopics);
  // The server of a session that has ended by itself goes on sending.
  atLogout(() => push.deleteToken().then(sayFarewells));
  atLogout(push.removeDelivered);
  atLogout(endChatPushes);
}
