import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { noteNewView } from '#/ui/buttons/underFinger';
import { QVImage } from '#/ui/icons/QVImage';
import { Guard } from '#/ui/status/Guard';
import { AnnouncedText } from '#/ui/text/announcements';
import { useFocusReturn, type Visited } from './useFocusReturn';

type Way = { canGoBack(): boolean; goBack(): void };

/** A screen that breaks offers another try, and a way back of its own: it may have no header. */
export function ScreenGuard({ navigation, children }: { navigation: Way & Visited; children: ReactNode }) {
  useFocusReturn(navigation);
  useEffect(() => navigation.addListener('focus', noteNewView), [navigation]);
  return (
    <Guard fallback={(retry) => <BrokenScreen navigation={navigation} retry={retry} />}>{children}</Guard>
  );
}

function BrokenScreen({ navigation, retry }: { navigation: Way; retry: () => void }) {
  return (
    <View testID="broken_screen" style={styles.screen}>
      <QVImage source="illu_warning" style={styles.picture} />
      <AnnouncedText accessibilityRole="alert" style={styles.text}>
        {t('somethingWrong')}
      </AnnouncedText>
      <QVButton label={t('connectionFailedRetry')} onPress={retry} />
      {navigation.canGoBack() && <QVButton secondary label={t('back')} onPress={() => navigation.goBack()} />}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, justifyContent: 'center', gap: 12, padding: 32, backgroundColor: 'white' },
  picture: { width: 96, height: 96, alignSelf: 'center' },
  text: { marginBottom: 12, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
