import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { changedFields } from '#/phr/shared/changedFields';
import { changePerson, readPerson } from '#/phr/shared/changePerson';
import { type MeasureName, measureText } from '#/phr/shared/measures';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { personHeader } from '#/phr/shared/personHeader';
import { QVMeasureField, type QVMeasureFieldHandle } from '#/phr/shared/QVMeasureField';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import type { PhrSectionParams } from '#/phr/types';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { useFieldPlaces } from '#/ui/fields/fieldPlaces';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { useBackButton } from '#/ui/overlays/backButton';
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
  const phrId = (source === 'notification' ? own : (phr ?? own))?.phr_id;
  return phrId ? <Vitals key={phrId} {...props} phrId={phrId} /> : <PersonsAwaited />;
}

function Vitals({ phrId, ...props }: ScreenProps<Params> & { phrId: number }) {
  // A doctor may have asked for the same since the list was read.
  const reply = useReply(() => readPerson(phrId), phrId, { fillsForm: true });
  return <ReplyView reply={reply}>{(person) => <VitalsForm {...props} person={person} />}</ReplyView>;
}

function VitalsForm({ navigation, person }: ScreenProps<Params> & { person: PhrPerson }) {
  const { bottom } = useSafeAreaInsets();
  // Decided when the screen opens, even if the person is read again meanwhile.
  const [shownChoices] = useState(() => vitalChoices(person));
  const [recorded] = useState(() => chosenVitals(person));
  const [chosen, setChosen] = useState(recorded);
  const fields = useRef<Partial<Record<MeasureName, QVMeasureFieldHandle | null>>>({});
  const isChanged = useRef(false);
  const { scrollView, placeOf, show } = useFieldPlaces<MeasureName>();

  const [save, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    const wrong = measures.find(({ name }) => !fields.current[name]?.validate());
    if (wrong) return show(wrong.name);
    const typed = (name: MeasureName) => fields.current[name]?.value() ?? '';

    const start = { height: measureText(person.height), weight: measureText(person.weight), ...recorded };
    const form = { height: typed('height'), weight: typed('weight'), ...chosen };
    const response = await changePerson(person.phr_id, changedFields(start, form));
    if (response.code !== 200) return showAllResponseMessage(response);
    if (navigation.isFocused()) navigation.popToTop();
    showSuccessMessage(response);
  });

  const leave = () => {
    if (isSaving) return;
    if (isChanged.current) askToSave(save, navigation.goBack);
    else navigation.goBack();
  };
  useBackButton(true, leave);
  const pressBack = useEffectEvent(leave);
  const personName = person.name;
  useLayoutEffect(() => {
    navigation.setOptions({
      ...personHeader(t('phr_otherPersonalInfo'), personName),
      headerLeft: () => navigationBack(() => pressBack()),
    });
  }, [navigation, personName]);

  const optionText = (choice: VitalChoice, option = '') => keepingSigns(optionLabel(choice, option, person));
  const choose = (choice: VitalChoice) => {
    const { name, options } = choice;
    QVAlert.show({
      title: t(name),
      showClose: true,
      verticalButtons: options.length > 2,
      buttons: options.map((option) => ({
        label: optionText(choice, option),
        secondary: true,
        selected: option === chosen[name],
        action(close) {
          isChanged.current = true;
          // A second tap takes it back.
          setChosen((before) => ({ ...before, [name]: option === before[name] ? '' : option }));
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
              person={person}
              placeholder={t(name)}
              upperPlaceHolder={`${t(name)} (${t(unit)})`}
              defaultValue={measureText(person[name])}
              onChangeText={() => {
                isChanged.current = true;
              }}
            />
          </View>
        ))}
        {shownChoices.map((choice) => (
          <QVTextField
            key={choice.name}
            editable={false}
            fullBorder
            rightIcon="ic_arrow_down"
            placeholder={t(choice.name)}
            value={optionText(choice, chosen[choice.name])}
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
  return /^[A-Z]/.test(text) ? leftToRight(text) : text;
}

function askToSave(save: () => void, leave: () => void): void {
  const answer = (label: TextKey, follow: () => void, secondary = false) => ({
    label: t(label),
    secondary,
    action(close: () => void) {
      // Closed first: what follows may have something to say in the same place.
      close();
      follow();
    },
  });
  QVAlert.show({
    title: t('saveChangesAlertBody'),
    buttons: [answer('yes', save), answer('no', leave, true)],
  });
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { padding: 20 },
  save: { marginTop: 16 },
});
