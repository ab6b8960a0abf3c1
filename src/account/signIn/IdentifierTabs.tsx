import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Tabs } from '#/ui/choices/Tabs';

/** What an account is known by. */
export type Identifier = 'mobile' | 'email';

type Props = { selected: Identifier; onSelect: (identifier: Identifier) => void };

export function IdentifierTabs({ selected, onSelect }: Props) {
  return (
    <Tabs
      tabs={[
        { id: 'mobile', label: t('mobileNumber'), testID: 'tab_mobile' },
        { id: 'email', label: t('email'), testID: 'tab_email' },
      ]}
      selected={selected}
      onSelect={onSelect}
      labelColor={themeValue('$primaryColor')}
      style={styles.tabs}
    />
  );
}

const styles = createStyles({
  tabs: { marginBottom: 20, backgroundColor: 'transparent' },
});
