/*
 * Shows the chosen relation in a field that can't be typed in, and opens an action sheet to choose
 * another. The relation types come from the store; while there are none, the member's record is
 * read, once on mounting and again on a press. The choice goes to the parent through `onChoose`,
 * and the parent hands it back as `relation`.
 */
import { type Ref, useEffect } from 'react';
import type { PhrPerson, PhrRelationType } from '#/core/records/health';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Props = {
  ref: Ref<QVTextFieldHandle>;
  relation: PhrPerson['phr_relation_type_id'];
  onChoose: (relation: number) => void;
};

/** Asks how a person is related to the member. The server names the relations. */
export function RelationField({ ref, relation, onChoose }: Props) {
  const types = useAppSelector((state) => state.loggedUser?.phrRelationTypes) ?? [];
  const isKnown = types.length > 0;
  // Depends on the flag and not on `types`, because the `[]` fallback is a new array on each
  // render and would start a read each time.
  useEffect(() => {
    if (!isKnown) readMember();
  }, [isKnown]);

  const choose = async () => {
    if (isKnown) return offer(types, onChoose);
    const response = await readMember();
    if (response.code !== 200) return showAllResponseMessage(response);
    // Uses the reply itself, since `types` is still the empty list of the render in which the
    // press happened.
    offer(response.data?.phrRelationTypes ?? [], onChoose);
  };

  // Both ids are compared as text, so a stored "6" matches the type 6. Without a match the value
  // is undefined.
  const chosen = types.find((type) => String(type.phr_relation_type_id) === String(relation));
  return (
    <QVTextField
      ref={ref}
      editable={false}
      mandatory
      rightIcon="ic_arrow_down"
      placeholder={t('phr_relationType')}
      value={chosen?.name}
      onPress={choose}
    />
  );
}

function offer(types: PhrRelationType[], onChoose: Props['onChoose']): void {
  QVActionSheet.show({
    title: t('phr_relationType'),
    showCancel: true,
    buttons: types.map(({ name, phr_relation_type_id }, position) => ({
      testID: `item_${position}`,
      label: name,
      // The sheet is closed before the parent hears of the choice, so whatever the parent does
      // next happens with the sheet already told to close.
      action(close) {
        close();
        onChoose(phr_relation_type_id);
      },
    })),
  });
}
