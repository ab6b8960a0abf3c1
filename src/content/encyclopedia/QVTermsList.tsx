import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { ArabicOnlyNotice } from '#/questions/shared/QVArabicOnlyBanner';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { Pressable } from '#/ui/buttons/Pressable';
import { Tabs } from '#/ui/choices/Tabs';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { Text } from '#/ui/text/Text';
import { QVTermsListIndex } from '../shared/QVTermsListIndex';
import { useTypingPause } from '../shared/useTypingPause';
import { SearchBand } from './SearchBand';
import { DRUGS, type ListQuery, type ListRow, PAGE_SIZE, readRows, termTypeNameOf } from './termLists';

const ROW_BEFORE_AD = 3;

const tabsInfo = [
  { kind: 'commercial', label: 'brand_names' },
  { kind: 'drug', label: 'scientific_names' },
] as const;

type Props = ScreenProps<{ termTypeId: number | string; title?: string }>;

/** One list of the encyclopedia. A notice may turn the open screen into another list, which starts afresh. */
export function QVTermsList(props: Props) {
  return <TermsList key={props.route.params.termTypeId} {...props} />;
}

function TermsList({ navigation, route }: Props) {
  const { termTypeId, title = '' } = route.params;
  const termTypeName = termTypeNameOf(termTypeId);
  const isDrugs = Number(termTypeId) === DRUGS;
  const { bottom } = useSafeAreaInsets();

  const [query, setQuery] = useState<ListQuery>({
    kind: isDrugs ? 'commercial' : 'term',
    termTypeId,
    keyword: '',
    letter: '',
  });
  // It is ahead of what the list reads, for a moment.
  const [typed, setTyped] = useState('');
  const [isLoading, setIsLoading] = useState(true);
  const [showMpu, setShowMpu] = useState(Constants.showMPU);

  useEffect(() => {
    trackEvent('Content Viewed', { Platform: device.os, 'Content Type Name': termTypeName });
  }, [termTypeName]);

  const pause = useTypingPause((keyword) => {
    trackEvent('Searched', { Platform: device.os, Keyword: keyword, Source: termTypeName });
    setQuery({ ...query, keyword, letter: '' });
  });
  const type = (text: string) => {
    setTyped(text);
    pause.start(text);
  };

  const chooseLetter = (letter: string) => {
    if (isLoading) return;
    pause.cancel();
    setTyped('');
    setQuery({ ...query, letter, keyword: '' });
  };

  const open = (row: ListRow) => {
    if (row.kind === 'term') navigation.navigate('QVTermDetailsVC', { termId: row.id, termTypeName });
    else navigation.navigate('QVDrugDetailsVC', { drugId: row.id, drugType: row.kind, termTypeName });
  };

  return (
    <View style={styles.screen}>
      <SearchBand
        title={title}
        placeholder={`${t('search_in')} ${title} . . .`}
        value={typed}
        onChangeText={type}
      />
      {isDrugs && (
        <Tabs
          hasShortBar
          tabs={tabsInfo.map((tab) => ({ id: tab.kind, label: t(tab.label) }))}
          selected={query.kind}
          onSelect={(kind) => setQuery({ ...query, kind })}
        />
      )}
      <View style={styles.columns}>
        <QVPaginatedList<ListRow>
          key={JSON.stringify(query)}
          requestCapacity={PAGE_SIZE}
          fetchData={(offset) => readRows(query, offset)}
          isLoading={setIsLoading}
          extraData={showMpu}
          renderItem={({ item, index }) => (
            <>
              <NameRow row={item} onPress={() => open(item)} />
              {showMpu && index === ROW_BEFORE_AD && (
                <QVQelvoraMPU
                  zone_name="terms_list_banner"
                  style={styles.ad}
                  onFailureFN={() => setShowMpu(false)}
                />
              )}
            </>
          )}
          ItemSeparatorComponent={Separator}
          emptyView={<QVNoResult smallStyle title={t('noResultTitle')} />}
          contentContainerStyle={{ paddingBottom: bottom }}
        />
        <QVTermsListIndex selectedLetter={typed ? '' : query.letter} onChange={chooseLetter} />
      </View>
      <ArabicOnlyNotice />
    </View>
  );
}

function NameRow({ row, onPress }: { row: ListRow; onPress: () => void }) {
  return (
    <Pressable
      testID={`${row.kind}_${row.id}`}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={styles.name}>{row.name}</Text>
      {row.name_en ? <Text style={styles.englishName}>{`(${row.name_en})`}</Text> : null}
    </Pressable>
  );
}

function Separator() {
  return <View style={styles.separator} />;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  columns: { flex: 1, flexDirection: 'row' },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 16,
    paddingVertical: 14,
  },
  pressed: { backgroundColor: '$gray8' },
  name: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  englishName: { flexShrink: 1, color: '$gray3', fontSize: '$11n', lineHeight: 22, writingDirection: 'ltr' },
  separator: { height: 1, marginHorizontal: 16, backgroundColor: '$gray7' },
  ad: { marginHorizontal: 0, marginTop: 0 },
});
