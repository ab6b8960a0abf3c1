import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { TextButton } from '#/ui/buttons/TextButton';
import { lastEndOf } from './isPregnant';
import { useTellsOfWeeks } from './usePregnancy';

/** The home speaks of no weeks after a loss, however long ago, and nobody is asked in the weeks that follow it. */
export function BeginAnew() {
  const own = useOwnPerson();
  const isPastKnown = useAppSelector((state) => state.lastPregnancy !== null);
  const tellsOfWeeks = useTellsOfWeeks();
  if (tellsOfWeeks || !isPastKnown || lastEndOf(own ?? {})) return null;
  return (
    <TextButton
      label={t('isPregnantAgain')}
      onPress={() => navigate('QVPregnancyCalculator', { isTool: true })}
    />
  );
}
