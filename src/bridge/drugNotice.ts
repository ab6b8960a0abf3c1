import { notices } from '#/platform/notices';
import type { Operations } from './operations';

// A notice takes its direction from its first letter, and an Arabic one often begins with a drug's Latin name.
const RIGHT_TO_LEFT = '\u200F';
const LEFT_TO_RIGHT = '\u200E';

export const drugNotice = {
  async sendDrugReminderNotification(title, body, isRTL, opens) {
    const directed = (text?: string) => (text ? (isRTL ? RIGHT_TO_LEFT : LEFT_TO_RIGHT) + text : undefined);
    await notices.show('drugReminders', { title: directed(title), body: directed(body), opens });
  },
} satisfies Partial<Operations>;
