import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useTellsOfWeeks } from '#/pregnancy/shared/usePregnancy';
import { TitleBar } from '#/ui/frame/TitleBar';
import { QVActivitiesVCHeader, type ToolGroup } from './QVActivitiesVCHeader';
import { QVPregnancyToolsChild } from './QVPregnancyToolsChild';
import { ToolTiles } from './ToolTiles';

const ownTools = [
  { icon: 'ic_fertilization', label: 'Ovulationcalculator', route: 'QVOvulationCalculator' },
  { icon: 'ic_baby_tool', label: 'Birthdatecalculator', route: 'QVPregnancyDueDateTool' },
  { icon: 'ic_alphabet', label: 'babynames', route: 'QVTrendingNames' },
  { icon: 'ic_baby_products', label: 'Birthsupplies', route: 'QVCheckListTool' },
] as const;
/** Where the home doesn't offer it. */
const calculator = {
  icon: 'ic_new_calculater',
  label: 'pregnancy_calculate_label',
  route: 'QVPregnancyCalculator',
} as const;

/** The tab of the mother's own tools and her children's. A change of the pregnancy brings her own back. */
export function QVPregnancyTools() {
  const pregnancy = useAppSelector((state) => state.pregnancy);
  const [group, setGroup] = useState<ToolGroup>('MyTools');
  const [lastPregnancy, setLastPregnancy] = useState(pregnancy);
  if (pregnancy !== lastPregnancy) {
    setLastPregnancy(pregnancy);
    setGroup('MyTools');
  }

  return (
    <View style={styles.screen}>
      <TitleBar title={t('ToolsPreg')} />
      <QVActivitiesVCHeader value={group} onChange={setGroup} />
      <ScrollView key={group} contentContainerStyle={styles.content}>
        {group === 'MyTools' ? <QVPregnancyToolsMyTools /> : <QVPregnancyToolsChild />}
      </ScrollView>
    </View>
  );
}

function QVPregnancyToolsMyTools() {
  const tools = useTellsOfWeeks() ? ownTools : [...ownTools, calculator];
  const tiles = tools.map(({ icon, label, route }) => ({
    icon,
    label: t(label),
    onPress: () => navigate(route),
  }));
  return <ToolTiles tiles={tiles} />;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  // The raised tab stands in the last points.
  content: { flexGrow: 1, paddingBottom: 32 },
});
