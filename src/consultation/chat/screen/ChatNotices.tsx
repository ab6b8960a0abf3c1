import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { typedIn } from '#/consultation/chat/outbox';
import { askDoctorAbout } from '#/consultation/shared/showConsultationMediums';
import { navigate } from '#/core/navigation';
import { getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useKeyboard } from '#/ui/fields/keyboard';
import { usePinned } from '#/ui/hooks/usePinned';
import { QVImage } from '#/ui/icons/QVImage';
import { useAlarmsHeight } from '#/ui/overlays/alarms';
import { useAskToRing } from '#/ui/overlays/askToRing';
import { NotHere } from '#/ui/status/NotHere';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

/**
 * What stands fixed above the messages. In large texts that would leave none for them and for what one writes: it then has
 * a part of the screen, in which it scrolls, and goes while the keyboard is there.
 */
export function Notices({ children }: { children: ReactNode }) {
  const isPinned = usePinned();
  const [isTyping] = useKeyboard();
  const isBelowAlarms = useAlarmsHeight() > 0;
  if (isPinned) return children;
  if (isTyping) return null;
  return (
    <ScrollView
      style={[styles.notices, isBelowAlarms && styles.low]}
      contentContainerStyle={styles.lastFirst}
    >
      {children}
    </ScrollView>
  );
}

/** A doctor who isn't there may answer the next day: who can't wait finds the way to another, with what they have typed. */
export function OfflineHint({ chatKey }: { chatKey: string }) {
  useAskToRing('freeQuestionPermissionTitle');
  return (
    <View style={[styles.bar, styles.hint]}>
      <QVImage source="ic_clock" tintColor={themeValue('$gray2')} style={styles.clock} />
      <Text style={[styles.barText, styles.hintText]}>{t('offline_chat_hint')}</Text>
      <TextButton label={t('callDoctorNow')} onPress={() => askDoctorAbout(typedIn(chatKey))} />
      <Text style={styles.barText}>{t('waitNoEmergency')}</Text>
    </View>
  );
}

export function ConnectingBar() {
  return (
    <View style={[styles.bar, styles.connecting]}>
      <AnnouncedText style={[styles.barText, styles.white]}>{t('tryToConnect')}</AnnouncedText>
    </View>
  );
}

type FailedProps = {
  failure?: ApiResponse;
  consultationId?: number | string;
  onRetry: () => void;
  onBack: () => void;
};

/** The consultation could not be read, and there is no chat without it. What was written there may be on this phone. */
export function ReadFailed({ failure, consultationId, onRetry, onBack }: FailedProps) {
  if (failure?.code === 404) return <NotHere />;
  return (
    <View style={styles.failed}>
      <QVImage source="ic_errorFetchData" style={styles.picture} />
      <AnnouncedText style={styles.message}>
        {getErrorMsg(failure) || t('connectionFailedError')}
      </AnnouncedText>
      <QVButton label={t('connectionFailedRetry')} onPress={onRetry} />
      <QVButton
        secondary
        label={t('consultation_details_show_chat_log')}
        onPress={() => navigate('QVChatLog', { consultationId })}
      />
      <QVButton secondary label={t('back')} onPress={onBack} />
    </View>
  );
}

const styles = createStyles({
  notices: { flexGrow: 0, flexShrink: 0, maxHeight: '35%' },
  low: { maxHeight: '18%' },
  // A doctor who has come waits for a minute or two, and his card is the last of them.
  lastFirst: { flexDirection: 'column-reverse' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 6,
  },
  hint: {
    flexWrap: 'wrap',
    justifyContent: 'flex-start',
    rowGap: 0,
    backgroundColor: '$componentBackground',
  },
  hintText: { growsFrom: 150 },
  connecting: { backgroundColor: '$red4' },
  clock: { width: 16, height: 16 },
  barText: { flexShrink: 1, color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  white: { color: 'white' },
  failed: { flex: 1, justifyContent: 'center', gap: 12, padding: 32 },
  picture: { width: 64, height: 64, alignSelf: 'center' },
  message: { marginBottom: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
