import { View } from 'react-native';
import { openFollowUpPopUp } from '#/consultation/follow_up/sheets/QVFollowUpView';
import { Section, Separator, SmallButton } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import { trackEvent } from '#/core/analytics';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** The follow-up that the member has booked. */
export function ScheduledCard({ consultation }: { consultation: Consultation }) {
  const consultAnotherDoctor = () => {
    popToTop();
    trackEvent('FollowUp with another doctor', { 'Has Shifts': 'Undefined', Status: 'View Scheduled' });
    navigate('QVConsultAnotherDoctor', { preConsultation: consultation });
  };
  const view = () => {
    trackEvent('View appointment clicked', { source: 'Consultations List' });
    openFollowUpPopUp({ consultation, onNewConsultation: consultAnotherDoctor });
  };
  return (
    <Section title={t('followUpScheduledTitle')}>
      <QVConsultationHeader consultation={consultation} showDocInfo isScheduled />
      <SmallButton label={t('followUpViewCta')} onPress={view} />
    </Section>
  );
}

/** The last consultation, when it broke off. */
export function LatestCard({ consultation, onRepeat }: { consultation: Consultation; onRepeat: () => void }) {
  return (
    <Section>
      <QVConsultationHeader consultation={consultation} />
      <Separator />
      <Text numberOfLines={3} style={recordStyles.text}>
        {asWritten(consultation.serviceQuestion?.question_body)}
      </Text>
      <View style={styles.warning}>
        <QVImage source="ic_alert_warning_reskin" tintColor={themeValue('$red4')} style={styles.sign} />
        <View style={recordStyles.grow}>
          <Text style={recordStyles.title}>{t('lastConsInfoTitle')}</Text>
          <Text style={recordStyles.text}>{t('lastConsInfoSubTitle')}</Text>
          <Pressable
            onPress={onRepeat}
            style={({ pressed }) => [
              recordStyles.row,
              recordStyles.touchable,
              pressed && recordStyles.pressed,
            ]}
          >
            <Text style={[recordStyles.link, styles.repeat]}>{t('lastConsCompleteNow')}</Text>
          </Pressable>
        </View>
      </View>
    </Section>
  );
}

const styles = createStyles({
  warning: {
    flexDirection: 'row',
    gap: 10,
    padding: 12,
    paddingBottom: 2,
    borderRadius: 12,
    backgroundColor: '$red3',
  },
  sign: { width: 22, height: 22, marginTop: 2 },
  repeat: { flexShrink: 1, color: '$red4', textDecorationLine: 'underline' },
});
