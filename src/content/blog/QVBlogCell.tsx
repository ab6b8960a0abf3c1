import { useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { blogView, likeBlog } from '#/core/endpoints';
import { shareContent } from '#/core/links/sharing';
import { pushScreen } from '#/core/navigation';
import type { BlogPost } from '#/core/records/content';
import { useAppSelector } from '#/core/store/store';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { device } from '#/platform/device';
import { disabledState } from '#/ui/buttons/disabledState';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { Detail } from '#/ui/frame/Detail';
import { useAction } from '#/ui/hooks/useAction';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { ContentPicture } from '../shared/ContentPicture';

/** A higher text is cut to a few lines. */
const HIGHEST_TEXT = 100;
const CUT_LINES = 3;

/** One post of a doctor's. */
export function QVBlogCell({ post }: { post: BlogPost }) {
  const { qvo_blog_id: blog_id, location, media } = post;
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const [isLiked, setIsLiked] = useState(Boolean(post.is_liked));
  const [numberOflikes, setNumberOflikes] = useState(Number(post.likes_count ?? 0));
  const [numberOfViews, setNumberOfViews] = useState(Number(post.view_count ?? 0));
  const text = html2Plain(post.body);
  const date = dayText(post.created_at);

  const [like] = useAction(async () => {
    if (isLiked) return;
    if (!isMember) return QVAlert.show({ title: t('signInToLike') });
    const response = await likeBlog({ blog_id });
    if (response.code !== 200) return showAllResponseMessage(response);
    setIsLiked(true);
    setNumberOflikes(numberOflikes + 1);
  });

  const countView = async () => {
    const response = await blogView({ blog_id });
    if (response.code === 200) setNumberOfViews((count) => count + 1);
    else showAllResponseMessage(response);
  };

  const play = () => {
    if (!media?.url) return;
    countView();
    pushScreen('QVVPlayer', { videoUrl: media.url });
  };

  return (
    <View testID={`blog_${blog_id}`} style={styles.post}>
      {location ? (
        <DoctorLine image={location.avatar} name={location.name_ar} about={date} />
      ) : (
        <Text style={styles.date}>{date}</Text>
      )}
      {media?.type === 'image' && <ContentPicture url={media.url} style={styles.medium} />}
      {media?.type === 'video' && (
        <Pressable accessibilityLabel={t('playVideo')} onPress={play}>
          <ContentPicture url={media.thumbnail} playIcon="ic_play_circle" style={styles.medium} />
        </Pressable>
      )}
      {text ? <PostText text={text} onExpand={countView} /> : null}
      <View style={styles.social}>
        <Pressable testID="blog_like" {...disabledState(isLiked)} onPress={() => like()} style={styles.like}>
          <Detail
            icon={isLiked ? 'ic_thumbs_up' : 'ic_thumbs_o_up'}
            tint={themeValue(isLiked ? '$pressedButton' : '$gray3')}
            text={counted('likesCounted', numberOflikes)}
          />
        </Pressable>
        <Detail icon="eye" text={counted('viewsCounted', numberOfViews)} />
        {post.blog_url ? (
          <IconButton icon="share" label={t('share')} onPress={() => sharePost(post)} style={styles.share} />
        ) : null}
      </View>
    </View>
  );
}

/** Laid out whole at first, to learn whether it is too high. */
function PostText({ text, onExpand }: { text: string; onExpand: () => void }) {
  const [look, setLook] = useState<'unmeasured' | 'cut' | 'whole'>('unmeasured');
  const measure = (height: number) => {
    if (look === 'unmeasured' && height > 0) setLook(height > HIGHEST_TEXT ? 'cut' : 'whole');
  };
  const expand = () => {
    LayoutAnimation.easeInEaseOut();
    setLook('whole');
    onExpand();
  };
  return (
    <View>
      <Text
        testID="blog_text"
        numberOfLines={look === 'cut' ? CUT_LINES : undefined}
        onLayout={({ nativeEvent }) => measure(nativeEvent.layout.height)}
        style={styles.text}
      >
        {text}
      </Text>
      {look === 'cut' && <TextButton label={t('answerBodyReadMore')} onPress={expand} style={styles.more} />}
    </View>
  );
}

function sharePost({ qvo_blog_id, title, blog_url = '', location }: BlogPost): void {
  shareContent(blog_url);
  trackEvent('Content Shared', {
    'Content ID': qvo_blog_id,
    'Content Title': title,
    'Content Type': 'blog',
    'Content Author Speciality': location?.specialty?.name ?? '',
    Platform: device.os,
  });
}

const styles = createStyles({
  post: {
    ...cardFrame,
    gap: 12,
    marginHorizontal: 16,
    marginBottom: 12,
    paddingHorizontal: 16,
    paddingTop: 16,
  },
  date: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  medium: { height: 160, borderRadius: 12 },
  text: { fontSize: '$13n', lineHeight: 25, textAlign: '$forceRightAlign', writingDirection: 'rtl' },
  more: { alignSelf: 'flex-start', minHeight: 44, marginBottom: -12, paddingHorizontal: 0 },
  social: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 20,
    borderTopWidth: 1,
    borderColor: '$gray7',
  },
  like: { minHeight: 48, justifyContent: 'center' },
  share: { marginStart: 'auto', marginEnd: -12 },
});
