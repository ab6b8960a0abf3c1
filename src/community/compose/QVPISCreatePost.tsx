/*
 * Holds the form for a community post and the steps from a press to the finished post. All that is
 * written lives in one draft, which outlasts the screen until the post has gone out. The parts
 * below it only show the draft and report changes. Pictures and videos are uploaded as soon as
 * they are chosen, while the choices of a poll wait for the send. Tiles and options stay in the
 * draft side by side, and isPoll decides which of them count.
 */
import { useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { MediaType } from '#/ui/attachments/attachments';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { GrowingInput } from '#/ui/fields/GrowingInput';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { AnnouncedText } from '#/ui/text/announcements';
import {
  canBePosted,
  type Draft,
  draftOf,
  type EditedPost,
  hasRoomFor,
  newTile,
  type Tile,
  tilesOf,
} from './draft';
import { MediaList } from './MediaList';
import { openMediaPicker } from './openMediaPicker';
import { Poll } from './Poll';
import { publish } from './publish';
import { TabButtons } from './TabButtons';

/** Writes a new post, or changes one of the member's own: words with pictures and videos, or with a poll. */
export function QVPISCreatePost({ navigation, route }: ScreenProps<EditedPost>) {
  const { editMode = false, id } = route.params;
  const { bottom } = useSafeAreaInsets();
  // Made once for each mount, because draftOf gives new keys to tiles and options at every call.
  const [start] = useState(() => draftOf(route.params));
  const { draft, change, drop } = useFormDraft<Draft>('communityPost', id, start);
  // Leaves out uploads that an earlier run of the app began and can no longer finish.
  const tiles = tilesOf(draft);
  // A poll has none. They wait, since its button stands beside theirs.
  const shownTiles = draft.isPoll ? [] : tiles;
  // Set by a send that was turned down and not reset. The warning still goes away by itself, since
  // it is shown only while the draft can't be posted.
  const [isWarned, setIsWarned] = useState(false);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => navigationBack2(() => navigation.goBack()),
      ...(editMode && { title: t('editPost') }),
    });
  }, [navigation, editMode]);

  // Works on the draft as it is at that moment, not as it was rendered. An upload may end many
  // renders later, and writing back an old list would undo what was changed meanwhile.
  const changeTiles = (changed: (tiles: Tile[]) => Tile[]) =>
    change(({ tiles }) => ({ tiles: changed(tiles) }));
  const removeTile = (tile: Tile) => changeTiles((tiles) => tiles.filter((other) => other !== tile));

  // Adds an empty tile once a file has been chosen, then fills it when the upload has ended, or
  // takes it out when there is no medium. If nothing was chosen, the tile was never added and the
  // removal changes nothing.
  const addMedium = async (kind: MediaType) => {
    // Running uploads count too: with two videos on their way, a third press does nothing.
    if (!hasRoomFor(kind, tiles)) return;
    // Made before the picker opens, so that the start and the end of the upload mean the same
    // object.
    const tile = newTile(kind);
    // Choosing a file also puts a poll away, but its options stay in the draft for a later press
    // on the poll button.
    const medium = await openMediaPicker(kind, () =>
      change(({ tiles }) => ({ isPoll: false, tiles: [...tiles, tile] })),
    );
    // A tile that was taken out during its upload stays out.
    if (medium) changeTiles((tiles) => tiles.map((other) => (other === tile ? { ...tile, medium } : other)));
    else removeTile(tile);
  };

  const [send, isSending] = useAction(async () => {
    if (!canBePosted(draft)) return setIsWarned(true);
    // Without success the draft and the screen stay, so that the member can send again.
    if (!(await publish(draft, id))) return;
    // Only now, since a draft dropped earlier would be lost with a refused post, and one kept
    // would return in the next new post.
    drop();
    closeScreen({ navigation, route });
  });

  return (
    <KeyboardScrollView contentContainerStyle={styles.scrolled}>
      <View style={[styles.form, { paddingBottom: bottom + 20 }]}>
        <GrowingInput
          testID="PISPostText"
          placeholder={t('posts_question')}
          value={draft.caption}
          onChangeText={(caption) => change({ caption })}
          style={styles.caption}
        />
        <MediaList tiles={shownTiles} onRemove={removeTile} />
        <TabButtons
          isPoll={draft.isPoll}
          onPress={(kind) => (kind === 'poll' ? change({ isPoll: !draft.isPoll }) : addMedium(kind))}
        />
        {draft.isPoll && (
          <Poll options={draft.options} editMode={editMode} onChange={(options) => change({ options })} />
        )}
        <View style={styles.ending}>
          {isWarned && !canBePosted(draft) && (
            <AnnouncedText accessibilityRole="alert" style={styles.warning}>
              {t('warringEmptyPost')}
            </AnnouncedText>
          )}
          <QVButton
            label={t('createNow')}
            loading={isSending || shownTiles.some((tile) => !tile.medium)}
            onPress={send}
          />
        </View>
      </View>
    </KeyboardScrollView>
  );
}

/**
 * The growing content, form and ending push the send button to the bottom of a tall screen; when
 * the content is longer, it simply follows and scrolls.
 */
const styles = createStyles({
  scrolled: { flexGrow: 1 },
  form: { flexGrow: 1, gap: 16, padding: 20 },
  caption: {
    flexGrow: 0,
    flexShrink: 0,
    minHeight: 160,
    paddingTop: 14,
    paddingBottom: 14,
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: '$gray7',
    color: '$gray1',
    fontSize: '$14n',
    lineHeight: 26,
    textAlignVertical: 'top',
  },
  ending: { flexGrow: 1, justifyContent: 'flex-end', gap: 8 },
  warning: { color: '$red4', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
