/*
 * Lists the pregnancies of the person in the route params, page by page. QVPaginatedList asks for
 * more by offset, which is turned into the page number that the endpoint takes, and each item is
 * drawn from the lines that pregnancyLines makes of it. Without a person no request is made.
 */
import { View } from 'react-native';

import { getPregnancyHistory } from '#/core/endpoints';
import type { Pregnancy } from '#/core/records/pregnancy';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { NoPerson } from '#/phr/shared/views/NoPerson';
import type { PhrSectionParams } from '#/phr/types';
import { QVImage } from '#/ui/icons/QVImage';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { EmptySection } from '#/ui/status/EmptySection';
import { Text } from '#/ui/text/Text';
import { pregnancyLines } from './pregnancyLines';

/**
 * The page is worked out from this size, so the list's capacity and the request must both use it.
 * Offset 0 gives page 1 and offset 20 gives page 2. An offset inside a page is rounded up: 35
 * gives page 3, so that the rows of page 2 are not fetched twice.
 */
const PAGE_SIZE = 20;

/** The pregnancies of one person. */
export function QVPhrPregnancyHistory({ navigation, route }: ScreenProps<PhrSectionParams>) {
  const { phrId } = route.params;
  // This hook stands before the early return, because hooks must run in the same order on every
  // render; it therefore has to take a missing id too.
  usePersonTitle(navigation, t('phr_pregnancy_history'), phrId);

  if (!phrId) return <NoPerson navigation={navigation} />;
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
      emptyView={
        <EmptySection
          icon="ic_new_pregnant"
          title={t('phr_empty_pregnancy_history_title')}
          text={t('phr_empty_pregnancy_history_sub_title')}
        />
      }
      style={styles.list}
    />
  );
}

function PregnancyRow({ pregnancy }: { pregnancy: Pregnancy }) {
  // The first line is the state and gets the bold style; the rest are details. The details are
  // keyed by their own text, so two equal lines in one pregnancy would clash.
  const [state, ...details] = pregnancyLines(pregnancy);
  return (
    <View style={styles.row}>
      <View style={styles.tile}>
        <QVImage source="ic_new_pregnant" tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <View style={styles.texts}>
        <Text style={styles.state}>{state}</Text>
        {details.map((line) => (
          <Text key={line} style={styles.detail}>
            {line}
          </Text>
        ))}
      </View>
    </View>
  );
}

function Line() {
  return <View style={styles.line} />;
}

const styles = createStyles({
  list: { backgroundColor: 'white' },
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 20, paddingVertical: 16 },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  icon: { width: 22, height: 22 },
  texts: { flex: 1 },
  state: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28, marginBottom: 4 },
  detail: { color: '$gray2', fontSize: '$13n', lineHeight: 26 },
  line: { height: 1, marginHorizontal: 20, backgroundColor: '$gray6' },
});
