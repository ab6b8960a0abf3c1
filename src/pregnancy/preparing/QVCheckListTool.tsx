import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { AddSupplySheet } from './AddSupplySheet';
import { useStoredTexts } from './useStoredTexts';

/** Arabic in both languages. */
const SUPPLIES = [
  'فستان نوم للولادة',
  'فستانان للنوم بفتحة من الصدر للرضاعة',
  'حمالات صدر خاصة بالرضاعة',
  'فوط للصدر',
  'فوط صحية',
  'كريم لتشققات الثدي',
  'حلمات سيليكون',
  'حذاء مريح ',
  'شامبو وغسول وجه وكريم مرطب ',
  'معجون أسنان وفرشاة',
  'مزيل لرائحة العرق',
  'شاحن للموبايل (لك وللمرافق)',
];

/** What to pack for the birth. A member adds things of her own. */
export function QVCheckListTool() {
  const member = useAppSelector((state) => state.loggedUser);
  const { bottom } = useSafeAreaInsets();
  const [ownItems = [], store] = useStoredTexts('addedItems');

  const add = (item: string) => {
    trackEvent('delivery_item_added', { 'Member ID': member?.userId, 'Item added ': item });
    store([item, ...ownItems]);
  };
  const remove = (place: number) => store(ownItems.filter((_, other) => other !== place));
  const ownTitle = `${t('newlyAddedBirthSupply')}:`;

  return (
    <ScrollView tabIndex={0} contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
      <SectionTitle>{t('importantBirthSupplies')}</SectionTitle>
      <Text style={styles.text}>{t('indexxT')}</Text>
      <Text style={styles.text}>{t('indexx')}</Text>
      <View>
        {SUPPLIES.map((supply) => (
          <Supply key={supply} text={supply} />
        ))}
      </View>
      <QVQelvoraMPU zone_name="pregnancy_delivery_list" />
      {member && ownItems.length > 0 && (
        <View>
          <SectionTitle>{ownTitle}</SectionTitle>
          {ownItems.map((item, place) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the same thing can stand in the list twice
            <Supply key={`${item} ${place}`} text={item} onRemove={() => remove(place)} />
          ))}
        </View>
      )}
      {member && (
        <QVButton
          testID="add_supply"
          label={t('addBirthSupply')}
          onPress={() => QVActionSheet.show({ customView: <AddSupplySheet onAdd={add} /> })}
        />
      )}
    </ScrollView>
  );
}

function Supply({ text, onRemove }: { text: string; onRemove?: () => void }) {
  return (
    <View style={styles.row}>
      <QVImage source="ic_newCheckPreg" tintColor={themeValue('$primaryColor')} style={styles.tick} />
      <Text style={styles.supply}>{text}</Text>
      {onRemove && <IconButton icon="ic_trash_new" label={`${t('delete')}, ${text}`} onPress={onRemove} />}
    </View>
  );
}

const styles = createStyles({
  content: { gap: 12, padding: 16 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 26, textAlign: '$forceRightAlign' },
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: 1,
    borderColor: '$gray7',
  },
  tick: { width: 22, height: 22 },
  supply: { flex: 1, paddingVertical: 8, fontSize: '$14n', lineHeight: 26, textAlign: '$forceRightAlign' },
});
