import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import { addPhrLabResults, getPhrData } from '#/core/endpoints/health';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { changePerson } from '#/phr/shared/changePerson';
import { usePerson } from '#/phr/shared/usePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { isPregnant, pregnancyOf } from '#/pregnancy/shared/isPregnant';
import { useBlueBar } from '#/programmes/parts/useBlueBar';
import { type Reading, readingAdvice } from '#/programmes/shared/readingAdvice';
import { isBloodPressure } from '#/programmes/shared/trackers';
import { isWeight } from '#/programmes/shared/weight';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAction } from '#/ui/hooks/useAction';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { look } from '../look';
import { dayAfter } from '../readings';
import type { EntryParams, ReadingAnswer } from './entryParams';
import { QVHypertensionNumeric, QVNumericTrackWithStatus } from './inputs';

/** Takes one reading of one person, dated today. */
export function QVAddNewTrack({ navigation, route }: ScreenProps<EntryParams>) {
  const { phrId, qvo_lab_id, labToShow, unit, fromChat, onComplete, stopLoader } = route.params;
  const isMan = usePerson(phrId)?.gender === 'male';
  const Input = isBloodPressure(qvo_lab_id) ? QVHypertensionNumeric : QVNumericTrackWithStatus;

  useBlueBar(navigation, t('trackers'), () => {
    if (fromChat) stopLoader?.();
    navigation.goBack();
  });
  usePersonTitle(navigation, t('trackers'), phrId);

  const [save, isSaving] = useAction(async (answer: ReadingAnswer) => {
    const reading = {
      unit,
      ...(Array.isArray(answer)
        ? { result: answer.join('/') }
        : { result: answer.value, condition_tag_id: answer.tag_id }),
    };
    const response = await addPhrLabResults({
      ...reading,
      qvo_lab_id,
      phr_id: phrId,
      lab_date: dayAfter(0),
    });
    const advice = await adviceFor(phrId, reading, isMan);
    if (response.code !== 200) {
      const error = getErrorMsg(response);
      // The danger is there, whether the reading has been saved or not.
      return advice ? showAdvice(advice, error) : QVAlert.show({ title: error, style: styles.alertButton });
    }

    // A doctor is told what stands in the record.
    if (isWeight(labToShow) && !Array.isArray(answer)) changePerson(phrId, { weight: answer.value });

    trackEvent('Tracker Reading Logged', { Platform: device.os, 'lab name': labToShow.lab_test_message });
    if (fromChat) onComplete?.(answer);
    closeScreen({ navigation, route });
    if (advice) showAdvice(advice);
  });

  return (
    <View style={[look.page, styles.page]}>
      {/* What was typed for one person or tracker never stays for another. */}
      <Input key={`${phrId} ${qvo_lab_id}`} item={route.params} isSaving={isSaving} onAddAnswer={save} />
    </View>
  );
}

async function adviceFor(phrId: PhrId, reading: Reading, isMan: boolean): Promise<TextKey | undefined> {
  const advice = readingAdvice(reading);
  const inPregnancy = readingAdvice(reading, true);
  if (advice || !inPregnancy || isMan) return advice;
  const { code, data } = await getPhrData({ id: phrId, expand: 'phrPregnancy' });
  // Who may be pregnant, or may just have given birth, is rather told once too often.
  return code !== 200 || isPregnant(data) || pregnancyOf(data) ? inPregnancy : undefined;
}

/** It may be the only word of a danger that the person hears, so it stands until it is answered. */
function showAdvice(advice: TextKey, body?: string): void {
  QVAlert.show({
    title: t(advice),
    body,
    verticalButtons: true,
    buttons: [
      {
        label: t('callDoctorNow'),
        action: (close) => {
          close();
          showConsultationMediums();
        },
      },
      { label: t('ok'), secondary: true, action: (close) => close() },
    ],
  });
}

const styles = createStyles({ page: { paddingHorizontal: 20 }, alertButton: { backgroundColor: '$blue6' } });
