import { Image, View } from 'react-native';

import { joinGroup, leaveGroup } from '#/community/group/membership';
import { showMenu } from '#/community/post/menus';
import { trackEvent } from '#/core/analytics';
import { inviteFriend } from '#/core/links/sharing';
import { navigate } from '#/core/navigation';
import { counted, type Noun } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import type { GroupCounts } from './useGroup';

type Props = { isJoined: boolean; counts: GroupCounts; addPost: () => void };

/** The group's cover, name and size, with the way to post or to join. */
export function CommunityHeader({ isJoined, counts, addPost }: Props) {
  const [join, isJoining] = useAction(() => joinGroup());
  // Without a connection the size isn't known, which doesn't make it nothing.
  const textOf = (noun: Noun, count?: number) =>
    count || (count === 0 && !isJoined) ? counted(noun, count) : '';

  const showGroupMenu = () =>
    showMenu([
      { button: 'addPost', action: addPost },
      { button: 'inviteFriend', action: inviteFriend },
      { button: 'pisReportOption', action: reportIssue },
      { button: 'leaveGroup', action: leaveGroup },
    ]);

  return (
    <View>
      <Image source={require('#/assets/pisCoverWithShadow.png')} style={styles.cover} />
      {isJoined && (
        <IconButton
          testID="groupMenu"
          icon="ic_more"
          label={t('groupOptions')}
          tintColor="white"
          size={24}
          onPress={showGroupMenu}
          style={styles.menu}
        />
      )}
      <View style={[styles.below, isJoined && styles.besideButton]}>
        <View style={isJoined && styles.rest}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('pregnancyWidgetTitle')}
          </Text>
          <View style={styles.counts}>
            <Count
              testID="followersCount"
              icon="ic_group_people"
              text={textOf('membersCounted', counts.memberCount)}
            />
            <Count testID="postsCount" icon="ic_pages" text={textOf('postsCounted', counts.postCount)} />
          </View>
        </View>
        {isJoined ? (
          <QVButton oldStyle label={t('addPost')} onPress={addPost} />
        ) : (
          <QVButton label={t('joinNow')} loading={isJoining} onPress={join} />
        )}
      </View>
    </View>
  );
}

function reportIssue(): void {
  trackEvent('report_clicked');
  navigate('QVPISReportIssue');
}

type CountProps = { testID: string; icon: IconName; text: string };

function Count({ testID, icon, text }: CountProps) {
  if (!text) return null;
  return (
    <View style={styles.count}>
      <QVImage source={icon} tintColor={themeValue('$gray3')} style={styles.icon} />
      <Text testID={testID} style={styles.countText}>
        {text}
      </Text>
    </View>
  );
}

const styles = createStyles({
  cover: { width: '100%', height: 210, backgroundColor: '$primaryColor' },
  menu: { position: 'absolute', top: 8, end: 8 },
  below: { gap: 12, paddingHorizontal: 20, paddingVertical: 16 },
  besideButton: { flexDirection: 'row', alignItems: 'center' },
  rest: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  counts: { minHeight: 24, flexDirection: 'row', flexWrap: 'wrap', columnGap: 14 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 16, height: 16 },
  countText: { color: '$gray3', fontSize: '$11n', lineHeight: 24 },
});
