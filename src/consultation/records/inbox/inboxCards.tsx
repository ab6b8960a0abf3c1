import { View } from 'react-native';
import { Section, Separator } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import type { Consultation } from '#/core/records/consultations';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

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
