/*
 * Puts together the home page of one enrolled person: readings at the top, then appointment,
 * tiles, advice and articles, with the case manager's chat below. Three requests run side by side,
 * for the measurements, the person and the enrolment, and each part draws with what has arrived so
 * far. Each failure raises an alert, and one shared reload view asks again for whatever failed.
 * The readings are not among the three: every measurement card loads its own.
 */
import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';

import { hasChat } from '#/consultation/shared/programmeChat';
import { trackEvent } from '#/core/analytics';
import { getPhrData, labs } from '#/core/endpoints';
import { navigate, pushScreen } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { device } from '#/platform/device';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { AppointmentBox } from '../appointments/AppointmentBox';
import { CaseManagerChat } from '../case_manager/CaseManagerChat';
import { ProgrammeButton } from '../parts/ProgrammeButton';
import { useBlueBar } from '../parts/useBlueBar';
import { TRACKER_EXPANSIONS } from '../shared/trackers';
import { ActionTiles } from './ActionTiles';
import { AdviceBox, DIABETES_TOPIC } from './AdviceBox';
import { LeaveButton } from './LeaveButton';
import { MainMeasurement, MeasurementRow } from './measurements';
import { QVRecipesCTA } from './QVRecipesCTA';
import { useEnrolled } from './useEnrolled';

/** How far the first card reaches up into the blue band. */
const OVERLAP = 44;

type Params = {
  phr_id: PhrId;
  patientCategory?: number;
  /** The person has just been enrolled. */
  firstTime?: boolean;
};

/** The home of one person in the diabetes programme. */
export function QVDashboard({ navigation, route }: ScreenProps<Params>) {
  const { phr_id, firstTime } = route.params;
  useBlueBar(navigation);
  // The empty list sends the event once for each time the screen is mounted, not at every render.
  // `void` keeps the effect from returning a value, which React would take for a clean-up
  // function.
  useEffect(() => void trackEvent('CDM Dashboard Presented', { Platform: device.os }), []);

  const alerting = { onFailure: showAllResponseMessage };
  // The request names no person. Whose readings are shown is decided later, by the `phrId` that
  // each card gets.
  const trackers = useReply(
    () => labs({ filter: { is_tracker: 1 }, expand: TRACKER_EXPANSIONS }),
    '',
    alerting,
  );
  // The expansion brings the next appointment along inside `twUser`, which is handed on to the
  // appointment box below.
  const person = useReply(
    () => getPhrData({ id: phr_id, expand: 'twUser.nextTwUserRefill.twPatientCategories' }),
    phr_id,
    alerting,
  );
  const enrolled = useEnrolled(phr_id);

  const phr = person.data;
  const enrolment = enrolled.data;
  // Empty until the answer is there. `mainLab` is then undefined, and the card at the head takes
  // the form it has without a measurement.
  const all = trackers.data ?? [];
  // The measurement of the diabetes category wins wherever it stands; without one the first in the
  // list is taken. With weight (no category) before sugar (category 60) and 60 as the diabetes
  // category, sugar heads the page and weight becomes a row.
  const mainLab =
    all.find((lab) => lab.tw_patient_category_id === Constants.DIABETES_CATEGORY_ID()) ?? all[0];
  // Worked out anew at each render, so a request drops out as soon as its failure is gone, and the
  // reload view goes with the last one.
  const failed = [trackers, person, enrolled].filter(({ failure }) => failure);

  const retry = () => {
    // Requests that were answered are left alone, so their parts of the page are not loaded a
    // second time.
    for (const { reload } of failed) reload();
  };
  const openReadings = () => {
    trackEvent('CDM Tracker Clicked', { Platform: device.os });
    pushScreen('QVTracker', { phrId: phr_id });
  };
  const openArticles = () => {
    trackEvent('CDM Content Clicked', { Platform: device.os });
    // The same topic as in the list of similar articles above the button, so it leads to more of
    // what that list shows.
    navigate('QVContentArticleVideo', { tabIndex: 0, subCategories: [String(DIABETES_TOPIC)] });
  };

  // The chat stands beside the inner view and not in it: it needs the person and an enrolment with
  // a chat, but does not wait for the measurements. The main measurement is filtered out of the
  // rows by its id, or it would appear twice.
  return (
    <View style={styles.screen}>
      <View style={styles.screen}>
        <ScrollView>
          <Band name={phr?.name} />
          <View style={styles.content}>
            <MainMeasurement lab={mainLab} phrId={phr_id} retry={trackers.failure && trackers.reload} />
            {all
              .filter((lab) => lab.qvo_lab_id !== mainLab?.qvo_lab_id)
              .map((lab) => (
                <MeasurementRow key={lab.qvo_lab_id} lab={lab} phrId={phr_id} />
              ))}
            <ProgrammeButton look="light" label={t('allReadingTitle')} onPress={openReadings} />
            <View style={styles.section}>
              <AppointmentBox phrId={phr_id} twUser={phr?.twUser} />
              <ActionTiles phr_id={phr_id} phr={phr} />
              <QVRecipesCTA />
              <AdviceBox />
            </View>
            <QVSimilarArticlesComponent
              params={{ 'per-page': 6, sub_category_id: DIABETES_TOPIC }}
              arrowTintColor={themeValue('$blue6')}
              style={styles.section}
            />
            <ProgrammeButton look="light" label={t('allArticleTitle')} onPress={openArticles} />
            <LeaveButton phrId={phr_id} phr={phr} />
          </View>
        </ScrollView>
        <QVLoader visible={failed.length > 0} reloadMode onReload={retry} />
      </View>
      {phr && enrolment && hasChat(enrolment) && (
        <CaseManagerChat navigation={navigation} phr={phr} enrolment={enrolment} firstTime={firstTime} />
      )}
    </View>
  );
}

/** A member may look after several enrolled persons, so it says whose page this is. */
function Band({ name }: { name?: string }) {
  // The name is missing until the person has been read. The white box is then left out instead of
  // being drawn empty.
  return (
    <View style={styles.band}>
      <View style={styles.titles}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('DiabetesProgram')}
        </Text>
        <Text style={styles.subtitle}>{t('programsTitle')}</Text>
      </View>
      {name ? (
        <View style={styles.nameBox}>
          <Text testID="enrolled_name" numberOfLines={1} style={styles.name}>
            {name}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

/**
 * `OVERLAP` is used twice and must stay the same in both places. The band ends in 44 + 16 = 60 of
 * padding and the content moves up by 44, which leaves 16 of blue between the titles and the first
 * card.
 */
const styles = createStyles({
  screen: { flex: 1 },
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingBottom: OVERLAP + 16,
    backgroundColor: '$blue6',
  },
  titles: { flex: 1 },
  title: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  subtitle: { color: 'white', fontSize: '$13n', lineHeight: 24 },
  nameBox: {
    maxWidth: '40%',
    paddingHorizontal: 12,
    paddingVertical: 2,
    borderRadius: 14,
    backgroundColor: 'white',
  },
  name: { color: '$blue6', fontSize: '$12n', lineHeight: 24 },
  content: { gap: 12, marginTop: -OVERLAP, paddingHorizontal: 16, paddingBottom: 72 },
  section: { gap: 12, marginTop: 12 },
});
