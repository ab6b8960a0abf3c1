import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { navigate, popToTop } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { deployment } from '#/core/settings/deployment';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { look } from '../ToolPage';

/** From so many points on, a depression is likely enough for the mental-health line. */
const THRESHOLD = 3;

const notes = [
  'DepressionResultNote1',
  'DepressionResultNote2',
  'DepressionResultNote3',
  'DepressionResultNote4',
  'DepressionResultNote5',
  'DepressionResultNote6',
] as const;

export function SelfTestResult({ total }: { total: number }) {
  const askForHelp = () => {
    trackEvent('Consult Doctor Clicked', { result: total });
    if (total < THRESHOLD) showConsultationMediums();
    else navigate('QVWebView', { url: supportPage() });
  };

  return (
    <>
      <Text style={styles.total}>{counted('pointsCounted', total)}</Text>
      <View style={[look.row, styles.warning]}>
        <QVImage source="ic_alert_warning" tintColor={themeValue('$red4')} style={styles.icon} />
        <Text style={[look.text, look.grow]}>{t('DepressionNote')}</Text>
      </View>
      <View style={look.choices}>
        <Text style={look.title}>{t('DepressionNote2')}</Text>
        {notes.map((note) => (
          <View key={note} style={styles.note}>
            <View style={styles.bullet} />
            <Text style={[look.text, look.grow]}>{inReadingOrder(t(note))}</Text>
          </View>
        ))}
      </View>
      <QVButton label={t('doctorFollowupCTA')} onPress={askForHelp} />
      <QVButton secondary label={t('Back2')} onPress={popToTop} />
    </>
  );
}

/** The landing page is that of the production site in every build. */
function supportPage(): string {
  return Constants.MENTAL_HEALTH_VARIANT?.toLowerCase() === 'b'
    ? `https://${deployment.webSiteHost}/landing-pages/psychology`
    : deployment.mentalHealthChatLink;
}

const styles = createStyles({
  total: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: 36, lineHeight: 44 },
  warning: { padding: 12, borderRadius: 12, backgroundColor: '$red3' },
  icon: { width: 24, height: 24 },
  note: { flexDirection: 'row', gap: 10 },
  bullet: { width: 6, height: 6, marginTop: 11, borderRadius: 3, backgroundColor: '$primaryColor' },
});
