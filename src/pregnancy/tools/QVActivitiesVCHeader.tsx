import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { Tabs } from '#/ui/choices/Tabs';

export type ToolGroup = 'MyTools' | 'MyChildTools';

type Props = { value: ToolGroup; onChange: (group: ToolGroup) => void };

/** The switch between the mother's tools, under her name, and her children's. */
export function QVActivitiesVCHeader({ value, onChange }: Props) {
  const firstName = useAppSelector((state) => state.loggedUser?.first_name);
  return (
    <Tabs<ToolGroup>
      tabs={[
        { id: 'MyTools', testID: 'MyTools', label: firstName || t('myTools') },
        { id: 'MyChildTools', testID: 'MyChildTools', label: t('profile_list_my_children') },
      ]}
      selected={value}
      onSelect={onChange}
      labelColor={themeValue('$primaryColor')}
    />
  );
}
