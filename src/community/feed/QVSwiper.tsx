import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { Tabs } from '#/ui/choices/Tabs';
import { type ListId, pisTabs } from './lists';

type Props = { selected: ListId; onSelect: (id: ListId) => void; isEnabled: boolean };

/** Chooses one of the community's lists. */
export function QVSwiper({ selected, onSelect, isEnabled }: Props) {
  return (
    <Tabs
      tabs={pisTabs.map(({ id, label, icon }) => ({ id, label: t(label), icon, testID: `tab${id}` }))}
      selected={selected}
      onSelect={(id) => isEnabled && onSelect(id)}
      labelColor={themeValue('$primaryColor')}
    />
  );
}
