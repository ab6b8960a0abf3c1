import { registerRootComponent } from 'expo';
import { FeedItem, shapeOf } from '#/community/feed/FeedItem';
import type { FeedRow } from '#/community/feed/lists';
import { Constants } from '#/core/settings/constants';
import { provideTexts } from '#/core/text/translate';
import { bootstrap } from '#/core/theme/theme';
import { momentOf } from '#/core/utils/moments';
import { aliasTable, stringTable } from '#/strings';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { scrollingFrames } from './timing';

const POSTS = 200;

/** A JPEG, as members upload them: the service's samples are drawings, which a browser paints on the app's own thread. */
function photo(size: number): Blob {
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  const bytes = atob(canvas.toDataURL('image/jpeg').split(',')[1] ?? '');
  return new Blob([Uint8Array.from(bytes, (letter) => letter.charCodeAt(0))], { type: 'image/jpeg' });
}

const [picture, portrait] = [photo(1080), photo(200)];

/** Each has an address of its own, and so is loaded by itself. */
const pictures = (count: number) =>
  Array.from({ length: count }, () => ({ media_type: 'image', media_url: URL.createObjectURL(picture) }));

const choices = ['ليان', 'جود', 'سلمى'].map((text, choice_id) => ({
  choice_id,
  text,
  vote_count: 9 + choice_id,
}));

/** In turn: words alone, one picture, a poll, three pictures. */
const posts = Array.from(
  { length: POSTS },
  (_, id): FeedRow => ({
    post_id: id,
    caption: `طفلي عمره خمسة أشهر وصار يستيقظ كل ساعتين بعد أن كان ينام جيداً. هل مررتن بهذا؟ (${id})`,
    media: pictures(id % 2 ? id % 4 : 0),
    choice: id % 4 === 2 ? choices : null,
    like_count: id,
    created_at: momentOf(Date.now() - id * 3_600_000),
    member: {
      member_id: id,
      first_name: 'ريم',
      last_name: 'عادل',
      image_url: URL.createObjectURL(portrait),
    },
  }),
);

const host = { loggedUser: null, asMember() {}, setImage() {} };

/** The rows of the community's feed, with the banner that some countries have between them. */
function Feed() {
  return (
    <QVPaginatedList
      staticMode
      data={posts}
      idField="post_id"
      getItemType={shapeOf}
      renderItem={({ item, index }) => <FeedItem item={item} index={index} {...host} />}
    />
  );
}

Constants.forcePregnancy = true;
Constants.COUNTRY_CODE = 'SA';
provideTexts({ stringTable, aliasTable });
bootstrap();
registerRootComponent(Feed);
Object.assign(window, { measures: { scrolling: scrollingFrames } });
