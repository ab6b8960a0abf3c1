/*
 * Takes a reading from one of two inputs, warns if it is dangerous, saves it and closes the
 * screen. The input hands its answer to save, which works in a fixed order: advice first, then the
 * request, and only after a success the person's weight, the tracking event, the chat's callback,
 * closing and the spoken notice. A failed request ends before all of these, so the screen stays
 * open with what was typed.
 */
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { addPhrLabResults } from '#/core/endpoints/health';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { changePerson } from '#/phr/shared/changePerson';
import { usePerson } from '#/phr/shared/usePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { isPregnant } from '#/pregnancy/shared/isPregnant';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { readingAdvice, showAdvice } from '#/programmes/shared/readingAdvice';
import { isBloodPressure } from '#/programmes/shared/trackers';
import { isWeight } from '#/programmes/shared/weight';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { announce } from '#/ui/text/announcements';
import { look } from '../look';
import { dayAfter } from '../readings';
import type { EntryParams, ReadingAnswer } from './entryParams';
import { QVHypertensionNumeric, QVNumericTrackWithStatus } from './inputs';

/** Takes one reading of one person, dated today. */
export function QVAddNewTrack({ navigation, route }: ScreenProps<EntryParams>) {
  const { phrId, qvo_lab_id, labToShow, unit, fromChat, onComplete, stopLoader } = route.params;
  const person = usePerson(phrId);
  const Input = isBloodPressure(qvo_lab_id) ? QVHypertensionNumeric : QVNumericTrackWithStatus;

  // Going back without a reading has to release the chat, which otherwise gets no answer. After a
  // save, onComplete does that instead.
  useBlueBar(navigation, t('trackers'), () => {
    if (fromChat) stopLoader?.();
    navigation.goBack();
  });
  usePersonTitle(navigation, t('trackers'), phrId);

  // An array is a blood pressure: ['120', '80'] becomes the result "120/80" and carries no
  // condition. Any other answer is an object with a value and its condition's tag_id.
  const [save, isSaving] = useAction(async (answer: ReadingAnswer) => {
    const reading = {
      unit,
      ...(Array.isArray(answer)
        ? { result: answer.join('/') }
        : { result: answer.value, condition_tag_id: answer.tag_id }),
    };
    // Before the server answers: a line may be slow, or dead.
    const advice = readingAdvice(reading, isPregnant(person));
    // Not awaited, so the request goes out while the advice is on the screen.
    if (advice) showAdvice(advice);
    const response = await addPhrLabResults({
      ...reading,
      qvo_lab_id,
      phr_id: phrId,
      lab_date: dayAfter(0),
    });
    if (response.code !== 200) {
      const error = getErrorMsg(response);
      // It may have been answered meanwhile, and is there all the same.
      return advice ? showAdvice(advice, error) : QVAlert.show({ title: error, style: styles.alertButton });
    }

    // A doctor is told what stands in the record.
    if (isWeight(labToShow) && !Array.isArray(answer)) changePerson(phrId, { weight: answer.value });

    trackEvent('Tracker Reading Logged', { Platform: device.os, 'lab name': labToShow.lab_test_message });
    // The chat gets the answer in the shape the input gave, so a pressure arrives as two strings
    // and not as "120/80".
    if (fromChat) onComplete?.(answer);
    closeScreen({ navigation, route });
    // Whoever heard nothing would enter it once more.
    announce(t('readingSaved'));
  });

  return (
    <View style={[look.page, styles.page]}>
      {/* What was typed for one person or tracker never stays for another. */}
      <Input key={`${phrId} ${qvo_lab_id}`} item={route.params} isSaving={isSaving} onAddAnswer={save} />
    </View>
  );
}

const styles = createStyles({ page: { paddingHorizontal: 20 }, alertButton: { backgroundColor: '$blue6' } });
