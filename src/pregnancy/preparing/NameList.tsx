import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';

type Props = {
  names: readonly string[];
  liked: readonly string[];
  onHeart: (name: string) => void;
};

/** Names, each with its heart. */
export function NameList({ names, liked, onHeart }: Props) {
  if (names.length === 0) {
    return (
      <View style={styles.empty}>
        <QVNoResult title={t('noResultTitle')} />
      </View>
    );
  }
  return (
    <QVPaginatedList
      staticMode
      data={names.map((name) => ({ name, isLiked: liked.includes(name) }))}
      keyExtractor={({ name }) => name}
      renderItem={({ item: { name, isLiked } }) => (
        <View style={styles.row}>
          <Text style={styles.name}>{name}</Text>
          <IconButton
            testID={`heart_${name}`}
            icon={isLiked ? 'ic_filled_heart' : 'ic_heart_new'}
            label={`${t(isLiked ? 'removeFromFavorite' : 'addToFavorite')}, ${name}`}
            size={24}
            tintColor={isLiked ? themeValue('$primaryColor') : undefined}
            onPress={() => onHeart(name)}
          />
        </View>
      )}
    />
  );
}

const styles = createStyles({
  empty: { flex: 1, justifyContent: 'center' },
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginHorizontal: 16,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  name: { fontSize: '$16n' },
});
