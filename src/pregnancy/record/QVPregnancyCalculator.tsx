import { useEffect, useLayoutEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/time/dates';
import { dateOfDay } from '#/core/time/days';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { calculatePregnancy } from './recordPregnancy';

/** Asks for the first day of the last period, from which the app follows the pregnancy. */
export function QVPregnancyCalculator({ navigation, route }: ScreenProps) {
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const pregnancy = usePregnancy();
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome();
  const [today] = useState(() => new Date());
  const [chosen, setChosen] = useState<string>();
  // One without a change must leave the pregnancy as it is.
  const recorded = dateOfDay(pregnancy?.date_of_last_period_first_day);
  const lastPeriod = chosen ?? (recorded && isoDay(recorded));

  // It may end while this screen is open. Its day must not begin it again.
  const [followed, setFollowed] = useState(pregnancy);
  if (followed !== pregnancy) {
    setFollowed(pregnancy);
    if (!pregnancy) setChosen(undefined);
  }

  useLayoutEffect(() => navigation.setOptions({ title: t('pregnancyCalculator') }), [navigation]);
  useEffect(() => {
    if (memberId) readMember();
  }, [memberId]);

  const [calculate, isCalculating] = useAction(async () => {
    if (!lastPeriod) return;
    const response = await calculatePregnancy(lastPeriod);
    if (response.code === 200) closeScreen({ navigation, route });
    else showAllResponseMessage(response);
  });

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <QVImage source="ic_pregnant_banner" style={styles.picture} />
      <Text style={styles.introduction}>{t('pregnancyCalculatorDesc')}</Text>
      <QVTextField
        key={pregnancy?.date_of_last_period_first_day}
        testID="last_period"
        type="date"
        mandatory
        placeholder={t('pregnancyQuestion')}
        defaultValue={lastPeriod}
        maxDate={today}
        onChangeText={setChosen}
      />
      <QVButton
        label={t('pregnancyCallNow')}
        disabled={!lastPeriod}
        loading={isCalculating}
        onPress={calculate}
      />
      {/* The home offers it for a recorded one. */}
      {pregnancy?.pregnancyType && <TextButton label={t('Pregnancy_over')} onPress={pregnancyStatusPopup} />}
      {popups}
    </ScrollView>
  );
}

const styles = createStyles({
  content: { gap: 16, padding: 20 },
  picture: { width: 140, height: 140, alignSelf: 'center' },
  introduction: { color: '$gray2', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
});
