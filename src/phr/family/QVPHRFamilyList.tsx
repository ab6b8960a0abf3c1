/*
 * Lists the relatives of the signed-in member, or the children in the pregnancy edition, and opens
 * a person's profile when a row is pressed. The persons come from the store, so the list redraws
 * when they change there; until they are known, a waiting view stands in its place. Each render
 * filters and reverses them afresh and hands them to the list as FamilyRow items, together with
 * one row for adding somebody.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { genderAndAge } from '#/phr/shared/age';
import { openProfile } from '#/phr/shared/openProfile';
import { isChild, isOwnPerson } from '#/phr/shared/relations';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { AddRow } from '#/ui/buttons/AddRow';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { Text } from '#/ui/text/Text';

/** The member's family, the newest first. The pregnancy edition lists the children. */
export function QVPHRFamilyList({ navigation }: ScreenProps) {
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  // This hook has to stay above the early return below, since React needs the same hooks in the
  // same order on each render. The empty dependency list ties the event to opening the screen, so
  // it is sent even while the persons are still awaited.
  useEffect(() => {
    if (isPregnancyApp()) trackEvent('Children page viewed');
  }, []);

  if (!persons) return <PersonsAwaited />;

  // The filter makes a new array, and only that one is reversed; reversing `persons` itself would
  // change the array held in the store. With stored ids 3, 4, 5, where 3 is the member, the rows
  // come out as 5, 4.
  const family = persons.filter(isListed).reverse();
  const add = (
    <AddRow
      label={t(pregnancyValue('phr_list_add_child', 'corona_personal_contact_add'))}
      labelID="add_person"
      onPress={() => navigation.navigate('QVAddEditPHRPerson', { source: 'more menu' })}
    />
  );
  // With nobody listed the add row is the header, so it stands at the top; otherwise it follows
  // the last person. A person without an id is keyed by position, which holds only as long as the
  // order does.
  return (
    <QVPaginatedList
      staticMode
      data={family}
      keyExtractor={(person, index) => String(person.phr_id ?? index)}
      renderItem={({ item: phr }) => <FamilyRow person={phr} onPress={() => openProfile(phr)} />}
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
  // The default stands in for a missing name only, not for null. Empty parts are dropped from the
  // spoken label, so a person with no known age or gender is read as "Ali", without a trailing
  // comma.
  const { name = '' } = person;
  const about = genderAndAge(person);
  return (
    <Pressable
      testID={`person_${person.phr_id}`}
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

/**
 * A row has a minimum height rather than a fixed one, so larger text can stretch it. The texts
 * take up the free width, which keeps the arrow at the far edge.
 */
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
});
