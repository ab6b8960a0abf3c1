/*
 * Draws one of three invitations to consult a doctor. `bigView` comes first and gives the card,
 * `ABTest` with the configured look 'B' gives the strip, and everything else gives the row with a
 * button. The card and the plain row end in `showConsultationMediums`, while both `ABTest` looks
 * go through `openPlans`. That one takes a member straight to the plans and sends a guest through
 * the login first.
 */
import { type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/**
 * The pause between the action after login and the step to the plans.
 */
const PLANS_AFTER_LOGIN_MS = 200;

type Props = {
  /** The large card. */
  bigView?: boolean;
  /** Leads to the plans, in the look that the remote configuration chooses. */
  ABTest?: boolean;
  /**
   * Used by the card and the row. The strip leaves it out and takes the window's width.
   */
  style?: StyleProp<ViewStyle>;
};

/** Invites a reader to talk to a doctor. */
export function QVCallDoctorCTA({ bigView, ABTest, style }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  // Only the strip needs the width, but a hook has to run before the early returns below, or the
  // order of hooks would differ between renders.
  const { width } = useWindowDimensions();

  // The event goes out before the member is checked, so a guest's press counts even if the login
  // is then abandoned.
  const openPlans = () => {
    trackEvent('Inread Qa Clicked', { version: Constants.IN_READ_QA_CLICKED });
    if (member) navigate('QVSubscriptionOverview');
    else signInForPlans();
  };

  if (bigView) {
    const consult = () => {
      // The variant is only reported here. `showConsultationMediums` is called without it.
      const variant = Constants.SHOW_PLAN_FIRST ? 'a' : 'b';
      trackEvent('consultation lead', { source: 'qa view', loggedIn: Boolean(member?.member_id), variant });
      showConsultationMediums();
    };
    return (
      <View style={[styles.card, style]}>
        <QVImage source="ic_logo" tintColor={themeValue('$primaryColor')} style={styles.logo} />
        <Text style={styles.cardTitle}>{t('followUpCallNow')}</Text>
        <Text style={styles.cardText}>{t('symptomsYouAreExperiencing')}</Text>
        <Pressable onPress={consult} style={({ pressed }) => [styles.start, pressed && styles.pressed]}>
          <Text style={styles.startLabel}>{t('startNow')}</Text>
          <ForwardArrow color="white" size={20} />
        </Pressable>
      </View>
    );
  }

  // Any look other than 'B' falls through to the row, which with `ABTest` still has the texts and
  // the press that lead to the plans.
  if (ABTest && Constants.IN_READ_QA_CLICKED === 'B') {
    return (
      <Pressable
        onPress={openPlans}
        style={({ pressed }) => [styles.strip, { width }, pressed && styles.pressed]}
      >
        <Text style={styles.stripText}>
          {t('callDoctorCTASubTitle')} <Text style={styles.bold}>{t('callDoctorCTATitle')}</Text>
        </Text>
      </Pressable>
    );
  }

  return (
    <View testID="call_doctor_row" style={[styles.row, style]}>
      <Text style={styles.rowText}>{t(ABTest ? 'callDoctorCTASubTitle' : 'callDoctorText')}</Text>
      <QVButton
        oldStyle
        removeShadow
        label={t(ABTest ? 'callDoctorCTATitle' : 'askConsultationButtonChat')}
        onPress={ABTest ? openPlans : showConsultationMediums}
        containerStyle={styles.rowButton}
        labelStyle={styles.rowLabel}
      />
    </View>
  );
}

/**
 * The action is stored before the login opens, so it is in place however soon the login ends.
 * There is room for one action only: setting it replaces whatever was there.
 */
function signInForPlans(): void {
  Constants.postLoginAction = () => {
    setTimeout(() => navigate('QVSubscriptionOverview'), PLANS_AFTER_LOGIN_MS);
  };
  openAuthFlow();
}

/**
 * In `card` the shared frame is spread first, so the entries after it win. `rowText` and
 * `rowButton` take 57% and 40%, which leaves 3% between them, or 9 of an inner width of 300.
 */
const styles = createStyles({
  pressed: { opacity: 0.8 },
  card: { ...cardFrame, alignItems: 'center', gap: 6, padding: 20 },
  logo: { width: 48, height: 48, marginBottom: 6 },
  cardTitle: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  cardText: { color: '$gray2', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  start: {
    alignSelf: 'stretch',
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginTop: 10,
    borderRadius: 12,
    backgroundColor: '$primaryColor',
  },
  startLabel: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  strip: {
    alignSelf: 'center',
    minHeight: 48,
    justifyContent: 'center',
    padding: 12,
    backgroundColor: '$yellow',
  },
  stripText: { color: 'white', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  bold: { fontFamily: '$fontBoldNew' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 16,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  rowText: { width: '57%', color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  rowButton: { width: '40%', paddingHorizontal: 6 },
  rowLabel: { fontSize: '$11n' },
});
