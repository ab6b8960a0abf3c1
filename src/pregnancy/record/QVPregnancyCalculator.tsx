import { useEffect, useLayoutEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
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
import { calculatePregnancy, readMember, recordedLastPeriod } from './calculatePregnancy';

/** Asks for the first day of the last period, from which the app follows the pregnancy. */
export function QVPregnancyCalculator({ navigation, route }: ScreenProps) {
  const member = useAppSelector((state) => state.loggedUser);
  const [today] = useState(() => new Date());
  const [chosen, setChosen] = useState<string>();
  const [ownPerson, setOwnPerson] = useState<PhrPerson>();
  const pregnancy = usePregnancy();
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome();
  const recorded = recordedLastPeriod(ownPerson, pregnancy);
  const lastPeriod = chosen ?? recorded;

  // It may end while this screen is open. Its day must not begin it again.
  const [followed, setFollowed] = useState(pregnancy);
  if (followed !== pregnancy) {
    setFollowed(pregnancy);
    if (!pregnancy) {
      setChosen(undefined);
      setOwnPerson(ownPerson && { ...ownPerson, phrPregnancy: null });
    }
  }

  useLayoutEffect(() => navigation.setOptions({ title: t('pregnancyCalculator') }), [navigation]);

  const memberId = member?.userId;
  useEffect(() => {
    if (memberId) readMember().then(({ data }) => setOwnPerson(data?.myPhr ?? undefined));
  }, [memberId]);

  const [calculate, isCalculating] = useAction(async () => {
    if (!lastPeriod) return;
    const response = await calculatePregnancy({
      lastPeriod,
      member,
      ownPerson,
      onMarried: setOwnPerson,
    });
    if (response.code === 200) closeScreen({ navigation, route });
    else showAllResponseMessage(response);
  });

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <QVImage source="ic_pregnant_banner" style={styles.picture} />
      <Text style={styles.introduction}>{t('pregnancyCalculatorDesc')}</Text>
      <QVTextField
        key={`${pregnancy !== null} ${recorded}`}
        testID="last_period"
        type="date"
        mandatory
        fullBorder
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
      {pregnancy && <TextButton label={t('Pregnancy_over')} onPress={pregnancyStatusPopup} />}
      {popups}
    </ScrollView>
  );
}

const styles = createStyles({
  content: { gap: 16, padding: 20 },
  picture: { width: 140, height: 140, alignSelf: 'center' },
  introduction: { color: '$gray2', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
});
