import type { Moment } from '#/core/records/moments';
import { timeAgo } from '#/core/time/timeAgo';
import { Detail } from '#/ui/frame/Detail';

/** A clock and how long ago a moment was. Nothing for one that can't be read. */
export function TimeAgo({ moment, testID }: { moment?: Moment | number; testID?: string }) {
  return <Detail icon="ic_clock" text={moment ? timeAgo(moment) : undefined} testID={testID} />;
}
