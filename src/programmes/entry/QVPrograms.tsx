import { ActivityIndicator, ScrollView } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getPhrData } from '#/core/endpoints';
import { goBack, popToTop } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { useAfter } from '#/ui/hooks/useAfter';
import { useReply } from '#/ui/hooks/useReply';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Text } from '#/ui/text/Text';
import { CardLines, IconSquare, LinkCard } from '../parts/LinkCard';
import { readPersons } from '../parts/membership';
import { useBlueBar } from '../parts/useBlueBar';
import { autoNavigate, type RedirectType, redirect } from './nextScreen';
import { askWhose, type Candidate, candidatesOf } from './whoseProgramme';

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
  /** Asks whose programme is meant, when a relative is in it or half-way into it. */
  withFamily?: boolean;
};

/** Lists the health programmes, and goes on by itself to where the person stands in the only one. */
export function QVPrograms({ navigation, route }: ScreenProps<Params>) {
  // Right after a sign-in the menu doesn't know the member's own person yet.
  const own = useOwnPerson();
  const { fromNotification, redirectType, ...params } = route.params ?? {};
  const phr_id = params.phr_id ?? params.phrId ?? own?.phr_id;
  useBlueBar(
    navigation,
    t('healthPlanPrograms'),
    fromNotification || params.completeSubscription ? popToTop : goBack,
  );

  const persons = useReply(() => (params.withFamily ? readPersons() : readPerson(phr_id)), phr_id);
  const isKnown = persons.data !== undefined;

  const open = (skipVideo?: boolean) => {
    if (!phr_id || !persons.data) return;
    const goOn = ({ phrId, standing }: Candidate) => autoNavigate(phrId, standing === 'enrolled', skipVideo);
    const [own, ...relatives] = candidatesOf(phr_id, persons.data);
    if (relatives.length > 0) askWhose([own, ...relatives], goOn);
    else goOn(own);
  };

  const arrive = () => {
    if (!fromNotification) return open(params.skipVideo);
    if (!phr_id || !persons.data) return;
    const [own] = candidatesOf(phr_id, persons.data);
    redirect(phr_id, own.standing === 'enrolled', redirectType);
  };
  useAfter(fromNotification ? REDIRECT_DELAY : 0, arrive, isKnown);

  const openProgramme = () => {
    trackEvent('Diabetes Program Clicked', { Platform: device.os });
    const patientCategory = Constants.DIABETES_CATEGORY_ID();
    keyValue.set('currentPatientCategory', JSON.stringify({ patientCategory }));
    open();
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
      {persons.isLoading && !isKnown && (
        <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={themeValue('$blue6')} />
      )}
      {persons.failure && !isKnown && <LoadFailed onRetry={persons.reload} />}
    </ScrollView>
  );
}

async function readPerson(phr_id?: PhrId): Promise<ApiResponse<PhrPerson[]>> {
  const { data, ...response } = await getPhrData({ id: phr_id, expand: MEMBERSHIP, fields: MEMBERSHIP });
  return { ...response, data: data && [{ ...data, phr_id: Number(phr_id) }] };
}

const styles = createStyles({
  screen: { backgroundColor: '$backgroundBlue' },
  content: { gap: 16, padding: 16, paddingTop: 24 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
