/*
 * Shows made-up posts in the app's own feed list, with a plain `FlatList` of the same posts behind
 * a switch. The pictures and posts are made while the module loads; store, country and texts are
 * then set before the root is registered. Whoever measures works through `measures` on `window`:
 * `showPlain` changes the list, and `scrolling` flicks through the one that stands.
 */
import { registerRootComponent } from 'expo';
import { Image, Platform, Text, View } from 'react-native';
import { Provider } from 'react-redux';

import { FeedItem, shapeOf } from '#/community/feed/FeedItem';
import type { FeedRow } from '#/community/feed/lists';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { provideTexts } from '#/core/text/translate';
import { bootstrap } from '#/core/theme/theme';
import { momentOf } from '#/core/time/moments';
import { aliasTable, stringTable } from '#/strings';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { Compared, PlainIcon, showPlain } from './plain';
import { flick } from './timing';

/**
 * The list has to outlast a flick: 60 steps of 80 in a browser are 4,800, and phone.ts takes 200
 * steps of 80, which is 16,000, or 80 for each post.
 */
const POSTS = 200;

/** A JPEG, as members upload them: the service's samples are drawings, which a browser paints on the app's own thread. */
function photo(size: number): Blob {
  // Nothing is drawn on the canvas, so the JPEG is a plain black square of the given size.
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size });
  // A data URL has its base64 after the comma. `atob` gives one character for each byte, which the
  // next line turns back into numbers.
  const bytes = atob(canvas.toDataURL('image/jpeg').split(',')[1] ?? '');
  return new Blob([Uint8Array.from(bytes, (letter) => letter.charCodeAt(0))], { type: 'image/jpeg' });
}

/** Gives each picture an address of its own, so that it is loaded by itself. The played phone loads none. */
function addresses(size: number): () => string {
  if (Platform.OS !== 'web') return () => 'https://example.com/photo.jpg';
  // Encoded once for each size; the calls below only make new addresses for the same blob.
  const picture = photo(size);
  return () => URL.createObjectURL(picture);
}

const [pictureAddress, portraitAddress] = [addresses(1080), addresses(200)];

/**
 * Ids 0 to 3 ask for 0, 1, 0 and 3 pictures, since an even id gives 0 and an odd one `id % 4`. A
 * count of 0 leaves an empty array, which `PlainPost` can still map over.
 */
const pictures = (count: number) =>
  Array.from({ length: count }, () => ({ media_type: 'image', media_url: pictureAddress() }));

/**
 * The votes come to 9, 10 and 11. Every poll shares this one array.
 */
const choices = ['ليان', 'جود', 'سلمى'].map((text, choice_id) => ({
  choice_id,
  text,
  vote_count: 9 + choice_id,
}));

/** In turn: words alone, one picture, a poll, three pictures. */
const posts = Array.from({ length: POSTS }, (_, id) => ({
  post_id: id,
  caption: `طفلي عمره خمسة أشهر وصار يستيقظ كل ساعتين بعد أن كان ينام جيداً. هل مررتن بهذا؟ (${id})`,
  media: pictures(id % 2 ? id % 4 : 0),
  choice: id % 4 === 2 ? choices : null,
  like_count: id,
  created_at: momentOf(Date.now() - id * 3_600_000),
  member: { member_id: id, first_name: 'ريم', last_name: 'عادل', image_url: portraitAddress() },
})) satisfies FeedRow[];

const { store } = initReduxStore();
/**
 * Made once, outside the component, so each render hands `FeedItem` the same two callbacks, which
 * do nothing.
 */
const host = { loggedUser: null, asMember() {}, setImage() {} };

/** The rows of the community's feed, with the banner that some countries have between them. */
function Feed() {
  return (
    <Compared data={posts} Plain={PlainPost}>
      <Provider store={store}>
        <QVPaginatedList
          staticMode
          data={posts}
          idField="post_id"
          getItemType={shapeOf}
          renderItem={({ item, index }) => <FeedItem item={item} index={index} {...host} />}
        />
      </Provider>
    </Compared>
  );
}

function PlainPost({ item, index }: { item: (typeof posts)[number]; index: number }) {
  // phone.ts reads the digits at the end of the test ids and counts rows by how far the highest
  // one moves, so the name must end in the index.
  return (
    <View testID={`row${index}`} style={{ padding: 16 }}>
      <View style={{ flexDirection: 'row' }}>
        <Image source={{ uri: item.member.image_url }} style={{ width: 40, height: 40 }} />
        <View>
          <Text>{item.member.first_name}</Text>
          <Text>{String(item.created_at)}</Text>
        </View>
        <PlainIcon />
      </View>
      <Text>{item.caption}</Text>
      {item.media.map(({ media_url }) => (
        <Image key={media_url} source={{ uri: media_url }} style={{ height: 200 }} />
      ))}
      {item.choice?.map(({ choice_id, text, vote_count }) => (
        <View key={choice_id} style={{ flexDirection: 'row' }}>
          <PlainIcon />
          <Text>{text}</Text>
          <Text>{vote_count}</Text>
        </View>
      ))}
      <View style={{ flexDirection: 'row' }}>
        <PlainIcon />
        <Text>{item.like_count}</Text>
        <PlainIcon />
        <Text>0</Text>
      </View>
    </View>
  );
}

// From here on the order counts: the root is registered only after the settings, texts and theme
// are in place for its first render.
Constants.store = store;
Constants.forcePregnancy = true;
Constants.COUNTRY_CODE = 'SA';
provideTexts({ stringTable, aliasTable });
bootstrap();
registerRootComponent(Feed);
Object.assign(window, { measures: { showPlain, scrolling: flick } });
