import { View } from 'react-native';

import { t } from '#/core/text/translate';
import type { Reading } from '#/ui/hooks/useReply';
import { QVPlaceholder } from '#/ui/status/QVPlaceholder';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { Specimen } from './Specimen';

const states: Record<string, Partial<Reading<string[]>> & { outlined?: boolean }> = {
  loading: { isLoading: true },
  'loading, with an outline': { isLoading: true, outlined: true },
  failed: { failure: { code: 500 } },
  'a guest': { failure: { code: 704 } },
  empty: { data: [] },
  'read, and failed when read again': { data: ['phr_drugs', 'phr'], failure: { code: 500 } },
};

export function ReplyViewSection() {
  return Object.entries(states).map(([name, { outlined, ...state }]) => (
    <Specimen key={name} name={name}>
      <View style={{ minHeight: 160 }}>
        <ReplyView
          reply={{ isLoading: false, reload() {}, ...state }}
          placeholder={outlined && <QVPlaceholder />}
        >
          {(rows) => rows.map((row) => <Text key={row}>{t(row)}</Text>)}
        </ReplyView>
      </View>
    </Specimen>
  ));
}
