/*
 * Shows the attachment controls at work against the local service: picking and uploading files,
 * the reader, and thumbnails. Files that the upload view hands over gather in this component's
 * state, which feeds the cells below it and the limit. Signing in goes through the service, the
 * saved token and the store, and the store's answer then changes the caption and removes the
 * button.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import { loginMember, uploadAttachment } from '#/core/endpoints';
import type { Attachment } from '#/core/records/attachments';
import { saveJWT } from '#/core/session/tokens';
import { loginUser } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { attachmentId } from '#/ui/attachments/attachmentRecords';
import { openFileReader } from '#/ui/attachments/attachments';
import { QVAttachmentCell } from '#/ui/attachments/QVAttachmentCell';
import { QVAttachmentsView } from '#/ui/attachments/QVAttachmentsView';
import { QVButton } from '#/ui/buttons/QVButton';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';
import { Specimen } from './Specimen';

/**
 * With four files `maxFileReached` turns true; removing one leaves three and turns it false again.
 */
const LIMIT = 4;
/** A sample member of the local service. */
const sample = { email: 'sara@example.com', password: 'welcome1' };
const photo = { fileId: 1, fileUrl: '/cdn/topics/diabetes.svg', orginal_file_name: 'السكر.jpg' };
/**
 * Unlike the photo it states an extension and a size, and its long name shows how a cell copes
 * with one.
 */
const report = {
  fileId: 2,
  fileUrl: '/cdn/documents/labs.pdf',
  extension: 'PDF',
  orginal_file_name: 'Cholesterol and HbA1c, all results of January 2025.pdf',
  size: 1.5,
};

export function AttachmentsSection() {
  const [files, setFiles] = useState<Attachment[]>([]);
  // Read from the store and not kept here, so a sign-in made elsewhere counts too.
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const dispatch = useAppDispatch();

  const signIn = async () => {
    const response = await loginMember(sample);
    // A missing response, a code other than 200 and a 200 without data all end here with a
    // message, before anything is saved.
    if (response?.code !== 200 || !response.data) return showAllResponseMessage(response);
    // Awaited, so that the store hears of the member only after the token has been saved; if
    // saving fails, the dispatch does not run.
    await saveJWT(response.data.user?.jwt);
    dispatch(loginUser({ userId: 1 }));
  };
  // Compares objects, not ids: a cell has to give back the very `item` it got, and a copy would
  // remove nothing.
  const remove = (file: Attachment) => setFiles(files.filter((other) => other !== file));

  return (
    <View>
      <Specimen name={isMember ? 'uploads to the service' : 'keeps the files until the sign-in'}>
        <QVAttachmentsView
          enablePDF
          showMedicalFile
          maxFileReached={files.length >= LIMIT}
          uploadMethod={(file) => uploadAttachment({ platform_id: 10, active: '1' }, file)}
          uploadMethodHandler={({ data }) => data}
          onAddFile={(file) => setFiles((before) => [...before, file])}
          navigation={{ push: (...[name]) => showToast(name) }}
        />
        {files.map((file) => (
          <QVAttachmentCell key={attachmentId(file)} theme="row" item={file} onDelete={remove} />
        ))}
        {!isMember && (
          <QVButton secondary label="sign in" onPress={signIn} containerStyle={{ marginTop: 12 }} />
        )}
      </Specimen>
      <Specimen name="openFileReader">
        <QVButton
          secondary
          label="full lines"
          onPress={() => openFileReader({ fullLines: true, showUploadDisclaimer: true })}
        />
      </Specimen>
      <Specimen name="thumbnails">
        <ScrollView horizontal contentContainerStyle={{ gap: 12 }}>
          <QVAttachmentCell item={photo} />
          <QVAttachmentCell item={report} />
          <QVAttachmentCell item={{ fileId: 3, fileUrl: '/cdn/missing.jpg' }} width={80} />
        </ScrollView>
      </Specimen>
    </View>
  );
}
