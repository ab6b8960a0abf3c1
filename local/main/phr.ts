/*
 * Serves the health records of a member's persons: the persons themselves, their lists of drugs,
 * diseases, allergies, surgeries and family histories, and their lab results. Each route finds its
 * person through `mine` or `personOf`, which see only persons of the signed-in member, and then
 * changes the stored object. The five simple lists share one pair of routes, made from
 * `recordKinds`. Lab results have their own, as they lie one level deeper.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import { newPerson } from '../data/persons';
import {
  allergyRecord,
  diseaseRecord,
  drugRecord,
  familyRecord,
  labRecord,
  surgeryRecord,
} from '../data/records';
import { acceptedResult } from '../programmes/readings';
import type { Row } from '../query';
import { answer, deleted, expanded, fieldsOf, listed, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import type { Person } from '../types';
import { newId, type World } from '../world';
import { storeFile, uploadedFile } from './files';
import { checkPerson, listsOf } from './medicalHistory';
import { personExpansions, personRecord } from './personRecord';

type RecordList = 'phrDrugs' | 'phrDiseases' | 'phrAllergies' | 'phrSurgeries' | 'phrFamilyHistories';
/**
 * `list` names the person's array, `idField` the field by which a record is found for deletion,
 * and `make` builds the record from a new id and the form. `idField` must be the field in which
 * `make` puts that id.
 */
type RecordKind = { list: RecordList; idField: string; make: (id: number, form: Row) => Row };

/** A form that sends an id alone gets the name of its term. */
type Name = string | undefined;

const noteOf = (form: Row) => String(form.note ?? '');

/** Each kind of record by its path. Lab results stand apart: several belong to one lab test. */
const recordKinds: Record<string, RecordKind> = {
  'phr-drugs': {
    list: 'phrDrugs',
    idField: 'phr_drug_id',
    make: (id, form) => drugRecord(id, Number(form.drug_id), form.drug_name as Name, noteOf(form)),
  },
  'phr-diseases': {
    list: 'phrDiseases',
    idField: 'phr_disease_id',
    make: (id, form) => diseaseRecord(id, Number(form.term_id), form.disease_name as Name, noteOf(form)),
  },
  'phr-allergies': {
    list: 'phrAllergies',
    idField: 'phr_allergy_id',
    make: (id, form) => allergyRecord(id, Number(form.term_id), form.allergy_name as Name, noteOf(form)),
  },
  'phr-surgeries': {
    list: 'phrSurgeries',
    idField: 'phr_surgery_id',
    // Surgeries hand over the whole form, where drugs, diseases and allergies pick out a name and
    // a note.
    make: (id, form) => surgeryRecord(id, Number(form.term_id), form),
  },
  'phr-family-histories': {
    list: 'phrFamilyHistories',
    idField: 'qvo_phr_family_history_id',
    make: (id, form) =>
      familyRecord(
        id,
        Number(form.term_id),
        Number(form.phr_relation_type_id),
        String(form.family_history_disease_name),
      ),
  },
};

/**
 * Any field not named here is dropped from a form, apart from the "having_" answers. `phr_id` and
 * `member_id` are absent on purpose of the rule: a form cannot change a person's id or move the
 * person to another member.
 */
const personFields = new Set([
  'name',
  'first_name',
  'last_name',
  'gender',
  'date_of_birth',
  'phr_relation_type_id',
  'nationality_id',
  'national_no',
  'address',
  'delivery_method',
  'height',
  'weight',
  'blood_type',
  'smoker',
  'alchoholic',
  'marital_status',
  'pregnant',
  'insurance_location_id',
  'city',
  'area',
  'latitude',
  'longitude',
]);

/** What a form may change of a person, answers to the "having" questions included. */
const changesOf = (form: Row) =>
  Object.fromEntries(
    Object.entries(form).filter(([name]) => personFields.has(name) || name.startsWith('having_')),
  ) as Partial<Person>;

/** The members' health records: persons and what is kept about each. */
export function phrRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context): Person[] => {
    const { member_id } = sessions.member(c);
    return world.persons.filter((person) => person.member_id === member_id);
  };

  // The id comes from a path or a form, as text or as a number, so both sides are compared as
  // text. A person of another member gives the same 404 as one that does not exist.
  function personOf(c: Context, id: unknown): Person {
    const person = mine(c).find((one) => String(one.phr_id) === String(id));
    return person ?? refuse(404, text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.'));
  }

  const shown = (c: Context, person: Person) => expanded(c, personRecord(world, person), personExpansions);

  // Questions come with a person's own record only.
  routes.get('/phrs', (c) =>
    listed(
      c,
      mine(c).map((person) => ({ ...shown(c, person), activeQuestions: undefined })),
    ),
  );

  routes.get('/phrs/:id', (c) => {
    const member = { phone: sessions.member(c).phone };
    // `expanded` runs twice: inside `shown` for the parts of the person, and here for `member`,
    // which is sent only if it is asked for.
    return answer(c, expanded(c, { ...shown(c, personOf(c, c.req.param('id'))), member }, ['member']));
  });

  routes.post('/phrs', async (c) => {
    const { member_id } = sessions.member(c);
    const form = await fieldsOf(c);
    // The parts of the name are used when `name` is absent; a first name alone leaves no trailing
    // space after the trim.
    const name = String(form.name ?? `${form.first_name ?? ''} ${form.last_name ?? ''}`).trim();
    if (!name) refuseFields({ name: text('الاسم مطلوب.', 'The name is missing.') });
    checkPerson(form);
    // The id, the member and the trimmed name come after the form's fields and so win over them.
    const person = newPerson({ ...changesOf(form), phr_id: newId(world), member_id, name });
    // A relation that is missing, zero or not a number becomes 7.
    person.phr_relation_type_id = Number(form.phr_relation_type_id) || 7;
    world.persons.push(person);
    return answer(c, personRecord(world, person));
  });

  routes.put('/phrs/:id', async (c) => {
    const person = personOf(c, c.req.param('id'));
    const form = await fieldsOf(c);
    checkPerson(form);
    // `listsOf` runs before anything is assigned. It can therefore still read the old lists, whose
    // records it keeps, and if it refuses an id the person stays as it was.
    Object.assign(person, changesOf(form), listsOf(world, person, form));
    return answer(c, personRecord(world, person));
  });

  routes.delete('/phrs/:id', (c) => {
    const person = personOf(c, c.req.param('id'));
    // Type 5 is the member's own person, on which the account relies through `ownPhr`.
    if (person.phr_relation_type_id === 5) {
      refuse(403, text('لا يمكن حذف ملفك الشخصي.', 'Your own record cannot be deleted.'));
    }
    world.persons = world.persons.filter((one) => one !== person);
    return deleted(c);
  });

  routes.post('/phrs/upload-image', async (c) => {
    const form = await fieldsOf(c);
    const person = personOf(c, form.phr_id);
    person.imageLink = await storeFile(world, await uploadedFile(c, 'imageFile'));
    return answer(c, { imageLink: person.imageLink, image_id: newId(world) });
  });

  // Each kind gets a POST and a DELETE under its own path, so a new kind needs only an entry in
  // `recordKinds` and a list on the person.
  for (const [path, { list, idField, make }] of Object.entries(recordKinds)) {
    routes.post(`/${path}`, async (c) => {
      const form = await fieldsOf(c);
      const person = personOf(c, form.phr_id);
      // A record can do without an id from the list if it has a name: a form with only a filled
      // `drug_name` passes, one with only a `note` is refused.
      const isNamed = Object.entries(form).some(([field, value]) => field.endsWith('_name') && value);
      if (!form.term_id && !form.drug_id && !isNamed)
        refuseFields({ term_id: text('يرجى الاختيار من القائمة.', 'Choose from the list.') });
      const record = make(newId(world), form);
      person[list].push(record);
      return answer(c, record);
    });

    routes.delete(`/${path}/:id`, (c) => {
      const holds = (record: Row) => String(record[idField]) === c.req.param('id');
      // The path of a deletion names no person, so the lists of all the member's persons are
      // searched for the record.
      const person = mine(c).find((one) => one[list].some(holds));
      if (!person) refuse(404, text('هذا السجل غير موجود.', 'There is no such record.'));
      person[list] = person[list].filter((record) => !holds(record));
      return deleted(c);
    });
  }

  routes.get('/phr-lab-results', (c) => {
    // The results of all persons and tests become one flat list. Each copy gets the `phr_id`, as
    // the result would otherwise not show whose it is.
    const results = mine(c).flatMap((person) =>
      person.phrLabs.flatMap((test) =>
        test.phrLabResults.map((result) => ({ ...result, phr_id: person.phr_id })),
      ),
    );
    return listed(c, results);
  });

  routes.post('/phr-lab-results', async (c) => {
    const form = await fieldsOf(c);
    const person = personOf(c, form.phr_id);
    const labId = Number(form.qvo_lab_id);
    // The result is made before the person's tests are touched, so a form refused at this step
    // adds no empty test.
    const result = acceptedResult(newId(world), form);
    // A second result for the same lab test joins the first; a new test is started only when the
    // person has none with this id.
    const known = person.phrLabs.find((test) => test.lab.qvo_lab_id === labId);
    if (known) known.phrLabResults.push(result);
    else person.phrLabs.push(labRecord(newId(world), labId, form.lab_name as string | undefined, [result]));
    return answer(c, result);
  });

  routes.delete('/phr-lab-results/:id', (c) => {
    const holds = (result: Row) => String(result.qvo_phr_lab_result_id) === c.req.param('id');
    const test = mine(c)
      .flatMap((person) => person.phrLabs)
      .find((one) => one.phrLabResults.some(holds));
    if (!test) refuse(404, text('هذه النتيجة غير موجودة.', 'There is no such result.'));
    // Only the result goes. The lab test stays in the person's list, even with no results left,
    // and takes up later ones.
    test.phrLabResults = test.phrLabResults.filter((result) => !holds(result));
    return deleted(c);
  });

  routes.post('/phr-vitals', async (c) => {
    const form = await fieldsOf(c);
    const person = personOf(c, form.phr_id);
    // Just these two fields are picked from the form; others that it may carry are ignored here.
    Object.assign(person, changesOf({ height: form.height, weight: form.weight }));
    return answer(c, personRecord(world, person));
  });

  return routes;
}
