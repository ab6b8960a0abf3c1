import type { InboxRow } from '#/consultation/records/inbox/inboxRequests';
import { hasLeftFamily } from '#/core/session/family';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { startFollowUp } from './followUpEntry';

/** For an appointment that nobody held, unless there is another in its place. */
export function BookAgain({ consultation }: { consultation: InboxRow }) {
  const [bookAgain, isChecking] = useAction(() => startFollowUp(consultation, 'reminder'));
  if (consultation.isReplaced || hasLeftFamily(consultation.phr_id)) return null;
  return <QVButton label={t('recommendationWhatNextFollowUp')} loading={isChecking} onPress={bookAgain} />;
}
