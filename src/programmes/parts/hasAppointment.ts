/** How the server refuses a second appointment, in English whatever the language. */
export const HAS_APPOINTMENT = 'Current phr already have an appointment';
