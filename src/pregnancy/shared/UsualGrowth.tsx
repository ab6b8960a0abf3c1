import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { usualGrowth } from './usualGrowth';

/** How tall and how heavy children like this one usually are, where that is known. */
export function UsualGrowth({ child, style }: { child: PhrPerson; style?: StyleProp<ViewStyle> }) {
  const growth = usualGrowth(child);
  const flexBasis = useGrown(120);
  if (!growth) return null;
  const measures = [
    { icon: 'ic_scale_preg', label: t('NaturalLength'), value: `${growth.height} ${t('CM')}` },
    { icon: 'ic_weighing_scale', label: t('NormalWeightNew'), value: `${growth.weight} ${t('KG')}` },
  ] as const;
  return (
    <View style={[styles.row, style]}>
      {measures.map(({ icon, label, value }) => (
        <View key={icon} accessible style={[styles.measure, { flexBasis }]}>
          <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
          <View style={styles.words}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  measure: {
    flex: 1,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'white',
  },
  words: { flex: 1 },
  label: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  value: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
