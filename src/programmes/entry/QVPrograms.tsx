import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, ScrollView } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getPhrData } from '#/core/endpoints';
import { goBack, popToTop } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Text } from '#/ui/Text';
import { useReply } from '#/ui/useReply';
import { CardLines, IconSquare, LinkCard } from '../parts/LinkCard';
import { isEnrolled } from '../parts/membership';
import { useBlueBar } from '../parts/useBlueBar';
import { stored } from '../shared/storedAnswers';
import { autoNavigate, type RedirectType, redirect } from './nextScreen';

const REDIRECT_DELAY = 500;
const MEMBERSHIP = 'twUser.twPatientCategories';

type Params = {
  phr_id?: PhrId;
  /** Read where `phr_id` is absent. */
  phrId?: PhrId;
  fromNotification?: boolean;
  redirectType?: RedirectType;
  /** Opened at the end of a purchase, to which there is no way back. */
  completeSubscription?: boolean;
  skipVideo?: boolean;
};

/** Lists the health programmes, and goes on by itself to where the person stands in the only one. */
export function QVPrograms({ navigation, route }: ScreenProps<Params>) {
  const { phrId, phr_id = phrId, fromNotification, redirectType, ...params } = route.params ?? {};
  useBlueBar(
    navigation,
    t('healthPlanPrograms'),
    fromNotification || params.completeSubscription ? popToTop : goBack,
  );

  const person = useReply(() => getPhrData({ id: phr_id, expand: MEMBERSHIP, fields: MEMBERSHIP }), phr_id);
  const enrolled = person.data && isEnrolled(person.data, Constants.DIABETES_CATEGORY_ID());

  const goOn = useEffectEvent((isIn: boolean) => {
    if (!phr_id) return;
    if (fromNotification) redirect(phr_id, isIn, redirectType);
    else autoNavigate(phr_id, isIn, params.skipVideo);
  });
  useEffect(() => {
    if (enrolled === undefined) return;
    const timer = setTimeout(() => goOn(enrolled), fromNotification ? REDIRECT_DELAY : 0);
    return () => clearTimeout(timer);
  }, [enrolled, fromNotification]);

  const openProgramme = () => {
    trackEvent('Diabetes Program Clicked', { Platform: device.os });
    stored.set('currentPatientCategory', { patientCategory: Constants.DIABETES_CATEGORY_ID() });
    if (phr_id && enrolled !== undefined) autoNavigate(phr_id, enrolled);
  };

  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <Text accessibilityRole="header" style={styles.heading}>
        {t('programsTitle')}
      </Text>
      <LinkCard testID="diabetes_programme" onPress={openProgramme}>
        <IconSquare icon="ic_diabetes_icon" />
        <CardLines title={t('DiabetesProgram')} text={t('DiabetesProgramSubTitle')} />
      </LinkCard>
      {person.isLoading && (
        <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={themeValue('$blue6')} />
      )}
      {person.failure && <LoadFailed onRetry={person.reload} />}
    </ScrollView>
  );
}

const styles = createStyles({
  screen: { backgroundColor: '$backgroundBlue' },
  content: { gap: 16, padding: 16, paddingTop: 24 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
