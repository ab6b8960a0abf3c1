import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { measureText, weighedOn } from '#/phr/shared/measures';
import { usePerson } from '#/phr/shared/usePerson';
import { QVImage } from '#/ui/icons/QVImage';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { isInFirstMonth, isUnderTwo, usualGrowth } from './usualGrowth';

/** How tall and how heavy children like this one usually are, with the child's own weight, where that is known. */
export function UsualGrowth({ child, style }: { child: PhrPerson; style?: StyleProp<ViewStyle> }) {
  const growth = usualGrowth(child);
  const person = { ...child, ...usePerson(child.phr_id) };
  // Of an unknown day it may be that of a newborn.
  const day = weighedOn(person);
  if (!growth) return null;
  const isNewborn = isInFirstMonth(child);
  const measures = [
    { icon: 'ic_scale_preg', label: t('NaturalLength'), value: `${growth.height} ${t('CM')}` },
    {
      icon: 'ic_weighing_scale',
      label: t('NormalWeightNew'),
      value: isNewborn ? '' : `${growth.weight} ${t('KG')}`,
    },
  ] as const;
  const own = day && t('lastWeight', measureText(person.weight), dayText(day));
  const notes = [
    own,
    t(isNewborn ? 'newbornLosesWeight' : 'sizesDiffer'),
    isUnderTwo(child) && t('bornEarlyCounts'),
  ];
  return (
    <View style={[styles.column, style]}>
      <View style={styles.row}>
        {measures
          .filter(({ value }) => value)
          .map(({ icon, label, value }) => (
            <View key={icon} accessible style={styles.measure}>
              <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
              <View style={styles.words}>
                <Text style={styles.label}>{label}</Text>
                <Text style={styles.value}>{value}</Text>
              </View>
            </View>
          ))}
      </View>
      <Text style={styles.notes}>{notes.filter(Boolean).join('\n')}</Text>
    </View>
  );
}

const styles = createStyles({
  column: { gap: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  measure: {
    growsFrom: 120,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'white',
  },
  words: { flex: 1 },
  label: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  notes: {
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'white',
    fontSize: '$12n',
    lineHeight: 24,
    textAlign: 'center',
  },
  value: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
