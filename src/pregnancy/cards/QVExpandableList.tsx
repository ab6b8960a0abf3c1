import { useState } from 'react';
import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { type RelatedRow, type RelatedType, relatedRows } from './relatedRows';

type Props = { type: RelatedType; title: string; icon: IconName; week: number };

/** A box that folds out to the terms or the drugs of a week. They are searched only then. */
export function QVExpandableList({ type, title, icon, week }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={styles.box}>
      <Pressable
        testID={`related_${type}`}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={({ pressed }) => [styles.header, pressed && styles.pressed]}
      >
        <View style={styles.square}>
          <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
        </View>
        <Text style={styles.title}>{title}</Text>
        <QVImage source={isOpen ? 'ic_arrowwas_exRotate' : 'ic_arrowwas_ex'} style={styles.chevron} />
      </Pressable>
      {isOpen && <Rows type={type} week={week} />}
    </View>
  );
}

function Rows({ type, week }: Pick<Props, 'type' | 'week'>) {
  const reply = useReply(async () => ({ code: 200, data: await relatedRows(type, week) }));
  const open = ({ id }: RelatedRow) => {
    if (id === undefined) return;
    if (type === 'term') navigate('QVTermDetailsVC', { termId: id });
    else navigate('QVDrugDetailsVC', { drugId: id });
  };
  return (
    <ReplyView reply={reply} empty={<Text style={styles.none}>{t('noResultForNow')}</Text>}>
      {(rows) =>
        rows.map((row, place) => (
          <Pressable
            // biome-ignore lint/suspicious/noArrayIndexKey: a drug can stand in the list twice
            key={place}
            testID={`${type}_${place}`}
            accessibilityRole="link"
            onPress={() => open(row)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <View style={styles.dot} />
            <Text numberOfLines={1} style={styles.name}>
              {html2Plain(row.commercialTitle ?? row.title)}
            </Text>
          </Pressable>
        ))
      }
    </ReplyView>
  );
}

const styles = createStyles({
  box: { overflow: 'hidden', borderWidth: 1, borderColor: '$gray6', borderRadius: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  pressed: { backgroundColor: '$gray8' },
  square: { padding: 8, borderRadius: 12, backgroundColor: '$componentBackground' },
  icon: { width: 28, height: 28 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  chevron: { width: 20, height: 20 },
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: '$gray6',
  },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '$primaryColor' },
  name: { flexShrink: 1, color: '$gray2', fontSize: '$12n', lineHeight: 26 },
  none: { padding: 12, color: '$gray2', fontSize: '$12n', textAlign: 'center' },
});
