import { ScrollView } from 'react-native';

import { typedIn } from '#/consultation/chat/outbox';
import { NotSent } from '#/consultation/chat/widgets/NotSent';
import { hasOpenChat, openOfflineChat } from '#/consultation/records/openChat';
import { isRecommended, isTooShort, wasMissed } from '#/consultation/shared/consultationRecord';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { consultationInfo } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { usePinned } from '#/ui/hooks/usePinned';
import { useReply } from '#/ui/hooks/useReply';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = {
  consultationId: number | string;
  /** By which the chat's unsent texts are kept. */
  chatKey: string;
  /** Something that the member has sent did not reach the doctor. */
  isUnheard: boolean;
  /** The member was there. Who opens an old chat waits for nothing. */
  hasJustEnded: boolean;
  onClose: () => void;
};

/**
 * In place of the input, once the doctor has gone: what follows, and what he has not read. Large texts would leave no room
 * for his last words: it then scrolls in a part of the screen.
 */
export function ChatOver({ consultationId, chatKey, isUnheard, hasJustEnded, onClose }: Props) {
  const { data: record } = useReply(() =>
    consultationInfo({ id: consultationId, expand: 'doctorConference,offlineChatService' }),
  );
  // The field reports its text as it goes.
  const typed = useAppSelector(() => typedIn(chatKey));
  const hasAccess = useAppSelector(({ loggedUser }) => loggedUser?.canAccessService);
  const write = () => {
    onClose();
    openOfflineChat(Number(consultationId));
  };
  const read = () => {
    onClose();
    navigate('QVConsultationDetails', { consultationId });
  };
  const askAgain = () => {
    onClose();
    showConsultationMediums();
  };
  const isPinned = usePinned();
  const isUnsent = isUnheard || typed !== '';
  // The doctor may have asked something last, while the member looked away.
  const canWrite = Boolean(hasAccess && record && hasOpenChat(record));
  const hasAdvice = record !== undefined && isRecommended(record);
  const outcome = hasJustEnded && record?.status === 'closed' ? outcomeOf(record) : undefined;
  const isMissed = outcome === 'doctorWaitedInChat';
  return (
    <ScrollView style={[styles.part, !isPinned && styles.half]} contentContainerStyle={styles.over}>
      <Text style={styles.title}>{t('conversationEnded')}</Text>
      {isUnsent && <NotSent typed={typed} />}
      {isUnsent && !canWrite && <AnnouncedText style={styles.text}>{t('unheardCanAsk')}</AnnouncedText>}
      {outcome && <AnnouncedText style={styles.text}>{t(outcome)}</AnnouncedText>}
      {canWrite && (
        <QVButton secondary={hasAdvice || isMissed} label={t('offline_chat_cta')} onPress={write} />
      )}
      {hasAdvice && <QVButton label={t('show_consultation_recommendation')} onPress={read} />}
      {isMissed && <QVButton label={t('makeNewConsultation')} onPress={askAgain} />}
      <QVButton secondary={hasAdvice || isMissed || canWrite} label={t('close')} onPress={onClose} />
    </ScrollView>
  );
}

function outcomeOf(record: Consultation) {
  if (isRecommended(record)) return 'inboxRecommendationUnread';
  if (wasMissed(record)) return 'doctorWaitedInChat';
  return isTooShort(record) ? 'chatTooShort' : 'recommendationDetailsSoonBody';
}

const styles = createStyles({
  part: { flexGrow: 0, flexShrink: 0 },
  half: { maxHeight: '50%' },
  over: { gap: 8, padding: 16, paddingTop: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  text: { color: '$gray3', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
