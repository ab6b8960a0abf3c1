import { useEffect, useLayoutEffect } from 'react';
import { ScrollView } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { accountOwner } from '#/phr/shared/relations';
import { personName } from '#/phr/shared/shortName';
import { switchToPregnancyPage } from '#/phr/shared/switchToPhr';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePregnancyOutcome } from '#/pregnancy/outcome/usePregnancyOutcome';
import { mayBecomeMother } from '#/pregnancy/shared/isPregnant';
import { reckonedFrom } from '#/pregnancy/shared/pregnancyLines';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { DueDateField } from './DueDateField';
import { calculatePregnancy, isKeptFor } from './recordPregnancy';
import { useStart } from './useStart';

type Params =
  | {
      /** Leads on to where the answer stands: the home, or the record in the main edition. */
      isTool?: boolean;
      /** Reckoned from the week that she has told. */
      lastPeriod?: string;
    }
  | undefined;

/** Asks for the first day of the last period, from which the app follows the pregnancy. */
export function QVPregnancyCalculator({ navigation, route }: ScreenProps<Params>) {
  const member = useAppSelector((state) => state.loggedUser);
  const memberId = member?.userId;
  const dispatch = useAppDispatch();
  const pregnancy = usePregnancy();
  const { pregnancyStatusPopup, popups } = usePregnancyOutcome(() => closeScreen({ navigation, route }));
  const start = useStart({ lastPeriod: route.params?.lastPeriod });
  // Others count a sister's weeks here, who would be taken for pregnant, or for as far as she is.
  const isKept = isKeptFor(member);
  const own = useOwnPerson();
  const whose = personName(own) ?? accountOwner(member?.gender);

  useLayoutEffect(() => navigation.setOptions({ title: t('pregnancyCalculator') }), [navigation]);
  useEffect(() => {
    if (memberId) readMember();
  }, [memberId]);

  const [calculate, isCalculating] = useAction(async () => {
    // A daughter-in-law counts on her phone, too.
    const isUnlikely = isKept && !pregnancy && !mayBecomeMother(own?.age);
    if (isUnlikely && !(await askWhether({ title: t('isPregnantOne', whose) }))) return;
    const day = await start.settle();
    if (!day) return;
    const response = await calculatePregnancy(day);
    if (response.code !== 200) return showAllResponseMessage(response);
    announce(reckonedFrom(day));
    if (!route.params?.isTool) closeScreen({ navigation, route });
    else if (isPregnancyApp()) switchToPregnancyPage(navigation, dispatch);
    else navigation.replace('QVPhrPregnancy');
  });

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <QVImage source="ic_pregnant_banner" style={styles.picture} />
      <Text style={styles.introduction}>
        {isKept ? t('pregnancyGoesToRecord', whose) : t('pregnancyCalculatorDesc')}
      </Text>
      <QVTextField
        key={pregnancy?.date_of_last_period_first_day}
        testID="last_period"
        type="date"
        mandatory={!start.due}
        placeholder={t(start.isCounted ? 'pregnancyCountedSince' : 'pregnancyQuestion')}
        pickerTitle={t('pregnancyQuestion')}
        value={start.lastPeriod}
        onChangeText={(lastPeriod) => start.tell({ lastPeriod })}
      />
      <DueDateField key={`due ${pregnancy?.date_of_last_period_first_day}`} start={start} />
      <QVButton
        label={t('pregnancyCallNow')}
        disabled={!start.isKnown}
        loading={isCalculating}
        onPress={calculate}
      />
      {isKept && (
        <TextButton
          label={t('isOthersPregnancy')}
          onPress={() => navigation.navigate('QVPregnancyDueDateTool')}
        />
      )}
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
