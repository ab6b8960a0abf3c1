import { useEffect, useState } from 'react';

import type { ScreenProps } from '#/core/routes';
import { toggled } from '#/core/utils/lists';
import { storedTexts } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { closeScreen } from '#/ui/frame/closeScreen';
import { NameList } from './NameList';

/** The names with a heart. `getList` has the screen below read them again. */
export function QVFavoriteNameList({ navigation, route }: ScreenProps<{ getList?: () => void }>) {
  const [liked, setLiked] = useState<string[]>();
  useEffect(() => {
    storedTexts('LikedNamesList').then(setLiked);
  }, []);
  if (!liked) return null;

  const remove = async (name: string) => {
    const rest = toggled(liked, name);
    setLiked(rest);
    await keyValue.set('LikedNamesList', JSON.stringify(rest));
    route.params.getList?.();
  };
  return (
    <NameList
      names={liked}
      liked={liked}
      onHeart={remove}
      onBrowse={() => closeScreen({ navigation, route })}
    />
  );
}
