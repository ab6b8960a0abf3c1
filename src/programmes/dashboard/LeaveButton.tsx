/*
 * Leads a member out of the programme in two steps: a sheet asks whether they are sure, and only
 * its deed opens the screen for the reasons. Nothing is forgotten locally until that screen calls
 * back through dismissModal.
 */
import { navigate, popToTop, stackRoutes } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { ChoiceSheet } from '../parts/ChoiceSheet';
import { forgetEnrolment } from '../shared/enrolments';

type Props = { phrId: PhrId; phr?: PhrPerson };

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

function askForReasons({ phrId, phr }: Props): void {
  // The question is hidden first, so that it does not stay open over the screen that comes next.
  QVActionSheet.hide();
  navigate('QVRejectReasons', {
    mode: 'cancel_cdm',
    action: 'cdm_unsubscribe',
    isCdm: true,
    phrId: Number(phrId),
    patientCategory: Constants.DIABETES_CATEGORY_ID(),
    phrRefill: phr?.twUser?.nextTwUserRefill,
    title: t('leaveProgramme'),
    icon: 'ic_cancel_doc',
    iconContainer: themeValue('$backgroundBlue'),
    headerLabel: t('leavingKeepsPlan'),
    details: t('cdmCancelReasonsHint'),
    dismissModal() {
      // The stored enrolment is dropped wherever the member is by then; only the return to the
      // first screen depends on the dashboard being on top.
      forgetEnrolment(phrId);
      // They may have gone on to something else meanwhile.
      if (stackRoutes().at(-1)?.name === 'QVDashboard') popToTop();
    },
  });
}

/**
 * The radius is half the minimum height, which gives the outline fully round ends.
 */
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
