import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isDoctorHere, waitTitle } from '#/consultation/shared/waitClock';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVBioAuth } from '#/settings/shared/QVBioAuth';
import { AnnouncedText } from '#/ui/text/announcements';
import { AuthVideo } from './AuthVideo';
import { AuthWelcome } from './AuthWelcome';

/** Covers a locked app until the phone has recognised its owner. */
export function QVOpenAppAuth({ onPress }: { onPress: () => void }) {
  const { bottom } = useSafeAreaInsets();
  const request = useAppSelector((state) => state.consultation);
  return (
    <View style={styles.screen}>
      <AuthVideo />
      <ScrollView contentContainerStyle={styles.content}>
        <AuthWelcome />
        <View style={[styles.panel, { paddingBottom: bottom + 16 }]}>
          {request && isDoctorHere(request) && (
            <AnnouncedText style={styles.doctor}>{t(waitTitle(request, 0))}</AnnouncedText>
          )}
          <QVBioAuth onSuceess={onPress} />
        </View>
      </ScrollView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  content: { flexGrow: 1 },
  doctor: {
    marginTop: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 30,
    textAlign: 'center',
  },
  panel: {
    minHeight: 380,
    justifyContent: 'center',
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    backgroundColor: 'white',
  },
});
