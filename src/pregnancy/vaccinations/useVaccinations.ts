import { trackEvent } from '#/core/analytics';
import { addPhrVaccine, getPhrData, getVaccine, updateVaccine } from '#/core/endpoints';
import type { PhrVaccination, Vaccine } from '#/core/records/children';
import type { PhrId } from '#/core/records/health';
import { orLastReading } from '#/core/store/lastReadings';
import { t } from '#/core/text/translate';
import { writtenDay } from '#/core/utils/dates';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { recordExpansions } from '#/phr/shared/recordExpansions';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { announce } from '#/ui/text/announcements';
import { doseOf } from './schedule';

const expand = ['phrVaccinations', ...recordExpansions].join();

/** Also without a line, as at a health post: the schedule, one child's record with the doses received, and the way to date a dose. */
export function useVaccinations(phr_id: PhrId, onSaved: (vaccineId: number) => void) {
  const schedule = useReply(
    () => orLastReading('vaccines', () => getVaccine({ phr_id, expand: 'drug' })),
    '',
    {
      onFailure: showAllResponseMessage,
    },
  );
  const read = () => orLastReading(`vaccinations ${phr_id}`, () => getPhrData({ id: phr_id, expand }));
  const record = useReply(read, phr_id);

  const [save, isSaving] = useAction(async (vaccine: Vaccine, date: string, dose?: PhrVaccination) => {
    const { qvo_vaccine_calculator_configuration_id } = vaccine;
    let taken_at = convertToEnglishNum(date);
    // By the answer she may look at a twin.
    const about = `${record.data?.name}: ${vaccine.drug?.name_ar}`;
    // The other parent may have dated it, or this book wasn't read since it was.
    const { data } = await getPhrData({ id: phr_id, expand: 'phrVaccinations' });
    const known = doseOf(vaccine, data?.phrVaccinations ?? []) ?? dose;
    const seen = [taken_at, dose?.taken_at].map(writtenDay);
    if (known && !seen.includes(writtenDay(known.taken_at))) {
      const right = await askWhich(
        t('TheDateTheVaccineWasReceived'),
        [
          [t('dueDateRecorded', writtenDay(known.taken_at)), known.taken_at],
          [t('dueDateEntered', writtenDay(taken_at)), taken_at],
        ],
        about,
      );
      if (!right) return;
      taken_at = right;
    }
    const fields = { qvo_vaccine_calculator_configuration_id, taken_at };
    const response = await (known
      ? updateVaccine({ ...fields, id: known.qvo_phr_vaccination_id })
      : addPhrVaccine({ ...fields, phr_id }));
    if (response.code !== 200 && response.code !== 201) return showAllResponseMessage(response);
    if (!dose) trackEvent('Vaccine date added', { date });
    onSaved(qvo_vaccine_calculator_configuration_id);
    // Its row closes, and who hears the book would enter it again.
    announce(`${t('readingSaved')}. ${about}`);
  });

  return { schedule, record, save, isSaving };
}
