import { useEffect, useRef } from 'react';
import { Keyboard, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AskToJoinGroup } from '#/community/group/membership';
import type { CommunityId } from '#/core/records/community';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { GrowingInput } from '#/ui/fields/GrowingInput';
import { useKeyboard } from '#/ui/fields/keyboard';
import { useAction } from '#/ui/hooks/useAction';
import { useDraft } from '#/ui/hooks/useDraft';
import { Text } from '#/ui/text/Text';
import type { Target } from './thread';

type Props = {
  postId: CommunityId;
  isJoin: boolean;
  target?: Target;
  onClearTarget: () => void;
  /** Whether the server has taken the text. */
  onSend: (caption: string) => Promise<boolean>;
};

/** The bar in which a comment or a reply is written or changed. Each target has its own. */
export function RenderInputText({ postId, isJoin, target, onClearTarget, onSend }: Props) {
  const { bottom } = useSafeAreaInsets();
  const [keyboardShown, keyboardHeight] = useKeyboard();
  const field = useRef<TextInput>(null);
  const isEdit = target?.kind === 'edit';
  const { draft, change, drop } = useDraft(
    'communityComment',
    target ? `${postId}/${target.kind}/${target.id}` : postId,
    { caption: isEdit ? target.text : '' },
  );

  useEffect(() => {
    if (!target) return;
    // The menu in which it was chosen covers the field until then.
    const uncovered = setTimeout(() => field.current?.focus());
    return () => clearTimeout(uncovered);
  }, [target]);

  const [send, isSending] = useAction(async () => {
    if (!isEdit) Keyboard.dismiss();
    if (await onSend(draft.caption)) drop();
  });
  const check = () => draft.caption.trim() && (isJoin ? send() : AskToJoinGroup(send));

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
          value={draft.caption}
          onChangeText={(caption) => change({ caption })}
          style={styles.field}
        />
        <IconButton
          testID="sendComment"
          icon="ic_send_msg"
          label={t('sendPostComment')}
          tintColor="white"
          size={22}
          loading={isSending}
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
