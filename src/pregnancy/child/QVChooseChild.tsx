/*
 * Lists what the first tab can follow: the pregnancy on top, then a row for each child, then a row
 * to add one. A press on the pregnancy or a child hands the store's dispatch to a switch function,
 * which does the rest; nothing is kept in this screen. The closing button first forgets the stored
 * choice and then goes back. The rows share one component, which takes the picture as its child
 * and the name and details as texts.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ScreenProps } from '#/core/routes';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ageText } from '#/phr/shared/age';
import { switchToPhr, switchToPregnancyPage } from '#/phr/shared/switchToPhr';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { forgetChosenChild } from '../shared/chosenChild';
import { untilBirth } from '../shared/untilBirth';
import { usePregnancy, useTellsOfWeeks } from '../shared/usePregnancy';
import { isLongOverdue, weeksPassed } from '../shared/weeks';
import { ChildPicture } from './ChildPicture';
import { useChildren } from './useChildren';

/**
 * Shared by the children's pictures and the round box of the pregnancy's icon, so that the names
 * of all rows start at the same distance from the edge.
 */
const PICTURE_SIZE = 56;

/** Where a mother chooses what her first tab follows: her pregnancy, or one of her children. */
export function QVChooseChild({ navigation }: ScreenProps) {
  // The children and the pregnancy are read through hooks, so the rows are built again from what
  // these return at each render; none of it is copied into state.
  const dispatch = useAppDispatch();
  const children = useChildren();
  const pregnancy = usePregnancy();
  const tellsOfWeeks = useTellsOfWeeks();
  const { top, bottom } = useSafeAreaInsets();

  // This is more than a cancel: an earlier choice is dropped too, and readChosenChild then finds
  // no child.
  const close = () => {
    forgetChosenChild();
    navigation.goBack();
  };

  // The form welcomes a new child only if it is given a parameter.
  const addChild = () => navigation.navigate('QVAddEditPHRPerson', { source: '' });

  // The pregnancy's details stay empty without a pregnancy, before a first week has passed, and
  // once it is long overdue: 39 weeks reads "Until birth 1 week", 42 weeks shows the name alone.
  // For a child, `filter(Boolean)` drops a missing gender or an empty age before the join, so that
  // no stray spaces are left.
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <DarkStatusBar />
      <ScrollView contentContainerStyle={[styles.column, { paddingBottom: bottom + 16 }]}>
        <IconButton icon="ic_Pathas" label={t('close')} onPress={close} style={styles.close} />
        <Text accessibilityRole="header" style={styles.title}>
          {t('ChooseYourChild')}
        </Text>
        <Choice
          name={t(tellsOfWeeks ? 'pregnancyJournyHeader' : 'tabBarHome')}
          details={
            pregnancy && weeksPassed(pregnancy) > 0 && !isLongOverdue(pregnancy) ? untilBirth(pregnancy) : ''
          }
          onPress={() => switchToPregnancyPage(navigation, dispatch)}
        >
          <View style={styles.embryo}>
            <QVImage
              source={tellsOfWeeks ? 'ic_embryo_preg' : 'ic_home'}
              tintColor={themeValue('$primaryColor')}
            />
          </View>
        </Choice>
        {children.map((child) => (
          <Choice
            key={child.phr_id}
            name={child.name}
            details={[child.gender && t(child.gender), ageText(child.date_of_birth)]
              .filter(Boolean)
              .join('  ')}
            onPress={() => switchToPhr(child, dispatch)}
          >
            <ChildPicture child={child} size={PICTURE_SIZE} />
          </Choice>
        ))}
        <AddRow label={t('phr_list_add_child')} onPress={addChild} />
      </ScrollView>
    </View>
  );
}

/**
 * An empty `details` leaves out the second line of text altogether, rather than keeping a blank
 * one.
 */
type ChoiceProps = { name?: string; details: string; onPress: () => void; children: ReactNode };

/**
 * `children` is renamed to `picture` because it fills the place before the words. The whole row is
 * one button, so the picture needs no press handler of its own.
 */
function Choice({ name, details, onPress, children: picture }: ChoiceProps) {
  return (
    <Pressable onPress={onPress} style={({ pressed }) => [styles.choice, pressed && styles.pressed]}>
      {picture}
      <View style={styles.words}>
        <Text style={styles.name}>{name}</Text>
        {details ? <Text style={styles.details}>{details}</Text> : null}
      </View>
    </Pressable>
  );
}

/**
 * `words` takes the width that the picture leaves, so a long name wraps inside its row. The radius
 * of `embryo` is half its side, 28 of 56, which makes the box a circle.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  column: { gap: 12, paddingHorizontal: 16, paddingTop: 8 },
  close: { alignSelf: 'flex-end' },
  title: { marginBottom: 8, fontFamily: '$fontBoldNew', fontSize: '$22n', lineHeight: 38 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
  },
  pressed: { backgroundColor: '$gray8' },
  embryo: {
    width: PICTURE_SIZE,
    height: PICTURE_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PICTURE_SIZE / 2,
    backgroundColor: '$componentBackground',
  },
  words: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  details: { color: '$gray3', fontSize: '$12n', lineHeight: 24 },
});
