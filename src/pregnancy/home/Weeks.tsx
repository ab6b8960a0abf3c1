import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { useIsHeld } from '#/pregnancy/shared/recordCheck';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { currentWeek, isLongOverdue } from '#/pregnancy/shared/weeks';
import { QVLoader } from '#/ui/status/QVLoader';
import { Countdown } from './Countdown';
import { HomePage } from './HomePage';
import { RenderCurrentStatusWidget } from './RenderCurrentStatusWidget';
import { RenderWeekDetails } from './RenderWeekDetails';
import { RenderPregnancyCalculatorWidget, StatusCard } from './recordCards';
import { useGenderQuestion } from './useGenderQuestion';
import { useWeekInfo } from './useWeekInfo';
import { WeekPicture } from './WeekPicture';
import { WeekStrip } from './WeekStrip';

/** Forty weeks to leaf through, the mother's own first. */
export function Weeks({ isInView, onEnd }: { isInView: boolean; onEnd: () => void }) {
  const member = useAppSelector((state) => state.loggedUser);
  const pregnancy = usePregnancy();
  const ownWeek = currentWeek(pregnancy);
  const isServerRecord = pregnancy !== null && !pregnancy.pregnancyType;
  const isOverdue = isLongOverdue(pregnancy);
  const isHeld = useIsHeld() && isServerRecord;

  const [week, setWeek] = useState(ownWeek);
  const [previousWeek, setPreviousWeek] = useState(ownWeek);
  const [followed, setFollowed] = useState(pregnancy);
  if (followed !== pregnancy) {
    setFollowed(pregnancy);
    setWeek(ownWeek);
  }

  // Nothing is told of babies and births to a mother who expects none, until she asks for a week.
  const isQuiet = ((member !== null && pregnancy === null) || isOverdue) && week === ownWeek;

  const { info, isLoading, hasFailed, reload } = useWeekInfo(week);
  useGenderQuestion(pregnancy, isInView && !isHeld);

  useEffect(() => {
    trackEvent('Pregnancy Week Selected', { 'Week Selected': week });
  }, [week]);

  const select = (next: number) => {
    setPreviousWeek(week);
    setWeek(next);
  };

  // What is still on show belongs to another week.
  const fading = isLoading && styles.fading;

  if (isHeld) return <QVLoader visible />;

  const band = (
    <>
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
    </>
  );
  return (
    <>
      <HomePage band={band}>
        {info && !isQuiet && <RenderCurrentStatusWidget weekInfo={info} style={fading} />}
        {member && pregnancy && (isServerRecord || member.myPhr?.having_pregnancy === 'yes') ? (
          <StatusCard pregnancy={pregnancy} onEnd={onEnd} />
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
      </HomePage>
      <QVLoader visible={isLoading && !info} />
      <View style={styles.aboveRaisedTab}>
        <QVLoader visible={hasFailed} reloadMode onReload={reload} />
      </View>
    </>
  );
}

const styles = createStyles({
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
