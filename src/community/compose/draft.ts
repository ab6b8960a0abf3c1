import { isVideo } from '#/community/post/media';
import { hasPoll } from '#/community/post/polls';
import type { CommunityId, CommunityPost, PostMedia } from '#/core/records/community';
import type { MediaType } from '#/ui/attachments/attachments';

const MOST_MEDIA = { photo: 5, video: 2 };
const FEWEST_OPTIONS = 2;
export const MOST_OPTIONS = 4;
export const LONGEST_OPTION = 180;

/** The post that is being changed. A new one has none of it. */
export type EditedPost = Pick<CommunityPost, 'media' | 'choice'> & {
  editMode?: true;
  id?: CommunityId;
  caption?: string;
  type?: string;
};

/** Without a medium it is still being uploaded. */
export type Tile = { key: number; kind: MediaType; medium?: PostMedia };

/** With an id it is a choice that the poll has already, and may have votes. */
export type Option = { key: number; text: string; choice_id?: CommunityId };

export type Draft = { caption: string; tiles: Tile[]; isPoll: boolean; options: Option[] };

/** A draft outlasts a restart with its keys, so those of the next run go on behind them. */
const firstKey = Date.now();
let lastKey = firstKey;

export const newTile = (kind: MediaType, medium?: PostMedia): Tile => ({ key: ++lastKey, kind, medium });

export const newOption = (text = '', choice_id?: CommunityId): Option => ({
  key: ++lastKey,
  text,
  choice_id,
});

export function draftOf({ caption = '', media, choice, type }: EditedPost): Draft {
  const kept = type === 'poll' ? (choice ?? []) : [];
  return {
    caption,
    tiles: (media ?? []).map((medium) => newTile(isVideo(medium.media_type) ? 'video' : 'photo', medium)),
    isPoll: hasPoll({ choice }),
    options:
      kept.length > 0 ? kept.map((one) => newOption(one.text, one.choice_id)) : [newOption(), newOption()],
  };
}

/** Without those whose upload has ended with the last run. */
export const tilesOf = ({ tiles }: Draft): Tile[] =>
  tiles.filter(({ key, medium }) => medium || key > firstKey);

export function hasRoomFor(kind: MediaType, tiles: Tile[]): boolean {
  return tiles.filter((tile) => tile.kind === kind).length < MOST_MEDIA[kind];
}

export function withOptionText(options: Option[], key: number, text: string): Option[] {
  return options.map((option) => (option.key === key ? { ...option, text } : option));
}

/** A new poll keeps the rows that it can't do without, and only empties them. */
export function withoutOption(options: Option[], key: number, editMode: boolean): Option[] {
  const keepsRow = !editMode && options.length <= FEWEST_OPTIONS;
  return keepsRow ? withOptionText(options, key, '') : options.filter((option) => option.key !== key);
}

export const keptIds = (options: Option[]): CommunityId[] => options.flatMap((one) => one.choice_id ?? []);

export function newTexts(options: Option[]): string[] {
  return options
    .filter(({ choice_id, text }) => choice_id === undefined && text !== '')
    .map(({ text }) => text);
}

export function canBePosted({ caption, tiles, isPoll, options }: Draft): boolean {
  if (!isPoll) return caption !== '' || tiles.length > 0;
  return caption !== '' && keptIds(options).length + newTexts(options).length >= FEWEST_OPTIONS;
}
