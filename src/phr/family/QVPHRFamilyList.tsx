import { useEffect } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { getGender } from '#/core/utils/people';
import { ageText } from '#/phr/shared/age';
import { PersonPicture } from '#/phr/shared/PersonPicture';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { isChild, isOwnPerson } from '#/phr/shared/relations';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { Text } from '#/ui/text/Text';

/** The member's family, the newest first. The pregnancy edition lists the children. */
export function QVPHRFamilyList({ navigation }: ScreenProps) {
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  useEffect(() => {
    if (isPregnancyApp()) trackEvent('Children page viewed');
  }, []);

  if (!persons) return <PersonsAwaited />;

  const family = persons.filter(isListed).reverse();
  const add = <AddRow onPress={() => navigation.navigate('QVAddEditPHRPerson', { source: 'more menu' })} />;
  const profile = pregnancyValue('QVProfileVcNewPregnancy', 'QVPhrProfile');
  return (
    <QVPaginatedList
      staticMode
      data={family}
      keyExtractor={(person, index) => String(person.phr_id ?? index)}
      renderItem={({ item: phr }) => (
        <FamilyRow person={phr} onPress={() => navigation.navigate(profile, { phr, phrId: phr.phr_id })} />
      )}
      ListHeaderComponent={family.length === 0 ? add : null}
      ListFooterComponent={family.length === 0 ? null : add}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

function isListed(person: PhrPerson): boolean {
  return isPregnancyApp() ? isChild(person) : !isOwnPerson(person);
}

function FamilyRow({ person, onPress }: { person: PhrPerson; onPress: () => void }) {
  const { name = '', gender, date_of_birth } = person;
  const about = `${gender ? `${getGender(gender)}  ` : ''}${ageText(date_of_birth)}`;
  return (
    <Pressable
      testID={`person_${person.phr_id}`}
      accessibilityRole="button"
      accessibilityLabel={[name, about].filter(Boolean).join(', ')}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <PersonPicture person={person} size={48} />
      <View style={styles.texts}>
        <Text style={styles.name}>{name}</Text>
        {about ? <Text style={styles.about}>{about}</Text> : null}
      </View>
      <RowArrow />
    </Pressable>
  );
}

function AddRow({ onPress }: { onPress: () => void }) {
  const label = t(pregnancyValue('phr_list_add_child', 'corona_personal_contact_add'));
  return (
    <Pressable
      testID="add_person"
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.row, styles.add, pressed && styles.pressed]}
    >
      <View style={styles.plus}>
        <QVImage source="ic_plus" tintColor={themeValue('$primaryColor')} style={styles.plusIcon} />
      </View>
      <Text style={styles.addLabel}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  list: { backgroundColor: 'white' },
  content: { padding: 16, paddingBottom: 32 },
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
  },
  pressed: { backgroundColor: '$gray8' },
  texts: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  about: { color: '$gray3', fontSize: '$12n', lineHeight: 24 },
  add: { borderStyle: 'dashed', borderColor: '$primaryColor' },
  plus: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
    backgroundColor: '$tagBackground',
  },
  plusIcon: { width: 24, height: 24 },
  addLabel: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
