import { useEffect, useRef, useState } from 'react';
import { Keyboard, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AskToJoinGroup } from '#/community/group/membership';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { usePressGuard } from '#/ui/buttons/pressGuard';
import { GrowingInput } from '#/ui/fields/GrowingInput';
import { useKeyboard } from '#/ui/fields/keyboard';
import { Text } from '#/ui/text/Text';
import type { Target } from './thread';

type Props = {
  isJoin: boolean;
  target?: Target;
  onClearTarget: () => void;
  /** Whether the server has taken the text. */
  onSend: (caption: string) => Promise<boolean>;
};

/** The bar in which a comment or a reply is written or changed. It begins afresh with each target. */
export function RenderInputText({ isJoin, target, onClearTarget, onSend }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [keyboardShown, keyboardHeight] = useKeyboard();
  const takesPress = usePressGuard();
  const field = useRef<TextInput>(null);
  const [caption, setCaption] = useState('');

  useEffect(() => {
    setCaption(target?.kind === 'edit' ? target.text : '');
    if (!target) return;
    // The menu in which it was chosen covers the field until then.
    const uncovered = setTimeout(() => field.current?.focus());
    return () => clearTimeout(uncovered);
  }, [target]);

  const send = async () => {
    // A changed text stays in the field until its target is cleared.
    if (target?.kind === 'edit') return void onSend(caption);
    Keyboard.dismiss();
    setCaption('');
    if (!(await onSend(caption))) setCaption((typedSince) => typedSince || caption);
  };
  // The field is empty again as soon as its text is on the way.
  const check = () => caption.trim() && takesPress() && (isJoin ? send() : AskToJoinGroup(send));

  return (
    <View style={[styles.bar, { marginBottom: keyboardShown ? keyboardHeight : bottom }]}>
      {target && (
        <View style={styles.banner}>
          <Text testID="commentBanner" numberOfLines={2} style={styles.bannerText}>
            {target.kind === 'reply' ? `${t('replayOn')} ${target.to}` : t('editComment')}
          </Text>
          <IconButton icon="ic_close" label={t('cancel')} size={18} onPress={onClearTarget} />
        </View>
      )}
      <View style={styles.line}>
        <GrowingInput
          ref={field}
          testID="addComment_txt"
          placeholder={t('addComment')}
          value={caption}
          onChangeText={setCaption}
          style={styles.field}
        />
        <IconButton
          testID="sendComment"
          icon="ic_send_msg"
          label={t('sendPostComment')}
          tintColor="white"
          size={22}
          onPress={check}
          style={[styles.send, isRTL() && styles.mirrored]}
        />
      </View>
    </View>
  );
}

const styles = createStyles({
  bar: { maxHeight: 250, borderTopWidth: 1, borderColor: '$gray6', backgroundColor: 'white' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 20,
    paddingEnd: 16,
    backgroundColor: '$componentBackground',
  },
  bannerText: { flex: 1, color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 10, paddingHorizontal: 16, paddingVertical: 10 },
  field: {
    flexBasis: 0,
    minHeight: 48,
    maxHeight: 150,
    paddingHorizontal: 16,
    paddingTop: 12,
    paddingBottom: 10,
    borderRadius: 22,
    backgroundColor: '$gray7',
    color: '$gray1',
    lineHeight: 22,
  },
  send: { width: 45, height: 45, borderRadius: 23, backgroundColor: '$primaryColor' },
  mirrored: { transform: [{ scaleX: -1 }] },
});
