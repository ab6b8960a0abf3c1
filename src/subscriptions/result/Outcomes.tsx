/*
 * Draws the two final pages of a purchase, one for success and one for failure, inside a shared
 * scrolling frame. Neither decides the outcome: the caller passes in the verdict's data and the
 * callbacks that lead on. From the store they take only the consultation's medium and the support
 * number. Going home and opening the WhatsApp chat are the actions they start without a callback.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { openWhatsAppChat } from '#/core/links/contact';
import { useAppSelector } from '#/core/store/store';
import { t, textFor } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { goHome } from '../shared/goHome';
import { nextPayment } from '../shared/plans/nextPayment';
import type { Verdict } from './checkPurchase';

/**
 * The subscription's type is picked from Verdict, so it follows what checkPurchase returns.
 */
type SuccessProps = Pick<Verdict, 'subscription'> & {
  title: string;
  lacksMedium: boolean;
  onContinue: () => void;
};

export function Success({ title, subscription, lacksMedium, onContinue }: SuccessProps) {
  const medium = useAppSelector((state) => state.consultation?.medium);
  // May be an empty string, in which case its line is left out below.
  const next = nextPayment(subscription);
  // The key is built from the medium, so 'Chat' looks up medium_not_available_in_plan_Chat. It is
  // looked up on every render but shown only when the plan lacks the medium and the text is not
  // empty.
  const note = textFor(`medium_not_available_in_plan_${medium}`);
  // Both labels of the main button lead to the same onContinue. The way back to the menu is
  // offered only when the medium is lacking, where going on means a consultation by other means
  // than the one chosen.
  return (
    <Page>
      <View style={styles.message}>
        <View style={styles.halo}>
          <View style={styles.disc}>
            <QVImage source="ic_done" tintColor="white" style={styles.icon} />
          </View>
        </View>
        <AnnouncedText accessibilityRole="header" style={styles.title}>
          {title}
        </AnnouncedText>
        <AnnouncedText style={styles.hint}>{t('success_subcription_package_hint')}</AnnouncedText>
        {next !== '' && <AnnouncedText style={styles.hint}>{next}</AnnouncedText>}
        {lacksMedium && note !== '' && (
          <View style={styles.note}>
            <AnnouncedText style={styles.hint}>{note}</AnnouncedText>
          </View>
        )}
      </View>
      <QVButton label={lacksMedium ? t('start_your_consultation_now') : t('continue')} onPress={onContinue} />
      {lacksMedium && <QVButton secondary label={t('backToMenu')} onPress={goHome} />}
    </Page>
  );
}

type FailureProps = {
  /** A text's key, or the server's own words. */
  errorText: string;
  /**
   * Without it there is no button for a new card, and the one for another method takes its place
   * as the primary button.
   */
  onNewCard?: () => void;
  onOtherMethod: () => void;
};

/**
 * An empty errorText falls back to the generic payment error, so the page does not stay without a
 * reason.
 */
export function Failure({ errorText, onNewCard, onOtherMethod }: FailureProps) {
  // Without a number both the contact and the help link are left out. The condition below ends in
  // null because && could hand an empty string to React Native outside a Text.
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
          {t(errorText || 'paymentGenericError')}
        </AnnouncedText>
      </View>
      {onNewCard && <QVButton label={t('addNewCard')} onPress={onNewCard} />}
      <QVButton secondary={Boolean(onNewCard)} label={t('use_another_payment_cta')} onPress={onOtherMethod} />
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
  // The device's bottom inset is added to the page's own padding: an inset of 34 gives 54.
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView bounces={false} contentContainerStyle={[styles.page, { paddingBottom: bottom + 20 }]}>
      {children}
    </ScrollView>
  );
}

/**
 * flexGrow lets a short page fill the screen: the message takes the spare height and pushes the
 * buttons down, while a long page scrolls. The radii are half the sizes, which makes circles: 60
 * for the halo of 120, and 42 for the disc, whose icon of 44 has 20 of padding on either side.
 */
const styles = createStyles({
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
  reason: { color: '$red4' },
  note: { marginTop: 12, padding: 16, borderRadius: 12, backgroundColor: '$gray7' },
  help: { justifyContent: 'center', paddingVertical: 0 },
  centred: { textAlign: 'center' },
});
