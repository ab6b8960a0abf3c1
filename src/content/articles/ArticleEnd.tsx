import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { sendWhatsAppMessage } from '#/core/links/contact';
import { shareContent } from '#/core/links/sharing';
import { pushScreen } from '#/core/navigation';
import type { ContentTag } from '#/core/records/content';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';
import { QVTag } from '#/questions/shared/QVTag';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { Text } from '#/ui/text/Text';
import { type ArticlePage, getShareLink, type OpenedItem } from './articlePage';

export function ShareRow({ page, opened }: { page: ArticlePage; opened: OpenedItem }) {
  const track = (topic?: string) =>
    trackEvent('Content Shared', {
      'Content ID': opened.id,
      'Content Type': opened.type,
      'Content Subcategory': topic,
      Platform: device.os,
    });
  const sendMessage = () => {
    track(page.categoryName);
    sendWhatsAppMessage(page.link);
  };
  const share = () => {
    shareContent(getShareLink(page, opened));
    track(opened.categoryName);
  };
  const button = { size: 22, tintColor: themeValue('$primaryColor'), style: styles.shareButton };

  if (!getShareLink(page, opened)) return null;
  return (
    <View style={styles.share}>
      <Text style={styles.shareText}>{t(opened.type === 'video' ? 'share_video' : 'share_article')}</Text>
      <IconButton {...button} icon="ic_whatsapp_reskin" label={t('shareByWhatsApp')} onPress={sendMessage} />
      <IconButton {...button} icon="ic_share_question" label={t('share')} onPress={share} />
    </View>
  );
}

/** The terms of the encyclopedia that an item is about. */
export function TermTags({ tags }: { tags: ContentTag[] }) {
  return (
    <View style={[styles.tags, !isRTL() && styles.turned]}>
      {tags.map(({ tag_name = '', content_id }, place) => (
        <QVTag
          key={String(place)}
          item={tag_name}
          index={place}
          onPress={() => content_id && pushScreen('QVTermDetailsVC', { termId: content_id })}
        />
      ))}
    </View>
  );
}

type Author = NonNullable<ArticlePage['author']>;

export function AuthorCard({ author }: { author: Author }) {
  return (
    <Pressable testID="article_author" onPress={() => openProfile(author)} style={styles.author}>
      <DoctorLine image={author.img} name={author.name} about={author.specialty} />
      <RowArrow />
    </Pressable>
  );
}

function openProfile({ id, specialty }: Author): void {
  pushScreen('QVDaleelDetails', { locationId: id, specialty });
}

const styles = createStyles({
  share: { flexDirection: 'row', alignItems: 'center', gap: 10, marginVertical: 12 },
  shareText: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n' },
  shareButton: { borderRadius: 22, backgroundColor: '$componentBackground' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  turned: { flexDirection: 'row-reverse' },
  author: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: 12,
    paddingTop: 16,
    paddingBottom: 4,
    borderTopWidth: 1,
    borderColor: '$gray6',
  },
});
