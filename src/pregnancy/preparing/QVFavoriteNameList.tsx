import { toggled } from '#/core/utils/lists';
import { NameList } from './NameList';
import { useStoredTexts } from './useStoredTexts';

/** The names with a heart. */
export function QVFavoriteNameList() {
  const [liked, storeLiked] = useStoredTexts('LikedNamesList');
  if (!liked) return null;
  return <NameList names={liked} liked={liked} onHeart={(name) => storeLiked(toggled(liked, name))} />;
}
