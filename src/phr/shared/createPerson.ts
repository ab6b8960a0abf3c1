import { createNewPhr } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { isSameName } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { wholeName } from '#/core/utils/people';
import { askWhether } from '#/ui/overlays/askFirst';

/**
 * Makes a person's record. Somebody of the same day and nearly the same name may be a twin: "المولود" and "المولود الثاني".
 * With one name for both, nobody could tell their records apart.
 */
export const createPerson = (fields: PhrPerson) =>
  createNewPhr(fields, async ({ name: there }) => {
    const name = wholeName(fields);
    return (
      !isSameName(there, name) &&
      askWhether({
        title: t('isAnotherPerson', there, name),
        yes: t('yesAnotherPerson'),
        no: t('noSamePerson'),
      })
    );
  });
