import { View } from 'react-native';

import { typedIn } from '#/consultation/chat/outbox';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { sayUsedUp } from '#/subscriptions/shared/nextPayment';
import { QVButton } from '#/ui/buttons/QVButton';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { NotSent } from './NotSent';

type Props = {
  hasAccess: boolean;
  /** By which the chat's unsent texts are kept. */
  chatKey?: string;
  /** The member's last words above it. */
  unanswered?: string;
  /** With all that no doctor has answered. */
  onPress: (words: string) => void;
};

/** What is said, advised and offered. */
const words = {
  over: ['offline_chat_ended_title', 'follow_up_btn_call_other', 'askConsultationButtonCall'],
  usedUp: [undefined, 'chatWaitsForRenewal', 'RenewalSubscription'],
  noPlan: ['offline_chat_not_subscribed_title', 'offline_chat_not_subscribed_desc', 'subscribeNow'],
} as const;

/** Stands where the input would: the offline chat is over, or the member has no subscription, or nothing left of it. */
export function FinishedBox({ hasAccess, chatKey, unanswered, onPress }: Props) {
  // The field reports its text as it goes.
  const typed = useAppSelector(() => (chatKey ? typedIn(chatKey) : ''));
  const usedUp = useAppSelector((state) => sayUsedUp(state.loggedUser?.subscription));
  const [title, text, next] = words[hasAccess ? 'over' : usedUp ? 'usedUp' : 'noPlan'];
  return (
    <View style={styles.box}>
      <Text style={styles.title}>{title ? t(title) : usedUp}</Text>
      {unanswered !== undefined && (
        <AnnouncedText style={styles.title}>{t('lastMessageUnanswered')}</AnnouncedText>
      )}
      {typed && <NotSent typed={typed} />}
      <Text style={styles.text}>{t(text)}</Text>
      <QVButton
        removeShadow
        label={t(next)}
        onPress={() => onPress([unanswered, typed].filter(Boolean).join('\n'))}
      />
    </View>
  );
}

const styles = createStyles({
  box: {
    margin: 16,
    marginTop: 8,
    padding: 16,
    borderWidth: 1,
    borderColor: '$primaryColor',
    borderRadius: 10,
  },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  text: { marginBottom: 12, color: '$gray3', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
