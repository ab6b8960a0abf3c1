import { View } from 'react-native';
import type { CommunityPost } from '#/core/records/community';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MenuRow } from '#/ui/buttons/MenuRow';
import type { IconName } from '#/ui/icons/registry';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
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

type PostMenuButton = { button: keyof typeof entries | 'savePost'; action: () => void };
type PostMenuRow = { label: string; icon: IconName; action: () => void };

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

/** The sheet closes before a row acts. `rowID` and a row's place make its test id. */
export function showPostMenu(rows: PostMenuRow[], rowID = 'postAction'): void {
  const customView = (
    <View style={styles.menu}>
      {rows.map(({ label, icon, action }, place) => (
        <MenuRow
          key={label}
          isFirst={place === 0}
          isFlush
          hideArrow
          testID={`${rowID}${place}`}
          icon={icon}
          label={label}
          onPress={() => {
            QVActionSheet.hide();
            action();
          }}
        />
      ))}
    </View>
  );
  QVActionSheet.show({ customView });
}

const styles = createStyles({ menu: { paddingHorizontal: 20, paddingBottom: 8 } });
