/** An attached file as the app shows it. */
export type Attachment = {
  attachment_file_id?: number | string;
  /** The same id in records that a screen builds, and the name of a file that waits. */
  fileId?: number | string;
  fileUrl?: string;
  thumbFileUrl?: string;
  extension?: string;
  orginal_file_name?: string;
  orginalFileName?: string;
  /** In megabytes. */
  size?: number | string;
  /** A guest's file, which is uploaded after the sign-in. */
  isPendingUpload?: boolean;
  /** Chosen among the member's medical files. */
  isFromMedicalFiles?: boolean;
};
