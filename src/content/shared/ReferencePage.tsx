import { type ReactNode, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Constants } from '#/core/settings/constants';
import { createStyles } from '#/core/theme/styles';
import type { Reading } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { QVContentMediumsHeader } from './QVContentMediumsHeader';
import { QVQuestionBanner } from './QVQuestionBanner';

const ROOM_FOR_BANNER = 84;

type Props<Page> = {
  reply: Reading<Page>;
  title: string;
  /** For the analytics of the header's cards. */
  source?: string;
  /** Lets the remote configuration put the floating banner in the place of the header's cards. */
  banner?: { source?: string };
  children: (page: Page) => ReactNode;
};

/** The frame of the page of a term, a drug, a lab test or a diet, with its way to a doctor. */
export function ReferencePage<Page>({ reply, title, source, banner, children }: Props<Page>) {
  const [ABExp] = useState(Constants.AB_BAANER_HEADER_CTA);
  const floats = banner !== undefined && ABExp?.toLowerCase() === 'a';
  const paddingBottom = useSafeAreaInsets().bottom + (floats ? ROOM_FOR_BANNER : 16);
  return (
    <View style={styles.screen}>
      <QVContentMediumsHeader title={title} source={source} hide={floats} />
      <ReplyView reply={reply}>
        {(page) => (
          <View style={styles.screen}>
            <ScrollView contentContainerStyle={[styles.column, { paddingBottom }]}>
              {children(page)}
            </ScrollView>
            {floats && <QVQuestionBanner source={banner.source} />}
          </View>
        )}
      </ReplyView>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  column: { padding: 16 },
});
