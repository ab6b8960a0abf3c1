import { Image } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useLeftConsultation } from '#/consultation/shared/running';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** Floats above the lower edge of a reading page, except while a consultation is waiting. */
export function QVQuestionBanner({ source }: { source?: string }) {
  const isWaiting = useLeftConsultation() !== null;
  const { bottom } = useSafeAreaInsets();
  if (isWaiting) return null;

  const consult = () => {
    showConsultationMediums();
    trackEvent('Sticky CTA Clicked Attribute', { source, variant: Constants.AB_BAANER_HEADER_CTA ?? '' });
  };

  return (
    <Pressable
      testID="question_banner"
      onPress={consult}
      style={({ pressed }) => [styles.pill, { bottom: bottom + 12 }, pressed && styles.pressed]}
    >
      <Image source={require('#/assets/banner_background.png')} style={styles.waves} />
      <QVImage source={pregnancyValue('ic_preg_logo_new', 'ic_logo')} tintColor="white" />
      <Text style={styles.question}>{t('doYouHaveQuestion')}</Text>
      <ForwardArrow color="white" size={20} />
    </Pressable>
  );
}

const styles = createStyles({
  pill: {
    position: 'absolute',
    start: 16,
    end: 16,
    zIndex: 2,
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    overflow: 'hidden',
    borderRadius: 30,
    backgroundColor: '$teal1',
    boxShadow: '0 4px 12px rgba(23, 23, 37, 0.2)',
    paddingHorizontal: 18,
  },
  pressed: { opacity: 0.85 },
  waves: { position: 'absolute', top: 0, start: 0, width: '120%', height: '100%' },
  question: {
    flex: 1,
    paddingVertical: 8,
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$13n',
    lineHeight: 22,
  },
});
