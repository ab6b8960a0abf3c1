import { useLayoutEffect, useState } from 'react';

import { getDrugReminderData } from '#/core/endpoints';
import { type Course, courseText } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { Prescribed } from '../prescribed/Prescribed';
import { lastPrescribed, readRecommended, sayPrescription } from '../prescribed/recommended';
import { useBrands } from '../shared/findBrand';
import { remindedMedicine } from '../shared/sameMedicine';
import { DrugForm } from './DrugForm';
import { asPrescribedSince, emptyEntry, entryOf, versionOf, withMore } from './drugEntry';
import { addReminder, reminderEditor, showUnread } from './saveReminder';

type Params = {
  mode?: 'add' | 'edit';
  /** The reminder to edit. */
  item?: DrugReminder;
  /** Whom a new reminder is for. The member when absent. */
  phr_id?: PhrId;
  /** What a doctor has prescribed since, for the morning and the evening apart where they differ. */
  prescribed?: Course[];
  /** What else rings for that medicine. */
  others?: DrugReminder[];
  /** Which medicine the doctor has put in the place of the reminder's, or which strength of it. */
  medicine?: string;
  /** Somebody has just said that it is still taken. If another phone has deleted it, a new one takes its place. */
  isTaken?: boolean;
  /** The other alarms of it that are to ring as well, as they have said. */
  beside?: number[];
  /** To choose from, where that of the alarm may have been for the course that is over. */
  amounts?: string[];
  /** How many hours it may need beside its own. */
  more?: number;
  /** The health record has the new dose already. */
  isRecorded?: boolean;
  /** Ends the edit mode of the list. */
  changeMode?: () => void;
};

export function QVDrugsAddEdit(props: ScreenProps<Params | undefined>) {
  const { mode, item } = props.route.params ?? {};
  if (mode !== 'edit' || !item) return <ReminderForm {...props} />;
  return <KnownReminder {...props} opened={item} />;
}

function KnownReminder({ opened, ...props }: ScreenProps<Params | undefined> & { opened: DrugReminder }) {
  const id = opened.qvo_drug_reminder_id;
  const { isTaken } = props.route.params ?? {};
  // Its doses may have been changed since the list was read, and the alarm been deleted.
  const reply = useReply(() => getDrugReminderData({ id }), id, {
    fillsForm: true,
    onFailure(response) {
      if (response.code !== 404) return;
      showUnread(response);
      if (!isTaken) closeScreen(props);
    },
  });
  if (reply.failure?.code === 404) return isTaken ? <ReminderForm {...props} former={opened} /> : null;
  return (
    <ReplyView reply={reply}>
      {(item) => (
        <ReminderForm
          {...props}
          key={versionOf(item)}
          item={item}
          onChangedElsewhere={(now) => reply.update(() => now)}
        />
      )}
    </ReplyView>
  );
}

type FormProps = ScreenProps<Params | undefined> & {
  item?: DrugReminder;
  /** The deleted one that a new one is like. */
  former?: DrugReminder;
  onChangedElsewhere?: (now: DrugReminder) => void;
};

function ReminderForm({ navigation, route, item, former, onChangedElsewhere }: FormProps) {
  const { phr_id, prescribed, others, medicine, isTaken, beside, amounts, more, isRecorded, changeMode } =
    route.params ?? {};
  const own = useOwnPerson();
  const like = item ?? former;
  const [edit] = useState(() => item && reminderEditor(item, onChangedElsewhere, isRecorded));

  const ownerId = like?.phr_id || phr_id || own?.phr_id;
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
      // What was begun over other doses than it has now is out of date.
      subject={
        item
          ? [item.qvo_drug_reminder_id, versionOf(item), JSON.stringify(prescribed), medicine].join()
          : `of ${former?.qvo_drug_reminder_id ?? ownerId}`
      }
      phrId={ownerId}
      known={item}
      isChosen={(other) => beside?.includes(other.qvo_drug_reminder_id) ?? false}
      start={() => {
        const known = like ? entryOf(like) : emptyEntry();
        const entry = {
          ...known,
          ...(amounts && {
            times: withMore(
              known.times.map((row) => ({ ...row, quantity: '' })),
              more,
            ),
            quantities: amounts,
          }),
          ...(medicine && { name: medicine, drugId: null }),
          // With its last day left as it is, it would not go on.
          ...(isTaken && like?.end_date && isoDay(like.end_date) <= isoDay() && { end_date: '' }),
        };
        return prescribed ? asPrescribedSince(entry, prescribed, ownerId, others) : entry;
      }}
      saveLabel={t(item ? 'save' : 'drugReminderAddEditAddReminderCTA')}
      onSave={edit ?? addReminder}
      onSaved={leave}
    >
      <Text style={styles.description}>{t('drugReminderAddDesc')}</Text>
      {prescribed && (
        <Prescribed lines={[...(medicine ? [leftToRight(medicine)] : []), ...prescribed.map(courseText)]} />
      )}
      {!prescribed && like && <LastPrescribed reminder={like} />}
    </DrugForm>
  );
}

/** Who changes an alarm, or says that its medicine is still taken, may go on with the first dose of several. */
function LastPrescribed({ reminder }: { reminder: DrugReminder }) {
  const { phr_id } = reminder;
  const { data = [] } = useReply(() => readRecommended(phr_id), phr_id);
  const prescribed = useBrands([remindedMedicine(reminder)]).flatMap((one) => lastPrescribed(one, data));
  return <Prescribed lines={sayPrescription(prescribed)} />;
}

const styles = createStyles({
  description: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
