import { ActivityIndicator, View } from 'react-native';
import { recall } from '#/consultation/shared/recall';
import { trackEvent } from '#/core/analytics';
import { selectTab } from '#/core/navigation';
import type { Consultation, Medium } from '#/core/records/consultations';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Cover } from '#/ui/status/Cover';
import { Text } from '#/ui/text/Text';
import { AskedAt } from './DateAndTime';

/** `reasons` are those of the server's table that call for the medium. */
const MEDIUMS = [
  { medium: 'GSM', icon: 'ic_call_reskin', label: 'voiceCall', reasons: [61, 85] },
  { medium: 'Chat', icon: 'ic_chat_reskin', label: 'chatBtnTitle', reasons: [38, 54, 59] },
] as const;

type Props = { consultation: Partial<Consultation>; title: string };

/** Offers to have a consultation again that did not come to its end. */
export function showConsultationNotComplete(consultation: Partial<Consultation>, title: string): void {
  QVActionSheet.show({
    customView: <QVActionSheetConsultationNotComplete consultation={consultation} title={title} />,
  });
}

function QVActionSheetConsultationNotComplete({ consultation, title }: Props) {
  const { consultation_id: consultationId, date_added, memberServiceReason, serviceReason } = consultation;
  const close = useCloseSheet();

  const reasonIds = (memberServiceReason ?? serviceReason ?? []).map(({ reason_id }) => Number(reason_id));
  const calledFor = MEDIUMS.filter(({ reasons }) => reasons.some((id) => reasonIds.includes(id)));
  const offered = calledFor.length > 0 ? calledFor : MEDIUMS;
  const colors =
    calledFor.length === 0 && isPregnancyApp()
      ? { GSM: themeValue('$primaryColor'), Chat: themeValue('$primaryColor2') }
      : { GSM: themeValue('$teal1'), Chat: themeValue('$primaryColor') };
  const isPair = offered.length > 1;

  const [repeat, isBusy] = useAction(async (medium: Medium) => {
    if (consultationId === undefined) return;
    selectTab('QVCallDoctorTab');
    track('Repeated');
    const repeating = recall({ consultationId, medium });
    if (medium === 'Chat') close();
    await repeating.finally(close);
  });

  const dismiss = () => {
    track('Cancelled');
    close();
  };

  return (
    <View style={styles.sheet}>
      <QVImage source="ic_new_bottom_bar_phone" tintColor={themeValue('$primaryColor')} style={styles.icon} />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {date_added && <AskedAt moment={date_added} />}
      <Text style={styles.body}>{t('lastConsCallCompleteRepeatDesc')}</Text>
      <View style={styles.mediums}>
        {offered.map(({ medium, icon: mark, label }) => (
          <Pressable
            key={medium}
            accessibilityLabel={t(label)}
            onPress={() => repeat(medium)}
            style={({ pressed }) => [
              styles.medium,
              isPair ? { backgroundColor: colors[medium] } : styles.wide,
              pressed && styles.pressed,
            ]}
          >
            <QVImage source={mark} tintColor="white" style={styles.mark} />
            <Text style={styles.label}>{t(label)}</Text>
          </Pressable>
        ))}
      </View>
      <TextButton label={t('recallDismiss')} color={themeValue('$gray3')} onPress={dismiss} />
      {isBusy && (
        <Cover style={styles.busy}>
          <ActivityIndicator aria-label={t('pleaseWait')} size="large" color={themeValue('$primaryColor')} />
        </Cover>
      )}
    </View>
  );
}

function track(Status: string): void {
  trackEvent('Consultation Repeat Submitted', { Platform: device.os, Status });
}

const styles = createStyles({
  sheet: { gap: 8, alignItems: 'center', paddingHorizontal: 20, paddingTop: 16, paddingBottom: 12 },
  icon: { width: 48, height: 48 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  body: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  mediums: { alignSelf: 'stretch', flexDirection: 'row', gap: 12, marginTop: 12 },
  medium: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 14, borderRadius: 12 },
  wide: { flexDirection: 'row', backgroundColor: '$primaryColor' },
  pressed: { opacity: 0.8 },
  mark: { width: 26, height: 26 },
  label: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n' },
  busy: { backgroundColor: 'rgba(255, 255, 255, 0.7)' },
});
