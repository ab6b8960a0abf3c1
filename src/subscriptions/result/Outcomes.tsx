import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { whoseAccount } from '#/account/shared/whoseAccount';

import { askedMedium } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { t, textFor } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { openWhatsAppChat } from '#/core/utils/contact';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { sayFailure } from '#/payments/shared/sayFailure';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { StepFrame } from '#/ui/frame/StepFrame';
import { usePinned } from '#/ui/hooks/usePinned';
import { QVImage } from '#/ui/icons/QVImage';
import { showToast } from '#/ui/overlays/toast';
import { AnnouncedText } from '#/ui/text/announcements';
import { goHome } from '../shared/goHome';
import { nextPayment } from '../shared/nextPayment';
import { planGives } from '../shared/planGives';
import { isPlan } from '../shared/planRules';
import type { Verdict } from './checkPurchase';

type SuccessProps = Pick<Verdict, 'subscription'> & {
  /** The one that was to be bought. */
  planId?: number;
  lacksMedium: boolean;
  onContinue: () => void;
};

export function Success({ subscription, planId, lacksMedium, onContinue }: SuccessProps) {
  // The family may have paid for another one meanwhile.
  const isOther = planId && subscription && !isPlan(subscription, planId);
  const medium = useAppSelector(askedMedium);
  const note = textFor(`medium_not_available_in_plan_${medium}`);
  const isAsking = useAppSelector((state) => Boolean(state.consultation?.questionBody));
  const leave = () => {
    goHome();
    if (isAsking) showToast(t('questionWaitsHere'));
  };
  const isPinned = usePinned();
  const toMenu = lacksMedium && <QVButton secondary label={t('backToMenu')} onPress={leave} />;
  return (
    <View style={styles.frame}>
      <StepFrame
        isRead
        actions={
          <>
            <QVButton
              label={lacksMedium ? t('start_your_consultation_now') : t('continue')}
              onPress={onContinue}
            />
            {isPinned && toMenu}
          </>
        }
      >
        <View style={styles.message}>
          <View style={styles.halo}>
            <View style={styles.disc}>
              <QVImage source="ic_done" tintColor="white" style={styles.icon} />
            </View>
          </View>
          <AnnouncedText accessibilityRole="header" style={styles.title}>
            {t(isOther ? 'alreadySubscribedTitle' : 'subscriptionSuccessNote')}
          </AnnouncedText>
          {/* Or they would put the phone down, and wait for the doctor. */}
          {isAsking && <AnnouncedText style={styles.unsent}>{t('questionWaitsHere')}</AnnouncedText>}
          <AnnouncedText style={styles.hint}>{t('success_subcription_package_hint')}</AnnouncedText>
          {subscription?.subscriptionPlan && (
            <>
              <AnnouncedText style={styles.hint}>{planGives(subscription.subscriptionPlan)}</AnnouncedText>
              <AnnouncedText style={styles.hint}>{nextPayment(subscription)}</AnnouncedText>
              <AnnouncedText style={styles.hint}>{t('familySharesAccount', whoseAccount())}</AnnouncedText>
            </>
          )}
          {lacksMedium && note !== '' && (
            <AnnouncedText style={[styles.hint, styles.note]}>{note}</AnnouncedText>
          )}
        </View>
        {!isPinned && toMenu}
      </StepFrame>
    </View>
  );
}

type FailureProps = {
  /** A text's key, or the server's own words. */
  errorText: string;
  onNewCard?: () => void;
  otherMethod: string;
  onOtherMethod: () => void;
};

export function Failure({ errorText, onNewCard, otherMethod, onOtherMethod }: FailureProps) {
  const supportNumber = useAppSelector((state) => state.general.whatsappContactNumber);
  return (
    <Page>
      <View style={styles.message}>
        <View style={[styles.halo, styles.redHalo]}>
          <QVImage source="ic_alert_warning_reskin" tintColor={themeValue('$red4')} style={styles.warning} />
        </View>
        <AnnouncedText accessibilityRole="header" style={styles.title}>
          {t('subscriptionFailNote')}
        </AnnouncedText>
        <AnnouncedText style={[styles.hint, styles.reason]}>
          {sayFailure(errorText, 'paymentGenericError')}
        </AnnouncedText>
      </View>
      {onNewCard && <QVButton label={t('addNewCard')} onPress={onNewCard} />}
      <QVButton secondary={Boolean(onNewCard)} label={otherMethod} onPress={onOtherMethod} />
      {supportNumber ? (
        <View>
          <ContactWhatsApp />
          <QVPlainButton
            preLabel={t('payment_need_help_pre')}
            label={t('help_center')}
            onPress={() => openWhatsAppChat(supportNumber)}
            containerStyle={styles.help}
            labelStyle={styles.centred}
          />
        </View>
      ) : null}
    </Page>
  );
}

function Page({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView bounces={false} contentContainerStyle={[styles.page, { paddingBottom: bottom + 20 }]}>
      {children}
    </ScrollView>
  );
}

const styles = createStyles({
  frame: { flex: 1, paddingHorizontal: 20 },
  page: { flexGrow: 1, gap: 12, paddingHorizontal: 20 },
  message: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 24 },
  halo: {
    width: 120,
    height: 120,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 16,
    borderRadius: 60,
    backgroundColor: '$componentBackground',
  },
  redHalo: { backgroundColor: '$red3' },
  disc: { padding: 20, borderRadius: 42, backgroundColor: '$primaryColor' },
  icon: { width: 44, height: 44 },
  warning: { width: 64, height: 64 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 34, textAlign: 'center' },
  hint: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  unsent: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  reason: { color: '$red4' },
  note: { marginTop: 12, padding: 16, borderRadius: 12, backgroundColor: '$gray7' },
  help: { justifyContent: 'center', paddingVertical: 0 },
  centred: { textAlign: 'center' },
});
