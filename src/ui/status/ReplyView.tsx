import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { Reading } from '#/ui/hooks/useReply';
import { EmptySection } from './EmptySection';
import { LoadFailed } from './LoadFailed';
import { QVLoader } from './QVLoader';
import { SignInOffer } from './SignInOffer';
import { Waiting } from './Waiting';

type Props<Data> = {
  reply: Reading<Data>;
  /** The outline of what is on its way, in place of the spinner. */
  placeholder?: ReactNode;
  /** What a list without rows says. */
  empty?: ReactNode;
  children: (data: Data) => ReactNode;
};

/** What was read, or else why there is nothing to show: it is on its way, it failed, or there is none. */
export function ReplyView<Data>({ reply, placeholder, empty, children }: Props<Data>) {
  const { data, isLoading, failure, reload } = reply;

  if (data !== undefined && !(Array.isArray(data) && data.length === 0)) {
    return (
      <View style={styles.content}>
        {children(data)}
        {failure && (
          <View style={styles.roomForBar}>
            <QVLoader visible reloadMode onReload={reload} />
          </View>
        )}
      </View>
    );
  }
  // "Nothing yet" is only said once it is certain: a row may have been added since the last answer.
  if (isLoading && placeholder) return <View style={styles.outline}>{placeholder}</View>;
  if (isLoading) return <Waiting style={[styles.page, styles.middle]} />;
  // An old link or message leads to it, and no other try will find it.
  if (failure?.code === 404) {
    return (
      <Middle>
        <EmptySection icon="ic_report" title={t('noLongerAvailable')} />
      </Middle>
    );
  }
  if (failure) {
    return <Middle>{failure.code === 704 ? <SignInOffer /> : <LoadFailed onRetry={reload} />}</Middle>;
  }
  return <Middle>{empty ?? <EmptySection icon="ic_report" title={t('noResultForNow')} />}</Middle>;
}

/** Scrolls where large letters need more than the screen. */
function Middle({ children }: { children: ReactNode }) {
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.middle}>
      {children}
    </ScrollView>
  );
}

const styles = createStyles({
  content: { flex: 1 },
  // Below the content, where it hides no row.
  roomForBar: { height: 64, backgroundColor: 'white' },
  outline: { flex: 1, padding: 16, backgroundColor: 'white' },
  page: { backgroundColor: 'white' },
  middle: { flexGrow: 1, justifyContent: 'center' },
});
