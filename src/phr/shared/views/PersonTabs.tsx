import type { PhrId, PhrPerson } from '#/core/records/health';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { isChild, isOwnPerson } from '#/phr/shared/relations';
import { Tabs } from '#/ui/choices/Tabs';

type Props = { selected: PhrId; onSelect: (id: string) => void };

/** A tab for each person of the member's health record. A mother's edition has only her and her children. */
export function PersonTabs({ selected, onSelect }: Props) {
  const persons = useAppSelector((state) => state.loggedUser?.phrs) ?? [];
  return (
    <Tabs
      scrolls
      color={themeValue('$primaryColor2')}
      tabs={persons
        .filter((person) => !isPregnancyApp() || isOwnPerson(person) || isChild(person))
        .map((person) => ({ id: String(person.phr_id), label: labelOf(person) }))}
      selected={String(selected)}
      onSelect={(id) => id !== String(selected) && onSelect(id)}
    />
  );
}

const labelOf = (person: PhrPerson) => `${isOwnPerson(person) ? `(${t('me')}) ` : ''}${person.name ?? ''}`;
