import { t } from '#/core/text/translate';
import { currentPosition } from '#/platform/place/position';
import { type DirectoryPlace, findMatchCountries } from '#/ui/countries/geocoding';
import { askForPermission } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';

/** Finds the directory's country and city in which the phone is, or says what keeps it from knowing. */
export async function findMyPlace(onFound: (place: DirectoryPlace) => void): Promise<void> {
  const position = await currentPosition();
  if (position === 'refused') askForPermission('enableGPS');
  else if (position === 'unavailable') QVAlert.show({ title: t('enableGPS') });
  else if (position === 'late') QVAlert.show({ title: t('locationError') });
  else await findMatchCountries(position.latitude, position.longitude, onFound);
}
