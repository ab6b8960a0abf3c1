import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AuthorName } from '#/community/post/AuthorName';
import { showMenu } from '#/community/post/menus';
import { authorPicture, getPostTime, getPostUserName, isOwn } from '#/community/post/postText';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import type { CommunityComment, CommunityId } from '#/core/records/community';
import type { Member } from '#/core/records/member';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { Text } from '#/ui/text/Text';
import type { CommentPlace, Target } from './thread';

type Host = {
  loggedUser: Member | null;
  /** The post's author may delete whatever is written under it. */
  isPostAuthor: boolean;
  onTarget: (target: Target) => void;
  onDelete: (place: CommentPlace) => void;
};

type Props = Host & { item: CommunityComment; index: number; onShowReplies: (id: CommunityId) => void };

/** A comment with the replies that were read or written. */
export function QVPISComment({ item, index, onShowReplies, ...host }: Props) {
  const id = item.comment_id;
  return (
    <View style={styles.comment}>
      <Remark item={item} testID={`comment_${index}`} {...host}>
        <Link
          label={t('replayOnComment')}
          onPress={() => host.onTarget({ kind: 'reply', id, to: getPostUserName(item) })}
        />
        {item.count ? <Link label={t('showTheReplays')} onPress={() => onShowReplies(id)} /> : null}
      </Remark>
      {item.replys?.map((reply, place) => (
        <Remark key={reply.comment_id} item={reply} parentId={id} testID={`reply_${place}`} {...host} />
      ))}
    </View>
  );
}

type RemarkProps = Host & {
  item: CommunityComment;
  parentId?: CommunityId;
  testID: string;
  children?: ReactNode;
};

/** A comment, or with `parentId` a reply. Its children stand below its words. */
function Remark({
  item,
  parentId,
  testID,
  children,
  loggedUser,
  isPostAuthor,
  onTarget,
  onDelete,
}: RemarkProps) {
  const time = useAsOfNow(() => getPostTime(item.created_at));
  const isReply = parentId !== undefined;
  const isAuthor = isOwn(item, loggedUser);
  const place = { id: item.comment_id, parentId };
  const picture = isReply ? styles.smallPicture : styles.picture;

  const showOptions = () =>
    showMenu([
      isAuthor && {
        button: 'editComment',
        action: () => onTarget({ kind: 'edit', text: item.caption ?? '', ...place }),
      },
      { button: 'deleteComment', action: () => onDelete(place) },
    ]);

  return (
    <View testID={testID} style={[styles.remark, isReply && styles.reply]}>
      <LoggedUserImage image={authorPicture(item, loggedUser)} style={picture} />
      <View style={styles.rest}>
        <View style={styles.bubble}>
          <View style={styles.head}>
            <View style={styles.rest}>
              <AuthorName of={item} testID={`${testID}UserName`} />
              <Text testID={`${testID}Date`} style={styles.time}>
                {time}
              </Text>
            </View>
            {(isAuthor || isPostAuthor) && (
              <IconButton
                testID={`${testID}Menu`}
                icon="ic_more"
                label={t('commentOptions')}
                size={18}
                onPress={showOptions}
                style={styles.menu}
              />
            )}
          </View>
          <Text testID={`${testID}Caption`} style={styles.caption}>
            {item.caption}
          </Text>
        </View>
        {children && <View style={styles.links}>{children}</View>}
      </View>
    </View>
  );
}

function Link({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable onPress={onPress} style={({ pressed }) => [styles.link, pressed && styles.pressed]}>
      <Text style={styles.linkText}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  comment: { paddingHorizontal: 20 },
  remark: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  reply: { marginStart: 54, marginBottom: 12 },
  picture: { width: 44, height: 44 },
  smallPicture: { width: 25, height: 25 },
  rest: { flex: 1 },
  bubble: {
    paddingHorizontal: 14,
    paddingTop: 6,
    paddingBottom: 10,
    borderRadius: 14,
    backgroundColor: '$gray8',
  },
  head: { flexDirection: 'row', alignItems: 'flex-start' },
  menu: { marginEnd: -14 },
  time: { color: '$gray3', fontSize: '$10n', lineHeight: 18 },
  caption: { marginTop: 4, fontSize: '$12n', lineHeight: 25 },
  links: { flexDirection: 'row', flexWrap: 'wrap' },
  link: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 14 },
  pressed: { opacity: 0.6 },
  linkText: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$11n' },
});
