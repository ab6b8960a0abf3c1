import { View } from 'react-native';

import { openContentLink } from '#/content/shared/openContentLink';
import type { PregnancyWeek } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Popup } from '#/pregnancy/shared/Popup';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { QVHtmlView } from '#/ui/html/QVHtmlView';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import type { WeekBlock } from './weekContent';

type Props = { info: WeekBlock; weekInfo: PregnancyWeek; close: () => void };

/** One of a week's four texts. */
export function PregnancyInfoModal({ info, weekInfo, close }: Props) {
  return (
    <Popup label={t(info.title)} close={close} cardStyle={styles.card}>
      <View style={styles.top}>
        <QVImage source={info.icon} tintColor={themeValue('$secondaryColor')} style={styles.icon} />
        <Text accessibilityRole="header" style={styles.title}>
          {t(info.title)}
        </Text>
      </View>
      <QVHtmlView
        html={weekInfo[info.key]}
        ignoredTags={['img', 'video']}
        fontStyle={styles.text}
        onLinkPress={(event, address) => {
          close();
          openContentLink(event, address);
        }}
      />
      {info.key === 'nutrition' && (
        <QVQelvoraMPU zone_name="pregnancy_details_bottom_banner" style={styles.ad} />
      )}
    </Popup>
  );
}

const styles = createStyles({
  card: { maxHeight: '70%' },
  top: { alignItems: 'center', gap: 8 },
  icon: { width: 45, height: 45 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n' },
  text: { color: '$gray2' },
  ad: { margin: 0 },
});
