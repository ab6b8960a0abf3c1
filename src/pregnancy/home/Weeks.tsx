import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getPregnancyWeekInfo } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { ShowPregnancyGender } from '#/pregnancy/outcome/ShowPregnancyGender';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { currentWeek, isLongOverdue, weeksPassed } from '#/pregnancy/shared/weeks';
import { useReply } from '#/ui/hooks/useReply';
import { QVLoader } from '#/ui/status/QVLoader';
import { Countdown } from './Countdown';
import { HomePage } from './HomePage';
import { RenderCurrentStatusWidget } from './RenderCurrentStatusWidget';
import { RenderWeekDetails } from './RenderWeekDetails';
import { RenderPregnancyCalculatorWidget, StatusCard } from './recordCards';
import { WeekPicture } from './WeekPicture';
import { WeekStrip } from './WeekStrip';

const LAST_WEEK_WITHOUT_QUESTION = 10;

/** Forty weeks to leaf through, the mother's own first. */
export function Weeks({ isInView, onEnd }: { isInView: boolean; onEnd: () => void }) {
  const member = useAppSelector((state) => state.loggedUser);
  const pregnancy = usePregnancy();
  const ownWeek = currentWeek(pregnancy);
  const isServerRecord = pregnancy !== null && !pregnancy.pregnancyType;
  const isOverdue = isLongOverdue(pregnancy);

  const own = { ownWeek, week: ownWeek, from: ownWeek };
  const [shown, setShown] = useState(own);
  if (shown.ownWeek !== ownWeek) setShown(own);
  const { week, from } = shown;
  const select = (next: number) => setShown({ ownWeek, week: next, from: week });

  const weekInfo = useReply(
    () => getPregnancyWeekInfo({ filter: { week }, screen_size: '300x300', expand: 'pregnancyWeekTags' }),
    week,
    { keepsLast: true },
  );
  const [info] = weekInfo.data ?? [];
  const { isLoading, failure, reload } = weekInfo;

  useEffect(() => {
    trackEvent('Pregnancy Week Selected', { 'Week Selected': week });
  }, [week]);

  const mayAsk = isInView && !isOverdue;
  useEffect(() => {
    if (!mayAsk || !pregnancy?.id || pregnancy.baby_gender) return;
    if (weeksPassed(pregnancy) > LAST_WEEK_WITHOUT_QUESTION) ShowPregnancyGender(pregnancy.id);
  }, [pregnancy, mayAsk]);

  // Her child may have been born yesterday.
  const expectsNone = member !== null && pregnancy === null && week === ownWeek;

  // What is still on show belongs to another week.
  const fading = isLoading && styles.fading;

  const band = (
    <>
      <WeekPicture
        url={info?.size_image}
        ownWeek={pregnancy && week !== ownWeek ? ownWeek : undefined}
        onSelect={select}
      />
      <WeekStrip
        week={week}
        ring={member && pregnancy ? { from: ownWeek, to: ownWeek } : { from, to: week }}
        gender={pregnancy?.baby_gender || undefined}
        onSelect={select}
      />
      {!isOverdue && !expectsNone && <Countdown pregnancy={pregnancy ?? { current_week: week }} />}
    </>
  );
  return (
    <>
      <HomePage band={band}>
        {info && <RenderCurrentStatusWidget weekInfo={info} style={fading} />}
        {isServerRecord ? (
          <StatusCard pregnancy={pregnancy} onEnd={onEnd} />
        ) : (
          <RenderPregnancyCalculatorWidget />
        )}
        <RenderWeekDetails weekInfo={info} week={week} style={fading} />
        {info && (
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
        <QVLoader visible={failure !== undefined} reloadMode onReload={reload} />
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
