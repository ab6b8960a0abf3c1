import { Image, type StyleProp, View, type ViewStyle } from 'react-native';

import type { PregnancyWeek } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { serviceUrl } from '#/platform/network/http';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { comparedThing } from './comparedThing';

type Props = { weekInfo: PregnancyWeek; style?: StyleProp<ViewStyle> };

/** How large and how heavy the baby is in a week. */
export function RenderCurrentStatusWidget({ weekInfo, style }: Props) {
  const { baby_size, weight, height, shape_image } = weekInfo;
  const thing = comparedThing(baby_size ?? '');
  return (
    <View testID="baby_size" style={[styles.card, style]}>
      <View style={styles.rows}>
        <View style={styles.row}>
          <QVImage
            source="ic_circled_arrow_left"
            tintColor={themeValue('$primaryColor')}
            mirrored={!isRTL()}
            style={styles.icon}
          />
          <View style={styles.rest}>
            <Text style={styles.text}>{thing === undefined ? baby_size : t('theSizeOFBaby')}</Text>
            {thing ? <Text style={styles.thing}>{thing}</Text> : null}
          </View>
        </View>
        {weight ? <Measure icon="ic_weight2" text={`${t('Weight')} ${weight}`} /> : null}
        {height ? <Measure icon="ic_height" text={`${t('Height')} ${height}`} /> : null}
      </View>
      {shape_image ? (
        <Image
          aria-hidden
          source={{ uri: serviceUrl(shape_image) }}
          resizeMode="contain"
          style={styles.shape}
        />
      ) : null}
    </View>
  );
}

function Measure({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.row}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      <Text style={[styles.text, styles.rest]}>{text}</Text>
    </View>
  );
}

const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '$componentBackground',
  },
  rows: { flex: 1, gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  rest: { flex: 1 },
  icon: { width: 22, height: 22 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  thing: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 30 },
  shape: { width: 90, height: 90 },
});
