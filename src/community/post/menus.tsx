import { View } from 'react-native';
import type { CommunityPost } from '#/core/records/community';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { hasOpenPoll } from './polls';
import { deletePost, endPoll, moveToEditPost } from './postActions';

type Entry = { label: TextKey; icon: IconName };

const entries = {
  leaveGroup: { label: 'leaveGroup', icon: 'ic_leaveGroup' },
  inviteFriend: { label: 'shareTheApp', icon: 'ic_pisInviteFriend' },
  addPost: { label: 'addPost', icon: 'ic_editNew' },
  editPost: { label: 'editPost', icon: 'ic_editNew' },
  deletePost: { label: 'deletePost', icon: 'ic_trashReskin2' },
  editComment: { label: 'editComment', icon: 'ic_editNew' },
  deleteComment: { label: 'deleteComment', icon: 'ic_trashReskin2' },
  closePoll: { label: 'closePoll', icon: 'ic_cancel_circle' },
  pisReportOption: { label: 'pisReportOption', icon: 'ic_report_flag' },
} satisfies Record<string, Entry>;

export type PostMenuButton = { button: keyof typeof entries | 'savePost'; action: () => void };
export type PostMenuRow = { label: string; icon: IconName; action: () => void };

export function saveEntry(saved: boolean): Entry {
  return saved
    ? { label: 'removeFromFavorite', icon: 'ic_bookmark_filled' }
    : { label: 'addToFavorite', icon: 'ic_bookmark' };
}

/** A button that is `false` is left out. */
export function showMenu(buttons: (PostMenuButton | false)[], saved = true): void {
  const rows = buttons
    .filter((one) => one !== false)
    .map(({ button, action }) => {
      const { label, icon } = button === 'savePost' ? saveEntry(saved) : entries[button];
      return { label: t(label), icon, action };
    });
  showPostMenu(rows);
}

type PostMenu = {
  /** Offers to edit it, to end its poll and to delete it. */
  isOwner: boolean;
  savePost: () => void;
  /** Follows once the server has ended the poll or deleted the post. */
  onEnded?: () => void;
};

export function showMenuOfPost(post: CommunityPost, { isOwner, savePost, onEnded }: PostMenu): void {
  const goOn = (isDone: boolean) => isDone && onEnded?.();
  showMenu(
    [
      isOwner && { button: 'editPost', action: () => moveToEditPost(post) },
      isOwner && hasOpenPoll(post) && { button: 'closePoll', action: () => endPoll(post).then(goOn) },
      { button: 'savePost', action: savePost },
      isOwner && { button: 'deletePost', action: () => deletePost(post.post_id).then(goOn) },
    ],
    Boolean(post.isSaved),
  );
}

/** The sheet closes before a row acts. `rowID` and the row's place make the test id of its label. */
export function showPostMenu(rows: PostMenuRow[], rowID = 'postAction'): void {
  QVActionSheet.show({ customView: <Menu rows={rows} rowID={rowID} /> });
}

function Menu({ rows, rowID }: { rows: PostMenuRow[]; rowID: string }) {
  return (
    <View style={styles.menu}>
      {rows.map(({ label, icon, action }, place) => (
        <Pressable
          key={label}
          accessibilityRole="button"
          onPress={() => {
            QVActionSheet.hide();
            action();
          }}
          style={({ pressed }) => [styles.row, place > 0 && styles.divided, pressed && styles.pressed]}
        >
          <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
          <Text testID={`${rowID}${place}`} style={styles.label}>
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = createStyles({
  menu: { paddingHorizontal: 20, paddingBottom: 8 },
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 16 },
  divided: { borderTopWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.6 },
  icon: { width: 22, height: 22 },
  label: { flex: 1, fontSize: '$14n', lineHeight: 26 },
});
