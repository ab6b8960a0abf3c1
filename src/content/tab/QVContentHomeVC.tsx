/*
 * Lays out a scrolling page: a coloured band with the header and a call-a-doctor banner, then a
 * body with the medium cards, a waiting-doctor banner when one is due, and a wrapping grid of
 * sections. The cards are drawn partly over the band, and the banner's words keep room for them.
 * Pressing a tile asks its section for a route and pushes it, or hands over to `openDirectory`
 * when the section gives none.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLeftConsultation } from '#/consultation/shared/running';
import { pushScreen } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVWaitingDoctorBanner } from '#/home/shared/QVWaitingDoctorBanner';
import { Pressable } from '#/ui/buttons/Pressable';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { ContentHeader } from './ContentHeader';
import { openDirectory } from './openDirectory';
import { QVHeaderButtons } from './QVHeaderButtons';
import { type ContentSection, contentSections } from './sections';

/** How far the medium buttons reach into the banner. */
const OVERLAP = 28;

/** The front page of all that there is to read. */
export function QVContentHomeVC({ route }: ScreenProps) {
  // Anything but null from the hook puts the waiting banner between the medium cards and the grid.
  const isWaiting = useLeftConsultation() !== null;
  // The top inset is painted by a strip outside the scroll view, so it keeps its colour while the
  // page scrolls. The bottom one is added to the scroll padding: an inset of 34 gives 66.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={styles.screen}>
      <View style={[styles.band, { height: top }]} />
      <ScrollView
        testID="contentScrollView"
        bounces={false}
        contentContainerStyle={{ paddingBottom: bottom + 32 }}
      >
        <View style={styles.band}>
          <ContentHeader hasBack={route.name !== 'QVContentTab'} />
          <View style={styles.banner}>
            <View style={styles.words}>
              <Text style={styles.bannerTitle}>{t('callDoctorNow')}</Text>
              <Text style={styles.bannerText}>{t('symptomsYouAreExperiencing')}</Text>
            </View>
            <QVImage source="female_doctor" tintColor={themeValue('$pressedButton')} style={styles.doctor} />
          </View>
        </View>
        <View style={styles.body}>
          <QVHeaderButtons style={styles.mediums} />
          {isWaiting && <QVWaitingDoctorBanner />}
          <View style={styles.grid}>
            {contentSections().map((section) => (
              <Tile key={section.id} section={section} />
            ))}
          </View>
        </View>
      </ScrollView>
    </View>
  );
}

function Tile({ section: { id, icon, title, subTitle, view } }: { section: ContentSection }) {
  // The basis decides how many tiles fit a row, and `flexGrow` shares out what is left. At a basis
  // of 120 on a screen 360 wide, the body leaves 328: three tiles would need 384 with their gaps,
  // so two stand side by side at 158 each.
  const flexBasis = useGrown(120);
  const open = () => {
    // The route is made on the press, with the translated title, which some sections pass on as
    // the title of the next screen.
    const target = view?.(t(title));
    if (target) pushScreen(target.name, target.params);
    else openDirectory();
  };
  return (
    <Pressable
      testID={`section_${id}`}
      onPress={open}
      style={({ pressed }) => [styles.tile, { flexBasis }, pressed && styles.pressed]}
    >
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      <Text style={styles.title}>{t(title)}</Text>
      <Text style={styles.subTitle}>{t(subTitle)}</Text>
    </Pressable>
  );
}

/**
 * `mediums` and `words` must both follow OVERLAP. The margin of -44 first undoes the body's
 * padding of 16 and then reaches 28 into the band, while the bottom padding of 36 keeps the
 * banner's words 8 clear of the cards.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  band: { backgroundColor: '$primaryColor' },
  banner: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingHorizontal: 16 },
  words: { flex: 1, alignSelf: 'center', paddingBottom: OVERLAP + 8 },
  bannerTitle: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 34 },
  bannerText: { color: 'white', fontSize: '$12n', lineHeight: 24 },
  doctor: { width: 120, height: 140 },
  body: { gap: 16, padding: 16 },
  mediums: { marginTop: -OVERLAP - 16 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tile: { ...cardFrame, flexGrow: 1, padding: 14 },
  pressed: { backgroundColor: '$gray8' },
  icon: { marginBottom: 8 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  subTitle: { color: '$gray3', fontSize: '$10n', lineHeight: 19 },
});
