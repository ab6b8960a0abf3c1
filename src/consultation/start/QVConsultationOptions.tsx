/*
 * Lets the member choose between the list of follow-ups and a new question. Following up only
 * navigates, while asking anew passes a request to `Next`, built from the stored one or, when the
 * store holds none, from the route's medium. While that action runs the follow-up button is
 * disabled, so the two ways can't be started together.
 */
import { ScrollView } from 'react-native';

import { withoutConsultation } from '#/consultation/flow/steps';
import { Next } from '#/consultation/shared/Next';
import { navigate } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { dropQuestion } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** For a member with earlier consultations: follow one of them up, or ask something new. */
export function QVConsultationOptions({ navigation, route }: ScreenProps<ConsultationRequest>) {
  const dispatch = useAppDispatch();
  // Undefined for a guest or a member without a first name. The title then gets an empty string,
  // and the space left before the comma is removed: "Hi , ask" becomes "Hi, ask". The Arabic comma
  // is matched too.
  const name = useAppSelector((state) => state.loggedUser?.first_name);
  const stored = useAppSelector((state) => state.consultation);

  // A member who comes back here from a cancelled consultation has no request any more.
  const afresh = { medium: route.params?.medium, haveFollowUp: true };
  // The stored request wins over the route's; `afresh` carries just the medium and the follow-up
  // flag.
  const [askAnew, isAsking] = useAction(() => Next(stored ? withoutConsultation(stored) : afresh));
  // Back from here ends the request, whereas Back from the form to this screen keeps it when there
  // are follow-ups.
  const leave = () => {
    navigation.goBack();
    dispatch(dropQuestion());
  };

  return (
    <QVConsultationTemplate backAction={leave}>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <QVImage source="art_ask_question" style={styles.picture} />
        <Text testID="consOptionHeaderTxt" accessibilityRole="header" style={styles.title}>
          {/* Without a name, no gap is left for it. */}
          {t('consOptionHeaderTxt', name ?? '').replace(/ (?=[,،])/, '')}
        </Text>
        <QVButton
          secondary
          removeShadow
          testID="followPreConsultation"
          label={t('followPreConsultation')}
          disabled={isAsking}
          containerStyle={styles.button}
          onPress={() => navigate('QVFollowUpList')}
        />
        <QVButton
          removeShadow
          testID="makeNewConsultation"
          label={t('makeNewConsultation')}
          loading={isAsking}
          containerStyle={styles.button}
          onPress={askAnew}
        />
      </ScrollView>
    </QVConsultationTemplate>
  );
}

const styles = createStyles({
  content: { gap: 16, paddingVertical: 40 },
  picture: { width: 140, height: 140, alignSelf: 'center' },
  title: {
    marginBottom: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  button: { minHeight: 60 },
});
