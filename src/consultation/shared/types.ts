export type DoctorInfo = { name?: string; image?: string; country?: string };
