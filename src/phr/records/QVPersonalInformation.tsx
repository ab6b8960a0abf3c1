/*
 * Lets the measures and vital choices of one person be viewed and changed. The outer component
 * picks the person, the next one reads that person's record anew, and the form is mounted with the
 * result, so its fields start from fresh values. The recorded values are kept beside the edited
 * ones; the difference between them decides what is sent and whether leaving asks first. Measures
 * are typed, while the other vitals are picked in an alert, and both end up in the same form
 * state.
 */
import { useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { typedNumber } from '#/core/utils/numbers';
import { changedFields } from '#/phr/shared/changedFields';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { type MeasureName, measureText } from '#/phr/shared/measures';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { QVMeasureField, type QVMeasureFieldHandle } from '#/phr/shared/views/QVMeasureField';
import type { PhrSectionParams } from '#/phr/types';
import { QVButton } from '#/ui/buttons/QVButton';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { useBackCheck } from '#/ui/hooks/useBackCheck';
import { useFields } from '#/ui/hooks/useFields';
import { useReply } from '#/ui/hooks/useReply';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage, showSuccessMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { ReplyView } from '#/ui/status/ReplyView';
import { leftToRight } from '#/ui/text/leftToRight';
import { chosenVitals, measures, optionLabel, type VitalChoice, vitalChoices } from './vitals';

type Params = PhrSectionParams & { source?: string };

/** A person's height, weight and blood type, and the habits of adults. */
export function QVPersonalInformation(props: ScreenProps<Params>) {
  const { source, phr } = props.route.params;
  const own = useOwnPerson();
  // From a notification the form is about the member, even if the params hold another person.
  // Otherwise the person in the params comes first, and the member is the fallback.
  const phrId = (source === 'notification' ? own : (phr ?? own))?.phr_id;
  // The key mounts everything below anew for another id, so one person's unsaved text can't end up
  // in the form of the next.
  return phrId ? <Vitals key={phrId} {...props} phrId={phrId} /> : <PersonsAwaited />;
}

function Vitals({ phrId, ...props }: ScreenProps<Params> & { phrId: number }) {
  // A doctor may have asked for the same since the list was read.
  const reply = useReply(() => readPerson(phrId), phrId, { fillsForm: true });
  return <ReplyView reply={reply}>{(person) => <VitalsForm {...props} person={person} />}</ReplyView>;
}

function VitalsForm({ navigation, route, person }: ScreenProps<Params> & { person: PhrPerson }) {
  const { bottom } = useSafeAreaInsets();
  // This is the baseline for every comparison below. The measures are brought to the text form
  // that the fields hold, so that an untouched field equals its recorded value.
  const recorded = {
    height: measureText(person.height),
    weight: measureText(person.weight),
    ...chosenVitals(person),
  };
  const [form, change] = useFields(recorded);
  // The measure fields put their handles here as they mount, and saving calls validate through
  // them.
  const fields = useRef<Partial<Record<MeasureName, QVMeasureFieldHandle | null>>>({});
  const { scrollView, placeOf, show } = useFieldPlaces<MeasureName>();
  usePersonTitle(navigation, t('phr_otherPersonalInfo'), person.phr_id);

  // Measures are checked in the order shown, and the first that fails is brought into view with
  // nothing sent. A field without a handle counts as failing, because validate then gives
  // undefined.
  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    const wrong = measures.find(({ name }) => !fields.current[name]?.validate());
    if (wrong) return show(wrong.name);

    // The measures are converted from what was typed before they are compared and sent: "٦٢٫٨٥"
    // goes out as "62.85". The choices are sent as they stand in the form.
    const sent = { ...form, height: typedNumber(form.height), weight: typedNumber(form.weight) };
    const response = await changePerson(person.phr_id, changedFields(recorded, sent));
    // With any other code the form stays open and keeps what was entered, so saving can be tried
    // again.
    if (response.code !== 200) return showAllResponseMessage(response);
    // What a message came over stays, as does what has opened above the form.
    const isOver = route.params.source === 'notification' || !navigation.isFocused();
    if (isOver) closeScreen({ navigation, route });
    else navigation.popToTop();
    showSuccessMessage(response);
  });

  // This compares the raw text of the form, unlike saving, which compares the converted numbers.
  const isChanged = Object.keys(changedFields(recorded, form)).length > 0;
  // The check is off while saving, since a successful save closes the screen while the form still
  // differs from the baseline, and would otherwise be stopped by this question.
  useBackCheck(isChanged && !isSaving, (leave) =>
    QVAlert.show({
      title: t('saveChangesAlertBody'),
      buttons: [
        {
          label: t('yes'),
          // Saving from here takes the same path as the button, validation included, so a wrong
          // measure keeps the screen open.
          action(close) {
            close();
            save();
          },
        },
        {
          label: t('no'),
          secondary: true,
          // Calling leave lets the interrupted departure go on, and the changes are dropped.
          action(close) {
            close();
            leave();
          },
        },
      ],
    }),
  );

  // A vital that has no value yet is looked up as an empty option, so the label function always
  // gets a string.
  const optionText = (choice: VitalChoice, option = '') => keepingSigns(optionLabel(choice, option, person));
  // Picking an option changes the form alone; nothing is sent before saving. The current value is
  // marked, and more than two options are stacked vertically.
  const choose = (choice: VitalChoice) => {
    const { name, options } = choice;
    QVAlert.show({
      title: t(name),
      showClose: true,
      verticalButtons: options.length > 2,
      buttons: options.map((option) => ({
        label: optionText(choice, option),
        secondary: true,
        selected: option === form[name],
        action(close) {
          change({ [name]: option });
          close();
        },
      })),
    });
  };

  return (
    <View style={styles.screen}>
      <KeyboardScrollView
        ref={scrollView}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
      >
        {measures.map(({ name, unit }) => (
          <View key={name} {...placeOf(name)}>
            <QVMeasureField
              ref={(handle) => {
                fields.current[name] = handle;
              }}
              name={name}
              placeholder={t(name)}
              upperPlaceHolder={`${t(name)} (${t(unit)})`}
              defaultValue={form[name]}
              onChangeText={(text) => change({ [name]: text })}
            />
          </View>
        ))}
        {vitalChoices(person).map((choice) => (
          <QVTextField
            key={choice.name}
            editable={false}
            rightIcon="ic_arrow_down"
            placeholder={t(choice.name)}
            value={optionText(choice, form[choice.name])}
            onPress={() => choose(choice)}
          />
        ))}
        <QVButton label={t('profile_save_btn')} onPress={save} containerStyle={styles.save} />
      </KeyboardScrollView>
      <QVLoader visible={isSaving} />
    </View>
  );
}

/** In Arabic the sign of "A+" would move to its other side. */
function keepingSigns(text: string): string {
  // Only text that begins with a Latin capital is wrapped, such as "A+"; an Arabic label passes
  // through as it is.
  return /^[A-Z]/.test(text) ? leftToRight(text) : text;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  save: { marginTop: 16 },
});
