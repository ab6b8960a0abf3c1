import { useState } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { createLactationReminder } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { KindOfMilk } from '#/core/records/reminders';
import type { ScreenProps } from '#/core/routes';
import { isTaken } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVTextField } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useGrown } from '#/ui/hooks/useGrown';
import { QVImage } from '#/ui/icons/QVImage';
import { askToRing } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { alarmWasSet } from '../answers';
import { kindText } from './kindText';

const kinds = [
  { kind: 'breast feeding', icon: 'ic_mom_milk', chosenIcon: 'ic_normal_lactation_checked' },
  { kind: 'bottle feeding', icon: 'ic_milk_bottleNewTwo', chosenIcon: 'ic_bottle_milk_checked' },
] as const;

type Params = { phr_id: PhrId };

export function QVAddLactationAlarm({ navigation, route }: ScreenProps<Params>) {
  const { phr_id } = route.params;
  usePersonTitle(navigation, t('lactationAlarm'), phr_id);
  const [kind_of_milk, setKind] = useState<KindOfMilk>();
  const [time, setTime] = useState('');

  const [save, isSaving] = useAction(async () => {
    if (!kind_of_milk) return QVAlert.show({ body: t('lactation_kind_is_required') });
    if (!time) return QVAlert.show({ body: t('lactation_time_is_required') });
    const response = await createLactationReminder({ phr_id, time, kind_of_milk, amount: '', status: 1 });
    if ('earlier' in response || !isTaken(response)) return showAllResponseMessage(response);
    alarmWasSet('lactationReminder', response.data?.id);
    if (await askToRing()) QVAlert.show({ body: t('successAlert') });
    trackEvent('Lactation Alarm Added', { TypeOfMilk: kind_of_milk });
    closeScreen({ navigation, route });
  });

  const flexBasis = useGrown(110);
  return (
    <View style={styles.screen}>
      <StepFrame actions={<QVButton label={t('addAlarm')} loading={isSaving} onPress={save} />}>
        <Text style={styles.description}>{t('addLactationDesc')}</Text>
        <View accessibilityRole="radiogroup" style={styles.tiles}>
          {kinds.map(({ kind, icon, chosenIcon }) => {
            const isChosen = kind === kind_of_milk;
            return (
              <Pressable
                key={kind}
                accessibilityRole="radio"
                aria-checked={isChosen}
                onPress={() => setKind(kind)}
                style={({ pressed }) => [
                  styles.tile,
                  { flexBasis },
                  isChosen && styles.chosen,
                  pressed && styles.pressed,
                ]}
              >
                <QVImage
                  source={isChosen ? chosenIcon : icon}
                  tintColor={isChosen ? 'white' : themeValue('$primaryColor')}
                  style={{ size: 44 }}
                />
                <Text style={[styles.label, isChosen && styles.chosenLabel]}>{kindText(kind)}</Text>
              </Pressable>
            );
          })}
        </View>
        <QVTextField
          type="time"
          testID="feedingTime"
          placeholder={t('lactationTime')}
          showInBoxPlaceHolder={false}
          label="00:00:00"
          onChangeText={setTime}
        />
      </StepFrame>
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, paddingHorizontal: 20 },
  description: { marginVertical: 20, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, marginBottom: 24 },
  tile: {
    flex: 1,
    maxWidth: '100%',
    minHeight: 120,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  chosen: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  pressed: { opacity: 0.7 },
  label: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
  chosenLabel: { color: 'white' },
});
