import { saveEntry, showMenuOfPost } from '#/community/post/menus';
import { type AsMember, setSaved } from '#/community/post/postActions';
import { isOwn } from '#/community/post/postText';
import { QVPisPostRow } from '#/community/post/QVPisPostRow';
import { navigate } from '#/core/navigation';
import type { CommunityPost } from '#/core/records/community';
import type { Member } from '#/core/records/member';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import type { ViewedMedium } from '#/ui/attachments/QVMediaViewer';
import { IconButton } from '#/ui/buttons/IconButton';
import { MediaGrid } from './MediaGrid';

/** What every card of a list gets alike. */
export type CardHost = {
  loggedUser: Member | null;
  asMember: AsMember;
  setImage: (medium: ViewedMedium) => void;
};

type Props = CardHost & { item: CommunityPost; index: number };

/** A post in the feed. */
export function QVPisPostItem({ item, index, loggedUser, asMember, setImage }: Props) {
  const saved = Boolean(item.isSaved);
  const bookmark = saveEntry(saved);
  const savePost = () => asMember(item, (post) => setSaved(post, !saved));
  const moveToPostDetails = () => navigate('QVPostDetails', { post_id: item.post_id, item });

  const Options = (
    <>
      <IconButton
        testID={`save${index}`}
        icon={bookmark.icon}
        label={t(bookmark.label)}
        tintColor={themeValue(saved ? '$primaryColor' : '$gray3')}
        size={22}
        onPress={savePost}
      />
      {isOwn(item, loggedUser) && (
        <IconButton
          testID={`postMenu${index}`}
          icon="ic_more"
          label={t('postOptions')}
          onPress={() => showMenuOfPost(item, { isOwner: true, savePost })}
        />
      )}
    </>
  );

  return (
    <QVPisPostRow
      item={item}
      index={index}
      loggedUser={loggedUser}
      asMember={asMember}
      Options={Options}
      media={item.media && <MediaGrid media={item.media} setImage={setImage} onMore={moveToPostDetails} />}
      moveToPostDetails={moveToPostDetails}
    />
  );
}
