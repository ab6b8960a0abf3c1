import { Fragment, type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate } from '#/core/utils/dates';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { noteNewView } from '#/ui/buttons/underFinger';
import { type KeptForm, KeptFormContext } from '#/ui/hooks/useDraft';
import { QVImage } from '#/ui/icons/QVImage';
import { Guard } from '#/ui/status/Guard';
import { AnnouncedText } from '#/ui/text/announcements';
import { useFocusReturn, type Visited } from './useFocusReturn';

type Way = { canGoBack(): boolean; goBack(): void };

/** A screen that breaks offers another try, and a way back of its own: it may have no header. */
export function ScreenGuard({ navigation, children }: { navigation: Way & Visited; children: ReactNode }) {
  useFocusReturn(navigation);
  useEffect(() => navigation.addListener('focus', noteNewView), [navigation]);
  const [kept, setKept] = useState<KeptForm>();
  const [round, setRound] = useState(0);
  const drop = () => {
    kept?.giveUp();
    setKept(undefined);
    setRound(round + 1);
  };
  return (
    <KeptFormContext value={setKept}>
      {kept && <KeptNotice writtenAt={kept.writtenAt} onDrop={drop} />}
      {/* The form begins once more, with what is on record. */}
      <Fragment key={round}>
        <Guard fallback={(retry) => <BrokenScreen navigation={navigation} retry={retry} />}>{children}</Guard>
      </Fragment>
    </KeptFormContext>
  );
}

/** What stands in a form is no record before it was saved, however well it is remembered. */
function KeptNotice({ writtenAt, onDrop }: { writtenAt?: number; onDrop: () => void }) {
  return (
    <View style={styles.notice}>
      <AnnouncedText style={styles.noticeText}>
        {t('notSavedSince', formatDate(writtenAt, 'D MMMM'))}
      </AnnouncedText>
      <TextButton label={t('draftDiscard')} onPress={onDrop} />
    </View>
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
  notice: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    paddingHorizontal: 20,
    backgroundColor: '$tagBackground',
  },
  noticeText: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  screen: { flex: 1, justifyContent: 'center', gap: 12, padding: 32, backgroundColor: 'white' },
  picture: { width: 96, height: 96, alignSelf: 'center' },
  text: { marginBottom: 12, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
