import type { PhrId, PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { themeValue } from '#/core/theme/styles';
import { Tabs } from '#/ui/choices/Tabs';
import { isOwnPerson, nameOfOwner } from './relations';
import { personName } from './shortName';

type Props = { selected: PhrId; onSelect: (id: string) => void };

/** A tab for each person of the member's health record whom the edition shows. */
export function PersonTabs({ selected, onSelect }: Props) {
  const persons = useAppSelector((state) => state.loggedUser?.phrs) ?? [];
  return (
    <Tabs
      scrolls
      color={themeValue('$primaryColor2')}
      tabs={persons.map((person) => ({ id: String(person.phr_id), label: labelOf(person) }))}
      selected={String(selected)}
      onSelect={(id) => id !== String(selected) && onSelect(id)}
    />
  );
}

const labelOf = (person: PhrPerson) =>
  isOwnPerson(person) ? nameOfOwner(person) : (personName(person) ?? '');
