import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { recall } from '#/consultation/shared/recall';
import type { Consultation } from '#/core/records/consultations';
import { updateModalView } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useAction } from '#/ui/hooks/useAction';
import { useBackButton } from '#/ui/overlays/backButton';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';

type Props = {
  consultation: Consultation;
  /** Seconds. */
  duration: number;
  /** The member wants no new call. */
  onDecline: () => void;
};

/** Offers to repeat a call that ended too early. */
export function QVRecallPopUp({ consultation, duration, onDecline }: Props) {
  const { consultation_id: consultationId, location: doctor } = consultation;
  const dispatch = useAppDispatch();
  const { top, bottom } = useSafeAreaInsets();

  const [requestCall, isRequesting] = useAction(async () => {
    await recall({ consultationId });
    dispatch(updateModalView(null));
  });

  const decline = () => {
    if (isRequesting) return;
    onDecline();
    dispatch(updateModalView(null));
  };
  // Otherwise the key would close screens that nobody sees.
  useBackButton(true, decline);

  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: bottom }]}>
      <DarkStatusBar />
      <View style={styles.half}>
        <View style={styles.disc}>
          <DoctorPhoto image={doctor?.avatar} size={120} />
        </View>
        <Text style={styles.name}>{doctor?.name}</Text>
        {doctor?.country?.name ? <Text style={styles.small}>{doctor.country.name}</Text> : null}
        <Text style={styles.small}>
          {`${t('durationOfCall')}: ${counted('minutesCounted', Math.floor(duration / 60))} ${counted('secondsCounted', Math.floor(duration % 60))}`}
        </Text>
      </View>
      <View style={styles.half}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('recallTitle')}
        </Text>
        <Text style={styles.message}>{t('recallMessage')}</Text>
        <QVButton label={t('recallTryAgain')} onPress={requestCall} />
        <TextButton testID="recallRate" label={t('recallRate')} onPress={decline} />
      </View>
      <QVLoader visible={isRequesting} />
    </View>
  );
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  half: { flex: 1, justifyContent: 'center', gap: 4, paddingHorizontal: 20 },
  disc: {
    alignSelf: 'center',
    marginTop: 32,
    marginBottom: 12,
    padding: 6,
    borderRadius: 66,
    backgroundColor: 'white',
    boxShadow: '0 2px 12px rgba(23, 23, 37, 0.12)',
  },
  name: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  small: { color: '$gray3', fontSize: '$13n', lineHeight: 22, textAlign: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 34, textAlign: 'center' },
  message: { marginBottom: 24, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
