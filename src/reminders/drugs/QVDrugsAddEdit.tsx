import { useLayoutEffect, useState } from 'react';

import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { closeScreen } from '#/ui/frame/closeScreen';
import { Text } from '#/ui/text/Text';
import { DrugForm } from './DrugForm';
import { emptyEntry, entryOf } from './drugEntry';
import { addReminder, reminderEditor } from './saveReminder';

type Params = {
  mode?: 'add' | 'edit';
  /** The reminder to edit. */
  item?: DrugReminder;
  /** Whom a new reminder is for. The member when absent. */
  phr_id?: PhrId;
  /** Ends the edit mode of the list. */
  changeMode?: () => void;
};

export function QVDrugsAddEdit({ navigation, route }: ScreenProps<Params | undefined>) {
  const { mode, phr_id, changeMode, ...params } = route.params ?? {};
  const item = mode === 'edit' ? params.item : undefined;
  const own = useOwnPerson();
  const [edit] = useState(() => item && reminderEditor(item));

  const ownerId = item?.phr_id || phr_id || own?.phr_id;
  usePersonTitle(navigation, t(item ? 'drugsAdd_edit_drug' : 'drugsAdd_add_new_drug'), ownerId);
  useLayoutEffect(
    () => navigation.setOptions({ headerLeft: () => navigationBack2(() => navigation.goBack()) }),
    [navigation],
  );

  const leave = () => {
    closeScreen({ navigation, route });
    changeMode?.();
  };

  return (
    <DrugForm
      start={() => (item ? entryOf(item) : emptyEntry())}
      saveLabel={t(item ? 'save' : 'drugReminderAddEditAddReminderCTA')}
      onSave={edit ?? ((entry) => addReminder(entry, ownerId))}
      onSaved={leave}
    >
      <Text style={styles.description}>{t('drugReminderAddDesc')}</Text>
    </DrugForm>
  );
}

const styles = createStyles({
  description: { marginBottom: 20, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
