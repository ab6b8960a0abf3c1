import { useLayoutEffect } from 'react';
import { View } from 'react-native';

import { getPregnancyHistory } from '#/core/endpoints';
import type { ScreenProps } from '#/core/routes';
import type { Pregnancy } from '#/core/store/types';
import { createStyles, themeValue } from '#/core/styles';
import { t } from '#/core/translate';
import { QVImage } from '#/ui/QVImage';
import { QVPaginatedList } from '#/ui/QVPaginatedList';
import { Text } from '#/ui/Text';
import { personHeader } from './personHeader';
import { pregnancyLines } from './pregnancyLines';
import type { PhrSectionParams } from './types';

const PAGE_SIZE = 20;

/** The pregnancies of one person. */
export function QVPhrPregnancyHistory({ navigation, route }: ScreenProps<PhrSectionParams>) {
  const { phrId, phr } = route.params;
  const personName = phr?.name;
  useLayoutEffect(
    () => navigation.setOptions(personHeader(t('phr_pregnancy_history'), personName)),
    [navigation, personName],
  );

  if (!phrId) return null;
  return (
    <QVPaginatedList<Pregnancy>
      requestCapacity={PAGE_SIZE}
      fetchData={(offset) =>
        getPregnancyHistory({
          page: Math.ceil(offset / PAGE_SIZE) + 1,
          'per-page': PAGE_SIZE,
          phr_id: phrId,
        })
      }
      renderItem={({ item }) => <PregnancyRow pregnancy={item} />}
      ItemSeparatorComponent={Line}
      emptyView={<NoPregnancies />}
      style={styles.list}
    />
  );
}

function PregnancyRow({ pregnancy }: { pregnancy: Pregnancy }) {
  const [state, ...details] = pregnancyLines(pregnancy);
  return (
    <View style={styles.row}>
      <Text style={styles.state}>{state}</Text>
      {details.map((line) => (
        <Text key={line} style={styles.detail}>
          {line}
        </Text>
      ))}
    </View>
  );
}

function Line() {
  return <View style={styles.line} />;
}

function NoPregnancies() {
  return (
    <View style={styles.empty}>
      <View style={styles.circle}>
        <QVImage source="ic_new_pregnant" tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <Text accessibilityRole="header" style={styles.emptyTitle}>
        {t('phr_empty_pregnancy_history_title')}
      </Text>
      <Text style={styles.emptyText}>{t('phr_empty_pregnancy_history_sub_title')}</Text>
    </View>
  );
}

const styles = createStyles({
  list: { backgroundColor: 'white' },
  row: { paddingHorizontal: 16, paddingVertical: 14 },
  state: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28 },
  detail: { color: '$gray2', fontSize: '$13n', lineHeight: 26 },
  line: { height: 1, marginHorizontal: 16, backgroundColor: '$gray6' },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  circle: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 48,
    backgroundColor: '$tagBackground',
  },
  icon: { width: 48, height: 48 },
  emptyTitle: {
    marginTop: 16,
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 28,
    textAlign: 'center',
  },
  emptyText: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
