/*
 * Starts the service with settings from the environment and prints what a person needs to try it:
 * addresses, sample members, test cards, coupons and the verification code. The text is written
 * only once the service has started, since it needs the service's address and world.
 */
import { samplePassword, samples } from './data/members';
import { coupons } from './data/plans';
import { testCards } from './payments/processor';
import { startService } from './service';

/**
 * `LISTEN_ON` has no default; unset or empty, it leaves the choice of host to `startService`.
 */
const { PORT = '8090', LISTEN_ON, APP_FOLDER = 'dist' } = process.env;

async function main(): Promise<void> {
  const service = await startService({
    port: Number(PORT),
    hostname: LISTEN_ON || undefined,
    appFolder: APP_FOLDER,
  });
  // The padding lines up the columns, and a dash stands in for a missing phone.
  const people = Object.entries(samples).map(
    ([name, { phone, email, about }]) =>
      `  ${name.padEnd(8)}${(phone ?? '-').padEnd(14)}${email.padEnd(22)}${about}`,
  );
  const cards = Object.values(testCards).map(({ number, about }) => `  ${number}  ${about}`);
  process.stdout.write(`
The app
  main edition        ${service.url}/?edition=main&lang=ar     ${service.url}/?edition=main&lang=en
  pregnancy edition   ${service.url}/?edition=pregnancy
  push, links, sign-in vendors   ${service.url}/phone

Sample members, all with the password ${samplePassword}
${people.join('\n')}

Test cards, with any month to come and any CVV
${cards.join('\n')}

Coupons
${coupons.map(({ code, about }) => `  ${code.padEnd(12)}${about}`).join('\n')}

The code that verifies a phone, and the token of a reset mail: ${service.world.verification.code}
`);
}

// A port in use is an ordinary mishap and gets a hint; other errors show their stack. Both end
// with exit code 1.
main().catch((error: NodeJS.ErrnoException) => {
  const taken = error.code === 'EADDRINUSE';
  process.stderr.write(
    taken ? `Port ${PORT} is taken. Choose another: PORT=8100 npm start\n` : `${error.stack}\n`,
  );
  process.exit(1);
});
