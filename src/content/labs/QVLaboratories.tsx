import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getLaboratoriesPanels, getLaboratoriesSearch } from '#/core/endpoints/content';
import type { FoundLab, LabPanel } from '#/core/records/encyclopedia';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { toggled } from '#/core/utils/lists';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { SearchBand } from '../encyclopedia/SearchBand';
import { useTypingPause } from '../shared/useTypingPause';
import { LabRow, PanelRow } from './labRows';

const PANELS_A_PAGE = 50;
const HITS_A_PAGE = 20;

const pageQuery = (offset: number, size: number) => ({ page: pageAt(offset, size), 'per-page': size });

/** The lab tests in their panels, or those that a search has found. */
export function QVLaboratories({ navigation, route }: ScreenProps<{ title?: string } | undefined>) {
  const [typed, setTyped] = useState('');
  const [q, setQ] = useState('');
  const [openPanels, setOpenPanels] = useState<number[]>([]);
  const pause = useTypingPause(setQ);
  const paddingBottom = useSafeAreaInsets().bottom + 16;

  const type = (text: string) => {
    setTyped(text);
    pause.start(text);
  };
  const open = (labId: number) => navigation.navigate('QVLabDetailsVC', { labId });
  const emptyView = <QVNoResult title={t('noResultTitle')} />;

  return (
    <View style={styles.screen}>
      <SearchBand
        title={route.params?.title}
        placeholder={t('search_for_lab')}
        value={typed}
        onChangeText={type}
      />
      {q ? (
        <QVPaginatedList<FoundLab>
          key={q}
          requestCapacity={HITS_A_PAGE}
          fetchData={(offset) => getLaboratoriesSearch({ q, ...pageQuery(offset, HITS_A_PAGE) })}
          renderItem={({ item }) => (
            <LabRow
              id={item.id}
              name={html2Plain(item.title_ar)}
              englishName={item.title_en ? `(${html2Plain(item.title_en)})` : ''}
              isStacked
              isUnderlined
              onOpen={open}
            />
          )}
          emptyView={emptyView}
          contentContainerStyle={{ paddingBottom }}
        />
      ) : (
        <QVPaginatedList<LabPanel>
          requestCapacity={PANELS_A_PAGE}
          fetchData={(offset) =>
            getLaboratoriesPanels({ sort: 'order', expand: 'labs', ...pageQuery(offset, PANELS_A_PAGE) })
          }
          extraData={openPanels}
          renderItem={({ item }) => (
            <PanelRow
              panel={item}
              isOpen={openPanels.includes(item.panel_id)}
              onToggle={() => setOpenPanels((ids) => toggled(ids, item.panel_id))}
              onOpenLab={open}
            />
          )}
          emptyView={emptyView}
          contentContainerStyle={{ paddingBottom }}
        />
      )}
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
