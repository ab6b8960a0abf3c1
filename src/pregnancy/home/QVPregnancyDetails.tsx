import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Image, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { useIsHeld } from '#/pregnancy/shared/recordCheck';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { currentWeek, isLongOverdue } from '#/pregnancy/shared/weeks';
import { QVEmailWithAction } from '#/settings/shared/QVEmailWithAction';
import { QVLoader } from '#/ui/status/QVLoader';
import { Countdown } from './Countdown';
import { JourneyHeader } from './JourneyHeader';
import { RenderCurrentStatusWidget } from './RenderCurrentStatusWidget';
import { RenderWeekDetails } from './RenderWeekDetails';
import { RenderPregnancyCalculatorWidget, StatusCard } from './recordCards';
import { useGenderQuestion } from './useGenderQuestion';
import { useStoredChild } from './useStoredChild';
import { useWeekInfo } from './useWeekInfo';
import { WeekPicture } from './WeekPicture';
import { WeekStrip } from './WeekStrip';

/** The pregnancy edition's home: forty weeks to leaf through, the mother's own first. */
export function QVPregnancyDetails() {
  const member = useAppSelector((state) => state.loggedUser);
  const pregnancy = usePregnancy();
  const { top } = useSafeAreaInsets();
  const isInView = useIsFocused();
  const ownWeek = currentWeek(pregnancy);
  const isServerRecord = pregnancy !== null && !pregnancy.pregnancyType;
  const isOverdue = isLongOverdue(pregnancy);
  const isHeld = useIsHeld() && isServerRecord;

  const [week, setWeek] = useState(ownWeek);
  const [previousWeek, setPreviousWeek] = useState(ownWeek);
  const [isOnServer, setIsOnServer] = useState(
    isServerRecord || (pregnancy !== null && member?.myPhr?.having_pregnancy === 'yes'),
  );
  const [followed, setFollowed] = useState(pregnancy);
  if (followed !== pregnancy) {
    setFollowed(pregnancy);
    setWeek(ownWeek);
    setIsOnServer(isServerRecord || (pregnancy !== null && isOnServer));
  }

  // She may just have lost a pregnancy: nothing is told of babies and births until she asks for a week.
  const isQuiet = ((member !== null && pregnancy === null) || isOverdue) && week === ownWeek;

  const { info, isLoading, hasFailed, reload } = useWeekInfo(week);
  useGenderQuestion(pregnancy, isInView && !isHeld);
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome();
  useStoredChild(isInView);

  useEffect(() => {
    trackEvent('Pregnancy Week Selected', { 'Week Selected': week });
  }, [week]);

  const select = (next: number) => {
    setPreviousWeek(week);
    setWeek(next);
  };
  // What is still on show belongs to another week.
  const fading = isLoading && styles.fading;

  if (isHeld) {
    return (
      <View style={styles.screen}>
        <QVLoader visible />
      </View>
    );
  }
  return (
    <View style={styles.screen}>
      <View style={[styles.statusBar, { height: top }]} />
      <ScrollView testID="pregnancy_home">
        <View style={styles.journey}>
          <Image
            aria-hidden
            source={require('#/assets/pregnancy_home_background_new.png')}
            resizeMode="stretch"
            style={styles.backdrop}
          />
          <JourneyHeader />
          <WeekPicture
            url={info?.size_image}
            ownWeek={pregnancy && week !== ownWeek ? ownWeek : undefined}
            onSelect={select}
          />
          <WeekStrip
            week={week}
            ring={member && pregnancy ? { from: ownWeek, to: ownWeek } : { from: previousWeek, to: week }}
            gender={pregnancy?.baby_gender || undefined}
            onSelect={select}
          />
          {pregnancy && !isOverdue && <Countdown pregnancy={pregnancy} />}
        </View>

        <View style={styles.content}>
          {info && !isQuiet && <RenderCurrentStatusWidget weekInfo={info} style={fading} />}
          {member && pregnancy && isOnServer ? (
            <StatusCard pregnancy={pregnancy} onEnd={pregnancyStatusPopup} />
          ) : (
            <RenderPregnancyCalculatorWidget />
          )}
          <RenderWeekDetails weekInfo={info} week={week} style={fading} />
          {info && !isQuiet && (
            <QVSimilarArticlesComponent
              title={t('ReadAlsoNew')}
              pregnancyWeek={info}
              params={{ 'per-page': 6, sub_category_id: Constants.pregnancySubCategory }}
              showMPU
            />
          )}
          <QVEmailWithAction onlyView />
        </View>
      </ScrollView>

      <QVLoader visible={isLoading && !info} />
      <View style={styles.aboveRaisedTab}>
        <QVLoader visible={hasFailed} reloadMode onReload={reload} />
      </View>
      {popups}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  statusBar: { backgroundColor: '$primaryColor' },
  journey: {
    gap: 12,
    paddingBottom: 20,
    overflow: 'hidden',
    borderBottomStartRadius: 28,
    borderBottomEndRadius: 28,
    backgroundColor: '$primaryColor',
  },
  backdrop: { position: 'absolute', width: '100%', height: '100%' },
  content: { gap: 16, padding: 16, paddingBottom: 48 },
  fading: { opacity: 0.4 },
  aboveRaisedTab: {
    position: 'absolute',
    bottom: 20,
    start: 0,
    end: 0,
    height: 64,
    pointerEvents: 'box-none',
  },
});
