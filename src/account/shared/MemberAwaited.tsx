import { readMember } from '#/core/session/readMember';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';

/** Right after a login the member's record is still on its way. It is asked for again, should it have got lost. */
export function MemberAwaited() {
  return <ReplyView reply={useReply(readMember)}>{() => null}</ReplyView>;
}
