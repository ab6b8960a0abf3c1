/*
 * Renders the feeding page for one child: an introduction, a set of topic tiles, a row that opens
 * the alarms, and an ad. The child is settled once in the screen component and handed down, so the
 * handbook article and the alarms open for the same person. The child's age decides whether the
 * handbook tile appears and in what order the other tiles stand. Local state covers the remembered
 * choice of child, which arrives after the first render, and whether the ad has failed.
 */
import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { youngestChild } from '#/phr/shared/relations';
import { usePerson } from '#/phr/shared/usePerson';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Pressable } from '#/ui/buttons/Pressable';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { ageInDays } from '../child/childAge';
import { useChildren } from '../child/useChildren';
import { readChosenChild } from '../shared/chosenChild';
import { type Tile, ToolTiles } from '../tools/ToolTiles';
import { handbookArticleId } from './handbook';

const MOTHERS_MILK_TERM = 23846;
const BOTTLE_FEEDING_ARTICLE = 4880;

/** What a mother wants to know about feeding one child: whose page she follows, or else the youngest. */
export function QVLactationGuide({ route }: ScreenProps<{ phr?: PhrPerson }>) {
  const { bottom } = useSafeAreaInsets();
  const children = useChildren();
  const [chosen, setChosen] = useState<PhrPerson>();
  // Nothing sets this back to false, so a failed ad stays away until the screen is mounted anew.
  const [hasAdFailed, setHasAdFailed] = useState(false);
  // The remembered child wins over the route's, and the route's over the youngest. Before the
  // stored choice has been read, `chosen` is undefined, so the page may first show one of the
  // later candidates and then change. An id that finds no person falls through in the same way.
  const phr = usePerson(chosen?.phr_id) ?? route.params?.phr ?? youngestChild(children);

  // `void` makes the effect return undefined; React would otherwise take the returned promise for
  // a cleanup function.
  useEffect(() => void readChosenChild().then(setChosen), []);
  useEffect(() => void trackEvent('Screen Presented', { page: 'Lactation Guide' }), []);

  return (
    <ScrollView contentContainerStyle={{ paddingBottom: bottom + 16 }}>
      <View style={styles.introduction}>
        <Text accessibilityRole="header" style={styles.heading}>
          {t('aboutLactation')}
        </Text>
        <Text style={styles.text}>{t('lactationPhases')}</Text>
      </View>
      <ToolTiles tiles={topicsFor(phr)} />
      <QVLactationReminder phr={phr} />
      {!hasAdFailed && (
        <QVQelvoraMPU zone_name="pregnancy_breastfeeding" onFailureFN={() => setHasAdFailed(true)} />
      )}
    </ScrollView>
  );
}

/**
 * Built anew on each render, so the handbook tile's press handler carries the child of that
 * render. The child may be missing, and the article screen accepts that too.
 */
function topicsFor(phr?: PhrPerson): Tile[] {
  const topic = (label: TextKey, icon: IconName, onPress: () => void): Tile => ({
    icon,
    label: t(label),
    caption: t('needToKnow'),
    onPress,
  });
  const handbook = topic('GeneralLactationHandbook', 'ic_mom_milk', () =>
    navigate('QVLactationGuideArticle', { phr }),
  );
  const milk = topic('MothersMilk', 'ic_breast_feedingTwo', () =>
    navigate('QVTermDetailsVC', { termId: MOTHERS_MILK_TERM }),
  );
  const bottle = topic('ArtificialFeeding', 'ic_milk_bottleNewTwo', () =>
    navigate('QVArticleDetailsVC', { contentId: BOTTLE_FEEDING_ARTICLE, contentType: 'article' }),
  );
  const questions = topic('mostCommonQuestions', 'ic_NewconversationTwo', () =>
    navigate('QVFAQLactationGuide'),
  );
  // An age past the handbook's last day gives 0, which is falsy and drops the handbook tile. At
  // 740 days the id is 6862 and four tiles show; at 741 it is 0 and three remain, with mother's
  // milk moved to the front. The empty object stands in for a missing child, so that `ageInDays`
  // has something to read from.
  return handbookArticleId(ageInDays(phr ?? {}))
    ? [handbook, bottle, milk, questions]
    : [milk, bottle, questions];
}

/**
 * The whole row is one press target, dimmed while held down. It hands on the child shown on the
 * page, which may be undefined.
 */
function QVLactationReminder({ phr }: { phr?: PhrPerson }) {
  return (
    <Pressable
      onPress={() => navigate('QVLactationAlarms', { phr })}
      style={({ pressed }) => [styles.reminder, pressed && styles.pressed]}
    >
      <QVImage source="ic_prenancyAlarm" tintColor={themeValue('$primaryColor')} style={{ size: 40 }} />
      <View style={styles.words}>
        <Text style={styles.title}>{t('lactationAlarm')}</Text>
        <Text style={styles.text}>{t('lactationAlarmDesc')}</Text>
      </View>
      <ForwardArrow color={themeValue('$primaryColor')} />
    </Pressable>
  );
}

const styles = createStyles({
  introduction: { gap: 4, paddingHorizontal: 16, paddingTop: 20 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  reminder: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 16,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '$componentBackground',
  },
  pressed: { opacity: 0.8 },
  words: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
