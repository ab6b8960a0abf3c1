import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { showToast } from '#/ui/overlays/toast';
import { Specimen } from './Specimen';

export function ToastSection() {
  return (
    <>
      <Specimen name="one line">
        <QVButton secondary label="one line" onPress={() => showToast(t('successAlert'))} />
      </Specimen>
      <Specimen name="two lines">
        <QVButton
          secondary
          label="two lines"
          onPress={() => showToast(t('successAlert'), { body: t('connectionIssue') })}
        />
      </Specimen>
    </>
  );
}
