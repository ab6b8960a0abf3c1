/*
 * Fills the sheet that opens from the case manager's bar. Depending on the mode and on whether a
 * message is known, it shows a welcome, a preview of the newest message or a line saying there are
 * none, always above the same two buttons. It holds no state: closing and opening the chat are
 * left to the callbacks.
 */
import { View } from 'react-native';
import type { LatestMessage } from '#/consultation/shared/programmeChat';
import type { CaseManager } from '#/core/records/programmes';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { HANDLE_HEIGHT } from '#/ui/overlays/QVActionSheetThemes';
import { Text } from '#/ui/text/Text';
import { ProgrammeButton } from '../parts/ProgrammeButton';
import { QVCdmChatHeader } from './QVCdmChatHeader';

type Props = {
  doctorInfo: CaseManager;
  welcomeMode: boolean;
  /**
   * May be missing either because there is no message or because none has been read yet; the sheet
   * treats both alike.
   */
  latestMessage?: LatestMessage;
  onDismiss: () => void;
  /**
   * The sheet does not close itself here, so the caller has to hide it before going to the chat.
   */
  openChatScreen: () => void;
};

/** The case manager's welcome, or the newest message, with the way into the chat. */
export function QVCdmChatActionSheet(props: Props) {
  const { doctorInfo, welcomeMode, onDismiss, openChatScreen } = props;
  // A known message is set aside in welcome mode. That keeps the three bodies below exclusive and
  // makes the button offer to start a chat, not to open one.
  const message = welcomeMode ? undefined : props.latestMessage;
  return (
    <>
      <QVCdmChatHeader doctorInfo={doctorInfo} action={onDismiss} style={styles.bar} />
      <View style={styles.body}>
        {welcomeMode && <Welcome doctorInfo={doctorInfo} />}
        {message && <Preview {...message} />}
        {!welcomeMode && !message && <Bubble text={t('staticCdmMsgNoMessages')} />}
        <ProgrammeButton
          label={t(message ? 'openChatCta' : 'startChatCta')}
          onPress={openChatScreen}
          containerStyle={styles.button}
        />
        <TextButton label={t('laterBtn')} color={themeValue('$blue6')} onPress={onDismiss} />
      </View>
    </>
  );
}

function Welcome({ doctorInfo }: { doctorInfo: CaseManager }) {
  // The parts are joined only after the blank ones are dropped, so a case manager without a
  // specialty leaves no double space in the sentence.
  const introduction = [t('staticCdmMsgIam'), localName(doctorInfo.specialty), localName(doctorInfo)];
  return (
    <>
      <Text accessibilityRole="header" style={styles.title}>
        {t('cdmChatWelcomeTitle')}
      </Text>
      <Bubble text={introduction.filter(Boolean).join(' ')} />
      <Bubble text={t('staticCdmMsgDesc')} />
      <Bubble text={t('staticCdmMsgQues')} />
    </>
  );
}

function Bubble({ text }: { text: string }) {
  return (
    <View style={styles.bubble}>
      <Text style={styles.said}>{text}</Text>
    </View>
  );
}

/**
 * Long messages are cut after two lines. The time is printed as it was received, without
 * formatting here.
 */
function Preview({ text, time }: LatestMessage) {
  return (
    <View style={styles.bubble}>
      <Text numberOfLines={2} style={styles.said}>
        {text}
      </Text>
      <View style={styles.row}>
        <QVImage source="ic_msg_status" tintColor={themeValue('$blue6')} style={{ size: 16 }} />
        <Text style={styles.time}>{time}</Text>
      </View>
    </View>
  );
}

/**
 * The bar is pulled up by the handle's height and padded by the same height plus 4, so its colour
 * reaches the edge while its content begins 4 below the handle.
 */
const styles = createStyles({
  // The blue reaches up to the sheet's edge, under its handle.
  bar: { marginTop: -HANDLE_HEIGHT, paddingTop: HANDLE_HEIGHT + 4, paddingBottom: 14 },
  body: { gap: 8, padding: 20, paddingBottom: 8 },
  title: { marginBottom: 4, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  bubble: {
    alignSelf: 'flex-start',
    maxWidth: '92%',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    backgroundColor: '$gray7',
  },
  said: { flexShrink: 1, fontSize: '$13n', lineHeight: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  time: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  button: { marginTop: 12 },
});
