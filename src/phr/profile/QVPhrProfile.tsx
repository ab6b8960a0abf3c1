/*
 * Draws one person's picture, name and age on a card over a coloured band, with rows below that
 * lead to what is kept for them. The screen holds no state: usePersonProfile supplies the person,
 * the count of new recommendations and the handlers. profileShortcuts turns the name and the count
 * into rows, and a pressed row is handed back whole to open, which pushes its view. The back and
 * delete buttons are part of the scrolled content, so the screen pads for the safe area itself.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { genderAndAge } from '#/phr/shared/age';
import { NoPerson } from '#/phr/shared/views/NoPerson';
import { PersonPicture } from '#/phr/shared/views/PersonPicture';
import { isRTL } from '#/platform/language';
import { IconButton } from '#/ui/buttons/IconButton';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { profileShortcuts } from './profileShortcuts';
import { type ProfileParams, usePersonProfile } from './usePersonProfile';

/** A person of the family, and the way to all that the app keeps for them. */
export function QVPhrProfile(props: ScreenProps<ProfileParams>) {
  const { top, bottom } = useSafeAreaInsets();
  // For the member's own person remove is undefined, and the bin button below is then left out
  // instead of shown disabled.
  const { person, unseenCount, close, edit, remove, open } = usePersonProfile(props);

  // This return has to stay below the hooks, which React needs in the same order on each render. A
  // route without a person yields an empty object, so phr_id is undefined and this branch is
  // taken.
  if (!person.phr_id) return <NoPerson {...props} />;
  // The band comes before the scroll view, so it lies behind the cards and stays put while they
  // scroll. An empty gender takes the null branch, which keeps a bare string from being rendered
  // outside a Text.
  return (
    <View style={styles.screen}>
      <View style={styles.band} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom + 24 }]}>
        <View style={styles.bar}>
          <IconButton
            icon="ic_reskinArrow"
            label={t('back')}
            tintColor="white"
            size={24}
            onPress={close}
            style={!isRTL() && styles.mirrored}
          />
          {remove && (
            <IconButton
              icon="ic_delete_reskin"
              label={t('deletePhr')}
              tintColor="white"
              size={24}
              onPress={remove}
            />
          )}
        </View>
        <View style={[styles.card, styles.person]}>
          <PersonPicture person={person} size={80} source={person.imageUrl || person.imageLink} />
          <Text accessibilityRole="header" style={styles.name}>
            {person.name}
          </Text>
          {person.gender ? <Text style={styles.about}>{genderAndAge(person)}</Text> : null}
          <QVButton
            secondary
            oldStyle
            label={t('profile_list_add_edit_info')}
            onPress={edit}
            containerStyle={styles.edit}
          />
        </View>
        <View style={styles.card}>
          {profileShortcuts(person.name, unseenCount).map((shortcut, index) => (
            <MenuRow
              isFlush
              key={shortcut.icon}
              isFirst={index === 0}
              icon={shortcut.icon}
              label={shortcut.label}
              onPress={() => open(shortcut)}
            />
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * start and end follow the reading direction, where left and right would not.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  band: {
    position: 'absolute',
    top: 0,
    start: 0,
    end: 0,
    height: '41%',
    backgroundColor: '$primaryColor2',
  },
  content: { gap: 16, paddingHorizontal: 16 },
  bar: { minHeight: 56, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  mirrored: { transform: [{ scaleX: -1 }] },
  card: {
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.08)',
  },
  person: { alignItems: 'center', paddingVertical: 20 },
  name: {
    marginTop: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  about: { color: '$gray3', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  edit: { marginTop: 16 },
});
