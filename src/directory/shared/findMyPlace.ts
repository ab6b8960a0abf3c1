import { t } from '#/core/text/translate';
import { permissions } from '#/platform/permissions';
import { currentPosition } from '#/platform/position';
import { type DirectoryPlace, findMatchCountries } from '#/ui/countries/geocoding';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** Finds the directory's country and city in which the phone is, or says what keeps it from knowing. */
export async function findMyPlace(onFound: (place: DirectoryPlace) => void): Promise<void> {
  const position = await currentPosition();
  if (position === 'refused') offerSettings();
  else if (position === 'unavailable') QVAlert.show({ title: t('enableGPS') });
  else if (position !== 'late') await findMatchCountries(position.latitude, position.longitude, onFound);
}

function offerSettings(): void {
  QVAlert.show({
    title: t('enableGPS'),
    buttons: [
      {
        label: t('OpenSettings'),
        action(close) {
          close();
          permissions.openSettings();
        },
      },
      { label: t('cancel'), secondary: true, action: (close) => close() },
    ],
  });
}
