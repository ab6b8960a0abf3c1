import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getPregnancyWeekInfo } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { DAYS_MOVED_BY_ULTRASOUND } from '#/core/settings/medicalFigures';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { PisGroupCommunity } from '#/pregnancy/cards/PisGroupCommunity';
import { QVSubscribeNow } from '#/pregnancy/cards/QVSubscribeNow';
import { ShowPregnancyGender } from '#/pregnancy/outcome/ShowPregnancyGender';
import { useIsHeld } from '#/pregnancy/shared/recordCheck';
import { useHasPregnancy, usePregnancy } from '#/pregnancy/shared/usePregnancy';
import {
  canRunSince,
  currentWeek,
  EARLIEST_BIRTH_WEEKS,
  FULL_TERM_WEEKS,
  isLongOverdue,
  lastPeriodOf,
  weeksPassed,
} from '#/pregnancy/shared/weeks';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import { useToday } from '#/ui/hooks/useToday';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { Countdown } from './Countdown';
import { HomePage } from './HomePage';
import { RenderCurrentStatusWidget } from './RenderCurrentStatusWidget';
import { RenderWeekDetails } from './RenderWeekDetails';
import { Babies, RenderPregnancyCalculatorWidget, StatusCard, useBabies } from './recordCards';
import { WeekPicture } from './WeekPicture';
import { WeekStrip } from './WeekStrip';

const LAST_WEEK_WITHOUT_QUESTION = 10;

/** Forty weeks to leaf through, the mother's own first, if it is known. */
export function Weeks({ isInView, onEnd }: { isInView: boolean; onEnd: () => void }) {
  const member = useAppSelector((state) => state.loggedUser);
  const pregnancy = usePregnancy();
  const isServerRecord = pregnancy !== null && !pregnancy.pregnancyType;
  const isOverdue = isLongOverdue(pregnancy);
  // Of whom nobody knows it, none is told, nor of babies and births, until she asks for a week: it is 0.
  const ownWeek = pregnancy && !isOverdue ? currentWeek(pregnancy) : 0;
  const isHeld = useIsHeld() && isServerRecord;
  const hasPregnancy = useHasPregnancy();
  // Of a mother nobody expects that she is pregnant again, but she can leaf through the weeks.
  const hasBaby = useBabies().length > 0 && !hasPregnancy;

  // Whoever has read ahead finds her own baby again on another day.
  const asOf = `${useToday()} ${ownWeek}`;
  const own = { asOf, week: ownWeek, from: ownWeek };
  const [shown, setShown] = useState(own);
  if (shown.asOf !== asOf) setShown(own);
  const { week, from } = shown;
  const select = (next: number) => setShown({ asOf, week: next, from: week });

  // There is nothing more to read from the due date on.
  const readWeek = Math.min(FULL_TERM_WEEKS, week);
  const weekInfo = useReply(
    async () =>
      readWeek
        ? getPregnancyWeekInfo({
            filter: { week: readWeek },
            screen_size: '300x300',
            expand: 'pregnancyWeekTags',
          })
        : { code: 200, data: [] },
    readWeek,
    { keepsLast: true },
  );
  const [info] = weekInfo.data ?? [];
  const { isLoading, failure, reload } = weekInfo;

  useEffect(() => {
    if (week) trackEvent('Pregnancy Week Selected', { 'Week Selected': week });
  }, [week]);

  // Doctors tell the week that a scan has found, and no day.
  const mayBeCorrected =
    !isOverdue &&
    ownWeek < EARLIEST_BIRTH_WEEKS &&
    week !== ownWeek &&
    Math.abs(week - ownWeek) * 7 <= DAYS_MOVED_BY_ULTRASOUND;

  const mayAsk = isInView && !isHeld && !isOverdue;
  useEffect(() => {
    if (!mayAsk || !pregnancy?.id || pregnancy.baby_gender) return;
    if (weeksPassed(pregnancy) > LAST_WEEK_WITHOUT_QUESTION) ShowPregnancyGender(pregnancy.id);
  }, [pregnancy, mayAsk]);

  // What is still on show belongs to another week.
  const fading = isLoading && styles.fading;

  const band = (
    <>
      {week > 0 && (
        <WeekPicture url={info?.size_image} ownWeek={week === ownWeek ? 0 : ownWeek} onSelect={select} />
      )}
      <WeekStrip
        week={week}
        last={Math.max(FULL_TERM_WEEKS, ownWeek)}
        ring={member && ownWeek ? { from: ownWeek, to: ownWeek } : { from, to: week }}
        gender={pregnancy?.baby_gender || undefined}
        onSelect={select}
      />
      {pregnancy && !isOverdue && <Countdown pregnancy={pregnancy} />}
      {!pregnancy && !week && !hasBaby && <Text style={styles.question}>{t('whichWeekIsIt')}</Text>}
      {(!pregnancy || mayBeCorrected) && canRunSince(lastPeriodOf(week)) && (
        <TextButton
          testID="is_my_week"
          color="white"
          label={t('isMyWeek', week)}
          onPress={() => navigate('QVPregnancyCalculator', { lastPeriod: lastPeriodOf(week) })}
          style={styles.answer}
        />
      )}
    </>
  );
  return (
    <>
      {/* Under the loader it stays as it is: she may be in the middle of a text. */}
      <View aria-hidden={isHeld} style={[styles.page, isHeld && styles.held]}>
        <HomePage band={band}>
          {hasBaby && <Babies />}
          {info && <RenderCurrentStatusWidget weekInfo={info} style={fading} />}
          {isServerRecord ? (
            <StatusCard pregnancy={pregnancy} onEnd={onEnd} />
          ) : (
            <RenderPregnancyCalculatorWidget onEnd={hasPregnancy ? onEnd : undefined} />
          )}
          {week ? (
            <RenderWeekDetails weekInfo={info} week={readWeek} style={fading} />
          ) : (
            <>
              <PisGroupCommunity />
              <QVSubscribeNow />
            </>
          )}
          {info && (
            <QVSimilarArticlesComponent
              title={t('ReadAlsoNew')}
              pregnancyWeek={info}
              params={{ 'per-page': 6, sub_category_id: Constants.pregnancySubCategory }}
              showMPU
            />
          )}
        </HomePage>
      </View>
      <QVLoader visible={isHeld || (week > 0 && isLoading && !info)} />
      <View style={styles.aboveRaisedTab}>
        <QVLoader visible={failure !== undefined} reloadMode onReload={reload} />
      </View>
    </>
  );
}

const styles = createStyles({
  page: { flex: 1 },
  held: { opacity: 0 },
  question: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  answer: {
    alignSelf: 'center',
    paddingHorizontal: 20,
    borderWidth: 1,
    borderColor: 'white',
    borderRadius: 24,
  },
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
