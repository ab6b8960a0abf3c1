import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '#/core/text/translate';
import { QVTextField, type QVTextFieldProps } from '#/ui/fields/QVTextField';
import type { Reading } from '#/ui/hooks/useReply';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Waiting } from '#/ui/status/Waiting';

/** The place of the reasons, on whatever ground it stands: they are on their way, failed, or there. */
export function ReasonsFrame({ reply, children }: { reply: Reading<unknown>; children: ReactNode }) {
  if (reply.failure) return <LoadFailed onRetry={reply.reload} />;
  if (!reply.isLoading) return children;
  return <Waiting style={styles.wait} />;
}

/** For a reason in the member's own words. */
export function OtherReasonField(props: Pick<QVTextFieldProps, 'ref' | 'defaultValue' | 'onChangeText'>) {
  return (
    <QVTextField
      {...props}
      testID="otherReasonText"
      mandatory
      multiline
      placeholder={t('otherReasonFeedback')}
      upperPlaceHolder={t('descriptionKey')}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  wait: { paddingVertical: 64 },
  field: { marginTop: 16, marginBottom: 0 },
});
