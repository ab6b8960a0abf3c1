import { View } from 'react-native';

import type { CommunityComment, CommunityPost } from '#/core/records/community';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { getPostUserName, isVerified } from './postText';

/** Who wrote it, with the badge of a verified member. */
export function AuthorName({ of, testID }: { of: CommunityPost | CommunityComment; testID: string }) {
  return (
    <View style={styles.line}>
      <Text testID={testID} style={styles.name}>
        {getPostUserName(of)}
      </Text>
      {isVerified(of) && (
        <QVImage
          source="ic_radio_check_blue"
          extraProps={{ accessible: true, accessibilityRole: 'image', accessibilityLabel: t('verified') }}
          style={styles.badge}
        />
      )}
    </View>
  );
}

const styles = createStyles({
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  badge: { width: 16, height: 16 },
});
