/** The phone's vendors for a person at the keyboard: what a test does through `service.phone`, as buttons. */
export const phonePage = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<title>The phone around the app</title>
<style>
  :root { color-scheme: light; --ink: #20303c; --line: #dde3e8; --main: #0b7f74; }
  * { box-sizing: border-box; }
  body { margin: 0 auto; max-width: 1040px; padding: 32px 20px 64px; font: 15px/1.5 system-ui, sans-serif; color: var(--ink); background: #f6f8f9; }
  h1 { font-size: 24px; margin: 0; }
  h2 { font-size: 16px; margin: 0 0 12px; }
  header p { margin: 4px 0 24px; color: #5a6a76; }
  main { display: grid; grid-template-columns: repeat(auto-fit, minmax(300px, 1fr)); gap: 16px; }
  form, section { background: #fff; border: 1px solid var(--line); border-radius: 12px; padding: 16px; }
  label { display: block; margin-bottom: 10px; font-size: 13px; color: #5a6a76; }
  input, select, textarea { display: block; width: 100%; margin-top: 4px; padding: 10px; border: 1px solid var(--line); border-radius: 8px; font: inherit; color: var(--ink); background: #fff; }
  textarea { min-height: 88px; font: 13px/1.5 ui-monospace, monospace; }
  button { min-height: 44px; margin: 4px 8px 0 0; padding: 0 16px; border: 1px solid var(--main); border-radius: 8px; background: var(--main); color: #fff; font: inherit; cursor: pointer; }
  button.plain { background: #fff; color: var(--main); }
  output { display: block; min-height: 22px; margin-top: 8px; font-size: 13px; color: #5a6a76; }
  #records { grid-column: 1 / -1; }
  table { width: 100%; border-collapse: collapse; font-size: 13px; }
  td { padding: 6px 12px 6px 0; border-top: 1px solid var(--line); vertical-align: top; overflow-wrap: anywhere; }
  td:first-child { white-space: nowrap; font-weight: 600; }
</style>
<header>
  <h1>The phone around the app</h1>
  <p>Keep the app open in another tab. What you do here reaches it as it would on a phone.</p>
</header>
<main>
  <form data-send="push">
    <h2>Push message</h2>
    <label>Title <input name="title" value="Your doctor has answered"></label>
    <label>Text <input name="body" value="Tap to read the recommendations"></label>
    <label>Opens <select name="redirect_to">
      <option value="userPostCallNotification" data-id="3001">A consultation</option>
      <option value="personalInfo">Personal information</option>
      <option value="addDrug">Adding a drug</option>
      <option value="article" data-id="4001">An article</option>
      <option value="pis_new_post">The mothers' community</option>
      <option value="pis_post" data-id="902">A post of the community</option>
      <option value="QVPHRFamilyList">The family</option>
    </select></label>
    <label>Id <input name="redirect_id" value="3001"></label>
    <button>Arrives</button><button class="plain" data-kind="push-tap">Is tapped</button>
    <output></output>
  </form>

  <form data-send="link">
    <h2>Link</h2>
    <label>Address <input name="url" value="qelvoraUser://?deepLinkTarget=QVPHRFamilyList"></label>
    <button>Open</button>
    <output></output>
  </form>

  <form data-send="in-app-message">
    <h2>Button of an in-app message</h2>
    <label>Values <textarea name="json">{ "redirect_to": "openSubscribe" }</textarea></label>
    <button>Press</button>
    <output></output>
  </form>

  <form data-send="bridge">
    <h2>Code from WhatsApp</h2>
    <label>Code <input name="payload" value="123456" inputmode="numeric"></label>
    <button>Receive</button>
    <output></output>
  </form>

  <form data-answer>
    <h2>Google, Apple and Facebook</h2>
    <label>Who signs in <select name="owner">
      <option value="sara">Sara, a member</option>
      <option value="khaled">Khaled, a member without a phone</option>
      <option value="new">Amal, who has no account yet</option>
      <option value="">Nobody: the dialog is cancelled</option>
    </select></label>
    <button>Save</button>
    <output></output>
  </form>

  <form data-answer>
    <h2>Remote configuration</h2>
    <label>Values, read at the next start <textarea name="configuration"></textarea></label>
    <button>Save</button>
    <output></output>
  </form>

  <form data-doctor>
    <h2>The doctor</h2>
    <label>Chats go through <select name="chatProvider">
      <option value="sendbird">The hosted chat</option>
      <option value="rocket">The live chat server</option>
      <option value="opentok">The video service: a video consultation</option>
    </select></label>
    <label>Calls go through <select name="callProvider">
      <option value="opentok">The app</option>
      <option value="phone">The phone network</option>
    </select></label>
    <label>He <select name="step">
      <option value="">goes on as he is</option>
      <option value="hold">does nothing by himself from now on</option>
      <option value="accept">accepts the waiting or booked consultation</option>
      <option value="start">begins it</option>
      <option value="switchToPhone">moves the call to the phone network</option>
      <option value="completed">ends it</option>
      <option value="callDuration">loses the call too early</option>
      <option value="memberUnreachable">can't reach the patient</option>
    </select></label>
    <button>Do it</button>
    <output></output>
  </form>

  <form>
    <h2>Where the phone is</h2>
    <label>Country, read at the next start <select name="country">
      <option value="JO">Jordan</option>
      <option value="SA">Saudi Arabia: national numbers, lab visits, partners' clinics</option>
    </select></label>
    <button>Save</button>
    <output></output>
  </form>

  <section id="records">
    <h2>What the app handed to the phone</h2>
    <table></table>
  </section>
</main>
<script>
  const post = async (path, body) => {
    const answer = await fetch('/phone/' + path, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(body) });
    return (await answer.json()).message;
  };

  const messages = {
    push: ({ title, body, ...data }) => ({ title, body, data: { title, body, ...data } }),
    'push-tap': (fields) => messages.push(fields),
    link: (fields) => fields,
    'in-app-message': ({ json }) => JSON.parse(json),
    bridge: ({ payload }) => ({ event: 'WhatsappOtp', payload }),
  };

  // The id goes with what opens: a message that names a screen would read an id as the screen's name.
  const opens = document.querySelector('[name=redirect_to]');
  opens.addEventListener('change', () => {
    opens.form.elements.redirect_id.value = opens.selectedOptions[0].dataset.id ?? '';
  });

  for (const form of document.forms) {
    form.addEventListener('submit', async (event) => {
      event.preventDefault();
      const output = form.querySelector('output');
      const fields = Object.fromEntries(new FormData(form));
      output.textContent = 'Waiting for the app …';
      try {
        if (form.dataset.send) {
          const kind = event.submitter?.dataset.kind ?? form.dataset.send;
          output.textContent = await post('send', { kind, data: messages[kind](fields) });
        } else if ('doctor' in form.dataset) {
          output.textContent = await post('doctor', fields);
        } else if ('country' in fields) {
          output.textContent = await post('country', fields);
        } else if ('owner' in fields) {
          output.textContent = await post('answers', { owner: fields.owner || null });
        } else {
          output.textContent = await post('answers', { 'remote-configuration': JSON.parse(fields.configuration) });
        }
      } catch (error) {
        output.textContent = String(error);
      }
    });
  }

  const configuration = document.querySelector('[name=configuration]');
  fetch('/phone/remote-configuration').then((answer) => answer.json()).then((values) => {
    configuration.value = JSON.stringify(values, null, 2);
  });

  const table = document.querySelector('table');
  const showRecords = async () => {
    const records = await (await fetch('/phone/records')).json();
    table.replaceChildren(...records.slice(-50).reverse().map(({ service, operation, values }) => {
      const row = document.createElement('tr');
      for (const text of [service + ' ' + operation, values.map((value) => JSON.stringify(value)).join(' ')]) {
        row.append(Object.assign(document.createElement('td'), { textContent: text }));
      }
      return row;
    }));
  };
  showRecords();
  setInterval(showRecords, 2000);
</script>`;
