import { trackEvent } from '#/core/analytics';
import { addPhrVaccine, getPhrData, getVaccine, updateVaccine } from '#/core/endpoints';
import type { PhrVaccination, Vaccine } from '#/core/records/children';
import type { PhrId } from '#/core/records/health';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { recordExpansions } from '#/phr/shared/recordExpansions';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const expand = ['phrVaccinations', ...recordExpansions].join();

/** The schedule, one child's record with the doses received, and the way to date a dose. */
export function useVaccinations(phr_id: PhrId, onSaved: (vaccineId: number) => void) {
  const schedule = useReply(() => getVaccine({ phr_id, expand: 'drug' }), '', {
    onFailure: showAllResponseMessage,
  });
  const record = useReply(() => getPhrData({ id: phr_id, expand }), phr_id);

  const [save, isSaving] = useAction(async (vaccine: Vaccine, date: string, dose?: PhrVaccination) => {
    const { qvo_vaccine_calculator_configuration_id } = vaccine;
    const fields = { qvo_vaccine_calculator_configuration_id, taken_at: convertToEnglishNum(date) };
    const response = await (dose
      ? updateVaccine({ ...fields, id: dose.qvo_phr_vaccination_id })
      : addPhrVaccine({ ...fields, phr_id }));
    if (response.code !== 200 && response.code !== 201) return showAllResponseMessage(response);
    if (!dose) trackEvent('Vaccine date added', { date });
    onSaved(qvo_vaccine_calculator_configuration_id);
  });

  return { schedule, record, save, isSaving };
}
