/*
 * Draws the coloured bar above a chat and works out which controls it offers. A chat is live when
 * it is neither offline nor a programme's, and the back button, the timer and the action all
 * follow from that. The action button changes nothing itself: it hands the chat to
 * `confirmClosed`, which asks first. The end of the chat reaches the header through its props.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChatInfo } from '#/consultation/chat/chatProvider';
import type { Navigation } from '#/core/routes';
import { begunHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { IconButton } from '#/ui/buttons/IconButton';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import { accentOf } from './accent';
import { confirmClosed } from './confirmClosed';
import { QVChatTimer } from './QVChatTimer';

type Props = {
  chatInfo: ChatInfo;
  chatEnded?: boolean;
  offlineChat: boolean;
  offlineChatClosed: boolean;
  navigation: Navigation;
};

/** Who the member writes with, how long is left, and the way to end it. */
export function QVChatHeader(props: Props) {
  const { chatInfo, chatEnded, offlineChat, offlineChatClosed, navigation } = props;
  // The inset becomes padding inside the coloured view, so the colour also fills the strip under
  // the status bar.
  const { top } = useSafeAreaInsets();
  const { cdmChatService } = chatInfo;
  // The location stands in where there is no doctor. Both can be missing, and then the name is
  // left out.
  const party = chatInfo.doctor ?? chatInfo.location;
  const isLive = !offlineChat && !cdmChatService;
  // A live chat whose consultation is in `begunHere` has no way back but to end it. Offline and
  // programme chats keep the button in each case.
  const hasBack = !isLive || !begunHere.has(chatInfo.consultationId);
  const endTime = chatInfo.chat?.endChatTime;
  // A live chat can be ended until `chatEnded`; an offline one must also not be closed yet. A
  // programme's chat that is not offline gets no action at all.
  const hasAction = !chatEnded && (isLive || (offlineChat && !offlineChatClosed));

  return (
    <View style={{ paddingTop: top, backgroundColor: accentOf(cdmChatService) }}>
      <View style={[styles.row, !hasBack && styles.withoutBack]}>
        {hasBack && navigationBack(() => navigation.goBack(), '#FFFFFF')}
        <DoctorPhoto image={party?.image ?? party?.avatar} size={40} />
        <View style={styles.texts}>
          {party?.name ? (
            <Text
              accessibilityRole="header"
              numberOfLines={1}
              maxFontSizeMultiplier={1.3}
              style={styles.name}
            >
              {party.name}
            </Text>
          ) : null}
          {isLive && !chatEnded && endTime ? <QVChatTimer endTime={endTime} /> : null}
        </View>
        {hasAction && (
          <IconButton
            icon={offlineChat ? 'ic_more_chat' : 'ic_close'}
            label={t(offlineChat ? 'chat_actions' : 'endChatLabel')}
            tintColor="#FFFFFF"
            size={24}
            onPress={() => confirmClosed(chatInfo, offlineChat, navigation)}
          />
        )}
      </View>
    </View>
  );
}

const styles = createStyles({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 4,
    paddingStart: 4,
    paddingEnd: 8,
  },
  withoutBack: { paddingStart: 20 },
  texts: { flex: 1, alignItems: 'flex-start', paddingHorizontal: 12 },
  name: { maxWidth: '100%', color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 26 },
});
