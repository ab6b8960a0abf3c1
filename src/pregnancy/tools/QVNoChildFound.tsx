import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { EmptySection } from '#/ui/status/EmptySection';

/** Offers to add a child; a guest signs in first. */
export function QVNoChildFound() {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const add = () => (isMember ? navigate('QVAddEditPHRPerson') : openAuthFlow());
  return (
    <EmptySection
      icon="ic_children"
      title={t('noChildFound')}
      text={t('childAddText')}
      action={{ label: t('childAddTextBtnLabel'), onPress: add }}
    />
  );
}
