/*
 * Holds the text the member is writing and sends it, or a picked file, to the chat. Typing, failed
 * messages put back for correction and texts to be taken out again all change the same `newMsg`
 * state. Each change restarts a one-second wait, after which the chat hears that typing has
 * stopped and `onRest` gets the text. The ids of corrected messages collect in a ref until the
 * next send, which passes them on with the text.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { androidToast } from '#/consultation/chat/androidToast';
import type { ChatMessage, SendMessage } from '#/consultation/chat/chatProvider';
import { addressOf } from '#/consultation/chat/messages';
import { useEvent } from '#/core/events';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { disabledState } from '#/ui/buttons/disabledState';
import { Pressable } from '#/ui/buttons/Pressable';
import { GrowingInput } from '#/ui/fields/GrowingInput';
import { QVImage } from '#/ui/icons/QVImage';
import { accentOf } from './accent';
import { selectPhotoTapped } from './selectPhotoTapped';

const TYPING_PAUSE_MS = 1000;
/**
 * The least and greatest height of the field. The buttons beside it are 44 high too, so that they
 * line up with a single line.
 */
const LOWEST = 44;
const HIGHEST = 100;

type Props = {
  /** Of its photos. */
  place?: string;
  /**
   * Read once, when the field is first shown. A later change of it does not touch the text.
   */
  defaultValue?: string;
  /** Hears the field's text whenever the typing has stopped. */
  onRest?: (text: string) => void;
  onSendMessage: SendMessage;
  sendTyping: (isTyping: boolean) => void;
  offlineChat?: boolean;
  /** Without a connection no file can be attached. A text can still be sent. */
  disabled?: boolean;
  fromCdm?: object;
};

export function QVChatInputBox({
  place,
  defaultValue = '',
  onRest,
  onSendMessage,
  sendTyping,
  offlineChat,
  disabled = false,
  fromCdm,
}: Props) {
  const [newMsg, setNewMsg] = useState(defaultValue);
  // The height of the text, used for the corners only: up to 50 gives a radius of 50, 60 gives 12,
  // and from 100 on it stays at 20. An empty field counts as 0, whatever height was last reported.
  const [height, setHeight] = useState(0);
  /** The failed messages that were put back into the field. */
  const corrected = useRef<ChatMessage['msgId'][]>([]);
  const accent = accentOf(fromCdm);

  const type = (text: string) => {
    setNewMsg(text);
    sendTyping(true);
  };

  // Breaks in a row become one and the ends are trimmed, so " a\n\n\nb " goes out as "a\nb". A
  // text of blanks is not sent; the member gets a toast, and the field is emptied all the same.
  const send = () => {
    const text = newMsg.replace(/[\r\n]+/g, '\n').trim();
    if (text) onSendMessage(text, corrected.current);
    else androidToast(t('chatEmptyText'), 'SHORT');
    // A new list, not an emptied one: the old array has just been handed to `onSendMessage` and
    // must keep its ids.
    corrected.current = [];
    setNewMsg('');
    // Reported at once. Otherwise the owner would hold the sent text as a draft until the pause is
    // over.
    onRest?.('');
  };

  const attach = () => {
    // The 'showUploadAction' event calls this as well, so the check cannot be left to the button.
    if (disabled) return;
    Keyboard.dismiss();
    // A file goes out with its address as the text and replaces no failed message, so the list is
    // empty. The ids in `corrected` stay for the next text.
    selectPhotoTapped(place, (file) => onSendMessage(addressOf(file), [], file));
  };

  // The failed text goes above what is already typed. Its own lines are taken out first, so a
  // second tap on the same message does not double it: "b" becomes "a\nb" and stays "a\nb".
  useEvent('QVChangeChatInputBox', ({ text, msgId }) => {
    corrected.current.push(msgId);
    setNewMsg((typed) => [text, withoutText(typed, text)].filter(Boolean).join('\n'));
  });
  // Takes the text out only where it fills whole lines; what else was typed stays.
  useEvent('failedTextArrived', (text) => setNewMsg((typed) => withoutText(typed, text)));
  useEvent('showUploadAction', attach);

  // An effect event reads the latest `newMsg`. A plain closure in the effect without dependencies
  // would hand back the text of the first render.
  const keep = useEffectEvent(() => onRest?.(newMsg));
  const rest = useEffectEvent(() => {
    sendTyping(false);
    keep();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the text starts the wait anew
  useEffect(() => {
    // Runs after the first render too, so a default text is reported once after a second even if
    // nobody types.
    const pause = setTimeout(() => rest(), TYPING_PAUSE_MS);
    return () => clearTimeout(pause);
  }, [newMsg]);
  // On leaving the screen the wait is cancelled, so the last text is handed over here, even if
  // typed less than a second ago.
  useEffect(() => () => keep(), []);

  return (
    <View style={styles.row}>
      <Pressable
        testID="chat_attach"
        accessibilityLabel={t('addFile')}
        {...disabledState(disabled)}
        onPress={attach}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <View style={[styles.circle, { backgroundColor: fromCdm ? '#DAE1EE' : '#F1F6F4' }]}>
          <QVImage source="ic_attachment" tintColor={disabled ? '#DDDDDD' : accent} style={styles.icon} />
        </View>
      </Pressable>

      <GrowingInput
        testID="start_chat"
        editable
        value={newMsg}
        placeholder={t('startChat')}
        selectionColor={accent}
        autoCapitalize="none"
        spellCheck={false}
        autoFocus={device.os === 'ios' && !offlineChat}
        onChangeText={type}
        onFocus={() => sendTyping(false)}
        onBlur={() => sendTyping(false)}
        onContentSizeChange={({ nativeEvent }) => setHeight(nativeEvent.contentSize.height)}
        style={[styles.field, { borderRadius: cornersOf(newMsg ? height : 0) }]}
      />

      <Pressable
        testID="chat_send"
        accessibilityLabel={t('chatSend')}
        onPress={send}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        <View style={[styles.circle, { backgroundColor: disabled ? '#ddd' : accent }]}>
          <QVImage
            source={isPregnancyApp() ? 'ic_done' : 'ic_send_msg'}
            tintColor="#FFFFFF"
            mirrored={isRTL() && !isPregnancyApp()}
            style={styles.icon}
          />
        </View>
      </Pressable>
    </View>
  );
}

/** What else stands in the field beside this text, which has lines of its own. */
const withoutText = (typed: string, text: string): string =>
  `\n${typed}\n`.replace(`\n${text}\n`, () => '\n').slice(1, -1);

/** A pill around one line, a rounded box around more. */
const cornersOf = (height: number): number => (height <= 50 ? 50 : Math.min(0.2 * height, 20));

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 6,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderTopWidth: 1,
    borderColor: '$gray7',
  },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  circle: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  icon: { width: 22, height: 22 },
  field: {
    flexBasis: 0,
    minHeight: LOWEST,
    maxHeight: HIGHEST,
    paddingHorizontal: 16,
    paddingTop: 12,
    paddingBottom: 10,
    backgroundColor: '$gray7',
    color: '$gray1',
    fontSize: '$14n',
    lineHeight: 22,
  },
});
