import { createPrivateKey } from 'node:crypto';
import { fieldOf, record } from '../logic/base/input.ts';

// Access to the services of other companies, as the operator describes it in services.json.

export interface MailAccess {
  /** URL of the mail server, with user and password. */
  server: string;
  from: string;
}

interface OpenIdAccess {
  client: string;
  /** URL of another OpenID provider that takes this one's place. */
  issuer?: string;
}

export interface SecretAccess extends OpenIdAccess {
  secret: string;
}

export interface AppleAccess extends OpenIdAccess {
  team: string;
  key: string;
  privateKey: string;
}

/** A Google service account. The names of the fields are those in Google's file. */
export interface FirebaseAccess {
  project_id: string;
  client_email: string;
  private_key: string;
}

export interface ExternalServices {
  mail?: MailAccess;
  google?: SecretAccess;
  facebook?: SecretAccess;
  apple?: AppleAccess;
  firebase?: FirebaseAccess;
}

type Check = [isValid: (value: string) => boolean, rule: string];

const text: Check = [value => value.trim() !== '', 'must not be empty'];

const isUrl = (value: string, pattern: RegExp): boolean =>
  URL.canParse(value) && pattern.test(value) && new URL(value).hostname !== '';

const mailServer: Check = [
  value => isUrl(value, /^smtps?:\/\//),
  'must be like smtps://user:password@mail.example. In the user name and the password, write @ as %40, : as %3A, / as %2F, # as %23, ? as %3F and % as %25',
];

const sender: Check = [
  value => /^([^<>]+<[^\s<>@]+@[^\s<>@]+>|[^\s<>@]+@[^\s<>@]+)$/.test(value),
  'must be like Veskora <joc@games.example>',
];

// Without encryption, somebody in the network could sign in as any player.
const issuer: Check = [
  value => isUrl(value, /^(https:\/\/|http:\/\/(localhost|127\.0\.0\.1)(:\d+)?(\/|$))/),
  'must begin with https://, or with http://localhost for a provider on this machine',
];

function isPrivateKey(value: string, type: string): boolean {
  try {
    return createPrivateKey(value).asymmetricKeyType === type;
  } catch {
    return false;
  }
}

const keyRule = (file: string) =>
  `must be the whole text of ${file}, with \\n instead of each line break`;

const FIELDS: Record<keyof ExternalServices, Record<string, Check>> = {
  mail: { server: mailServer, from: sender },
  google: { client: text, secret: text, issuer },
  facebook: { client: text, secret: text, issuer },
  apple: {
    client: text,
    team: text,
    key: text,
    privateKey: [value => isPrivateKey(value, 'ec'), keyRule('the file AuthKey_….p8')],
    issuer,
  },
  firebase: {
    project_id: text,
    client_email: text,
    private_key: [value => isPrivateKey(value, 'rsa'), keyRule('the key in the downloaded file')],
  },
};

const OPTIONAL = 'issuer';
const quoted = (names: string[]): string => names.map(name => `"${name}"`).join(', ');

/** Throws if the content of services.json is invalid. The message never contains a value. */
export function checkExternalServices(content: Record<string, unknown>): void {
  const faults = Object.entries(content).flatMap(([service, access]) => {
    const fields = fieldOf(FIELDS, service) as Record<string, Check> | undefined;
    if (!fields)
      return `"${service}" is unknown. The file may contain ${quoted(Object.keys(FIELDS))}.`;
    const names = Object.keys(fields);
    if (record(access) !== access) return `"${service}" must be { } with ${quoted(names)}.`;
    // Google's file contains more fields than the portal needs.
    const unknown = service === 'firebase' ? [] : Object.keys(access).filter(n => !fields[n]);
    return [
      ...unknown.map(name => `"${service}.${name}" is unknown. Possible are ${quoted(names)}.`),
      ...names.flatMap(name => {
        const value = fieldOf(access, name);
        if (value === undefined) return name === OPTIONAL ? [] : `"${service}.${name}" is missing.`;
        const [isValid, rule] = fields[name];
        return typeof value === 'string' && isValid(value) ? [] : `"${service}.${name}" ${rule}.`;
      }),
    ];
  });
  if (faults.length > 0) throw new Error(faults.join('\n'));
}
