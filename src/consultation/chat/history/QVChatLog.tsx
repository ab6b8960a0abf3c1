/*
 * Shows the log of one consultation together with a closing element. That element is a FinishedBox
 * when the route carries an offlineChat, and otherwise a button that goes back. ChatLogRows does
 * the loading; this screen decides what ends the log and where it stands.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { FinishedBox } from '#/consultation/chat/widgets/FinishedBox';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { usePinned } from '#/ui/hooks/usePinned';
import { ChatLogRows } from './ChatLogRows';

/**
 * Here offlineChat is tested for its presence alone, and none of its fields are read.
 */
type Params = { consultationId?: number | string; offlineChat?: object };

/** What was written in a past consultation, from its first message on. */
export function QVChatLog({ navigation, route }: ScreenProps<Params>) {
  const { consultationId = '', offlineChat } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  const isPinned = usePinned();

  const end = offlineChat ? (
    <FinishedBox hasAccess onPress={() => showConsultationMediums()} />
  ) : (
    <QVButton
      removeShadow
      label={t('cancelCloseConsultation')}
      onPress={navigation.goBack}
      containerStyle={styles.back}
    />
  );

  // The closing element is drawn in one place at a time: below the list when pinned, so it stays
  // in view, or else as the list's footer, reached by scrolling.
  return (
    <View style={[styles.page, { paddingBottom: bottom }]}>
      <ChatLogRows consultationId={consultationId} end={isPinned ? null : end} />
      {isPinned && end}
    </View>
  );
}

const styles = createStyles({
  page: { flex: 1 },
  back: { minHeight: 50, borderRadius: 0 },
});
