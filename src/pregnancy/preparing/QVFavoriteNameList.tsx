import type { ScreenProps } from '#/core/routes';
import { toggled } from '#/core/utils/lists';
import { closeScreen } from '#/ui/frame/closeScreen';
import { NameList } from './NameList';
import { useStoredTexts } from './useStoredTexts';

/** The names with a heart. */
export function QVFavoriteNameList({ navigation, route }: ScreenProps) {
  const [liked, storeLiked] = useStoredTexts('LikedNamesList');
  if (!liked) return null;
  return (
    <NameList
      names={liked}
      liked={liked}
      onHeart={(name) => storeLiked(toggled(liked, name))}
      onBrowse={() => closeScreen({ navigation, route })}
    />
  );
}
