import { phoneRecord } from '#/platform/vendors/phoneRecords.web';
import type { Notice, NoticeChannel } from './notices';

export type { Notice, NoticeChannel } from './notices';

const record = phoneRecord('notices');

export const notices = {
  prepare: async (): Promise<void> => {},
  show: (channel: NoticeChannel, notice: Notice): Promise<void> => record('show', channel, notice),
  onTap: (_listener: (opens: Record<string, string>) => void) => () => {},
  remove: (notice: Notice): Promise<void> => record('remove', notice),
};
