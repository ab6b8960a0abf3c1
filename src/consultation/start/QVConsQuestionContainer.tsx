/*
 * Wraps a ready-made element, passed as `questionView` in the route's params, in the consultation
 * template. The screen adds only top padding and keeps no state.
 */
import type { ReactNode } from 'react';

import type { ScreenProps } from '#/core/routes';
import { createStyles } from '#/core/theme/styles';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';

/** Shows one question of the caller's in the flow's frame. */
export function QVConsQuestionContainer({ route }: ScreenProps<{ questionView: ReactNode }>) {
  return (
    <QVConsultationTemplate scrollViewStyle={styles.body}>{route.params.questionView}</QVConsultationTemplate>
  );
}

const styles = createStyles({ body: { paddingTop: 40 } });
