/*
 * Shows the media of a draft as a grid of square tiles, each with a cross. It keeps no state: the
 * caller owns the list, and a press hands it the very tile object to take out. A tile without a
 * medium is still uploading and shows a spinner, but can be removed like the others.
 */
import { Image, StyleSheet, View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { serviceUrl } from '#/platform/network/http';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Spinner } from '#/ui/status/Spinner';
import type { Tile } from './draft';

/** What a post is going to show. A press on a tile takes it out. */
export function MediaList({ tiles, onRemove }: { tiles: Tile[]; onRemove: (tile: Tile) => void }) {
  // An empty view would still count as a child of the form, whose gap would then appear twice.
  if (tiles.length === 0) return null;
  return (
    <View style={styles.tiles}>
      {tiles.map((tile, place) => (
        <Pressable
          key={tile.key}
          isField
          testID={`mediaTile${place}`}
          accessibilityLabel={`${t('delete')}: ${t(tile.kind === 'video' ? 'posts_video' : 'image')} ${place + 1}`}
          aria-busy={!tile.medium}
          onPress={() => onRemove(tile)}
          style={[styles.tile, tile.medium && tile.kind === 'video' && styles.video]}
        >
          <Preview kind={tile.kind} medium={tile.medium} />
          <View style={styles.badge}>
            <QVImage source="ic_close_new" tintColor="white" style={styles.cross} />
          </View>
        </Pressable>
      ))}
    </View>
  );
}

/**
 * The missing medium is tested first, so a video that is uploading shows the spinner and not the
 * play sign. A photo without an address leaves the tile grey.
 */
function Preview({ kind, medium }: Omit<Tile, 'key'>) {
  if (!medium) return <Spinner />;
  if (kind === 'video') return <QVImage source="ic_playButton2" tintColor="white" style={styles.play} />;
  return medium.media_url ? (
    <Image source={{ uri: serviceUrl(medium.media_url) }} style={StyleSheet.absoluteFill} />
  ) : null;
}

/**
 * Three tiles of 31% and two gaps of 10 fit in a row from a width of about 286: at 350 they take
 * 325.5 + 20 = 345.5.
 */
const styles = createStyles({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tile: {
    width: '31%',
    aspectRatio: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '$gray7',
    overflow: 'hidden',
  },
  video: { backgroundColor: 'black' },
  play: { width: 40, height: 40 },
  badge: { position: 'absolute', top: 6, end: 6, padding: 5, borderRadius: 12, backgroundColor: '$gray2' },
  cross: { width: 14, height: 14 },
});
