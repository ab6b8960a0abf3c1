import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { isWithinFollowUpDays } from '#/consultation/follow_up/followUpEntry';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { isCallCompleted } from '#/consultation/shared/consultationRecord';
import { QVLastConsultationBanners } from '#/consultation/shared/QVLastConsultationBanners';
import { useEvent } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import { useReply } from '#/ui/useReply';

/** What follows the member's last consultation. It is chosen afresh at each visit of the home. */
export function HomeBanners({ last }: { last: Consultation }) {
  const [visit, setVisit] = useState(0);
  const navigation = useNavigation();
  useEffect(() => navigation.addListener('focus', () => setVisit((count) => count + 1)), [navigation]);
  const current = useReply(fetchScheduledConsultation, last.consultation_id);
  const reminded = useReply(
    async () => ({ code: 200, data: await asksForFollowUp(last) }),
    `${last.consultation_id} ${last.status} ${visit}`,
  );
  useEvent('fetchHomeScreenScheduled', () => {
    current.reload();
    reminded.reload();
  });

  if (current.isLoading || reminded.isLoading) return null;
  return (
    <QVLastConsultationBanners
      scheduledConsultation={current.data?.scheduled}
      latestConsWithReminder={reminded.data ? last : undefined}
      customContainer={{ marginHorizontal: 0 }}
    />
  );
}

async function asksForFollowUp(last: Consultation): Promise<boolean> {
  if (last.status !== 'closed' || !isCallCompleted(last) || !last.recommendationInfo?.reminder) return false;
  return isWithinFollowUpDays(last) && !(await hiddenBanners(last.consultation_id)).includes('Follow Up');
}
