/*
 * Shows a child's card with the usual growth for the age, then one boxed row for each shortcut, in
 * colours chosen by gender. usePersonProfile supplies the person and the handlers, and
 * profileShortcuts the rows. The title and the delete button live in the navigation header, so a
 * layout effect passes them to the navigator instead of the returned view. That effect depends on
 * whether deleting is possible, not on the handler itself.
 */
import { useEffectEvent, useLayoutEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ageText } from '#/phr/shared/age';
import { NoPerson } from '#/phr/shared/views/NoPerson';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { UsualGrowth } from '#/pregnancy/shared/UsualGrowth';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { profileShortcuts } from './profileShortcuts';
import { type ProfileParams, usePersonProfile } from './usePersonProfile';

/** A child, with what children of that age usually measure and weigh, and all that the app keeps for the child. */
export function QVProfileVcNewPregnancy(props: ScreenProps<ProfileParams>) {
  const { navigation } = props;
  const { bottom } = useSafeAreaInsets();
  const { person, unseenCount, edit, remove, open } = usePersonProfile(props);
  // remove is a new function on each render. The effect event calls the latest one, so the header
  // button deletes the person now shown without the effect depending on the function.
  const pressDelete = useEffectEvent(() => remove?.());
  // This boolean changes only when the button must appear or go. With remove itself as a
  // dependency, the header would be set again after each render.
  const canBeDeleted = remove !== undefined;
  // A layout effect runs before the screen is painted, so the title and button do not arrive a
  // frame late. headerRight is set to undefined explicitly, because setOptions merges and would
  // otherwise keep an earlier person's button.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: t('childProfile'),
      headerRight: canBeDeleted
        ? () =>
            navigationItem({
              icon: 'ic_delete_reskin',
              size: 22,
              label: t('deletePhr'),
              callBack: () => pressDelete(),
            })
        : undefined,
    });
  }, [navigation, canBeDeleted]);

  // The effect above has been registered by now, so the title is set even where no person is
  // found.
  if (!person.phr_id) return <NoPerson {...props} />;

  // Two flags are needed because the gender can be missing. Neither is then true, and the card
  // keeps its pink base while the ring, button and tiles take the colours that a boy gets.
  const isGirl = person.gender === 'female';
  const isBoy = person.gender === 'male';
  const age = ageText(person.date_of_birth);

  // Each row sits in a bordered box of its own, which is why isFirst is set on every one and not
  // just on index 0.
  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}>
        <View style={[styles.card, isBoy && styles.boyCard]}>
          <View style={styles.person}>
            <View style={[styles.ring, isGirl && styles.girlRing]}>
              <PersonPicture person={person} size={80} source={person.imageUrl || person.imageLink} />
            </View>
            <View style={styles.about}>
              <Text accessibilityRole="header" style={styles.name}>
                {person.name}
              </Text>
              {age ? <Text style={styles.age}>{`${t('theAge')} ${age}`}</Text> : null}
              <QVButton
                oldStyle
                removeShadow
                label={t('profile_list_add_edit_info')}
                onPress={edit}
                containerStyle={[
                  styles.edit,
                  { backgroundColor: themeValue(isGirl ? '$primaryColor' : '$secondaryColor') },
                ]}
                labelStyle={styles.editLabel}
              />
            </View>
          </View>
          <UsualGrowth child={person} />
        </View>
        {profileShortcuts(person.name, unseenCount).map((shortcut) => (
          <View key={shortcut.icon} style={styles.shortcut}>
            <MenuRow
              isFlush
              isFirst
              icon={shortcut.icon}
              label={shortcut.label}
              tileColor={themeValue(isGirl ? '$gray8' : '$lightBlue')}
              onPress={() => open(shortcut)}
            />
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * The ring's radius is half its outer width: a picture of 80, padding of 4 and a border of 2 on
 * both sides make 92, so 46 gives a circle.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { gap: 12, padding: 16 },
  card: {
    minHeight: 160,
    justifyContent: 'center',
    gap: 16,
    marginBottom: 4,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '$lightPink',
  },
  boyCard: { backgroundColor: '$blue' },
  shortcut: { paddingHorizontal: 12, borderWidth: 1, borderColor: '$gray6', borderRadius: 14 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  ring: {
    padding: 4,
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 46,
    backgroundColor: '$lightBlue',
  },
  girlRing: { backgroundColor: '$lightPink' },
  about: { flex: 1, alignItems: 'flex-start' },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  age: { fontSize: '$13n', lineHeight: 24 },
  edit: { minHeight: 44, marginTop: 8, paddingVertical: 4 },
  editLabel: { fontSize: '$12n' },
});
