import { timeAgo } from '#/core/utils/timeAgo';
import { Detail } from '#/ui/Detail';

/** A clock and how long ago a moment of the server was. Nothing for one that can't be read. */
export function TimeAgo({ moment, testID }: { moment?: string; testID?: string }) {
  return <Detail icon="ic_clock" text={moment && timeAgo(moment)} testID={testID} />;
}
