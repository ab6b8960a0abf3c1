import { View } from 'react-native';

import { getAllBlogs } from '#/core/endpoints';
import type { BlogPost } from '#/core/records/content';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { ArabicOnlyNotice } from '#/questions/shared/QVArabicOnlyBanner';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { QVBlogCell } from './QVBlogCell';

const PAGE_SIZE = 20;

const fetchPosts = (held: number) =>
  getAllBlogs({
    expand: 'location,media,location.specialty',
    blogs: 'all',
    page: Math.floor(held / PAGE_SIZE) + 1,
    'per-page': PAGE_SIZE,
  });

/** What the doctors of the directory have posted. */
export function QVBlogsView(_props: ScreenProps<{ title?: string } | undefined>) {
  return (
    <View style={styles.screen}>
      <QVPaginatedList<BlogPost>
        idField="qvo_blog_id"
        fetchData={fetchPosts}
        renderItem={({ item }) => <QVBlogCell post={item} />}
        emptyView={<QVNoResult title={t('noBlogs')} />}
        contentContainerStyle={styles.posts}
      />
      <ArabicOnlyNotice />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  posts: { paddingVertical: 16 },
});
