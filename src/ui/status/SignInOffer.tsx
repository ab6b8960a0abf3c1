import { openAuthFlow } from '#/core/session/session';
import { t } from '#/core/text/translate';
import { EmptySection } from './EmptySection';

/** Stands in the place of what only a member can see. A link can lead a guest there. */
export function SignInOffer({ title = t('signInToSee') }: { title?: string }) {
  return (
    <EmptySection
      icon="ic_report"
      title={title}
      text={t('emailLoginSubTitleNew')}
      action={{ label: t('emailLoginActionBtn'), onPress: () => openAuthFlow() }}
    />
  );
}
