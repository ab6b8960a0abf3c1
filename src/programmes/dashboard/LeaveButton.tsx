import { popToTop } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { CdmRefill } from '#/core/records/programmes';
import { openRejectReasons } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { ChoiceSheet } from '../parts/ChoiceSheet';
import { stored } from '../shared/storedAnswers';

type Props = { phrId: PhrId; refill?: CdmRefill | null };

/** Takes the person out of the programme, after a question and the member's reasons. */
export function LeaveButton(props: Props) {
  const ask = () =>
    QVActionSheet.show({
      customView: (
        <ChoiceSheet
          isBackFirst
          title={t('cancelSubscriptionAreYouSureTitle')}
          text={t('cdmCancelPopUp')}
          deed={{ label: t('leaveProgramme'), onPress: () => askForReasons(props) }}
        />
      ),
    });
  return (
    <TextButton
      testID="leave_programme"
      // The first text is blank unless the hosted texts give it.
      label={t('cdmCancelSubscription') || t('leaveProgramme')}
      color={themeValue('$gray2')}
      onPress={ask}
      style={styles.button}
    />
  );
}

function askForReasons({ phrId, refill }: Props): void {
  QVActionSheet.hide();
  openRejectReasons({
    mode: 'cancel_cdm',
    action: 'cdm_unsubscribe',
    isCdm: true,
    phrId: Number(phrId),
    patientCategory: Constants.DIABETES_CATEGORY_ID(),
    phrRefill: refill ?? undefined,
    title: t('leaveProgramme'),
    allowBack: true,
    icon: 'ic_cancel_doc',
    iconContainer: themeValue('$backgroundBlue'),
    headerLabel: t('cancelSubscriptionHeader'),
    details: t('cdmCancelReasonsHint'),
    dismissModal() {
      stored.remove('answerPreDefinedQuestionAnswersFullItem');
      popToTop();
    },
  });
}

const styles = createStyles({
  button: {
    alignSelf: 'center',
    minHeight: 44,
    marginTop: 12,
    paddingHorizontal: 24,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 22,
  },
});
