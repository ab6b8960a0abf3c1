import { noteTyping } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { WebView, type WebViewProps } from '#/platform/views/webView';
import { Cover } from '#/ui/status/Cover';
import { LoadFailed } from '#/ui/status/LoadFailed';

/** The page of a bank, a gateway or an operator. Some sign the member in, and the next one must not find that. */
export function PaymentPage(props: WebViewProps) {
  return (
    <WebView
      {...props}
      title={t('PaymentInfoTitle')}
      onLoadEnd={() => {
        // What is typed on it isn't heard here, and a message that leads to a tab must ask before it closes a payment.
        noteTyping();
        props.onLoadEnd?.();
      }}
      tellsItsWay
      forgets
      failedView={(retry) => (
        <Cover style={styles.failed}>
          <LoadFailed onRetry={retry} />
        </Cover>
      )}
      style={styles.page}
    />
  );
}

const styles = createStyles({
  page: { flex: 1 },
  failed: { backgroundColor: 'white' },
});
