import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { EmptySection } from './EmptySection';

/** Stands in the place of what was not found. On a shared phone, a link or a message may be for another account. */
export function NotHere() {
  const member = useAppSelector(({ loggedUser }) => loggedUser);
  const name = member?.myPhr?.name ?? member?.first_name;
  return (
    <EmptySection
      icon="ic_report"
      title={t('noLongerAvailable')}
      {...(name && {
        text: t('mayBeOfOtherAccount', name),
        action: { label: t('settings'), onPress: () => navigate('QVSettingVC') },
      })}
    />
  );
}
