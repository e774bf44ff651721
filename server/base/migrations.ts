// In all tables, amounts are whole credits, times are in milliseconds, and flags are 0 or 1.

const first = `
CREATE TABLE IF NOT EXISTS players (
  id INTEGER PRIMARY KEY AUTOINCREMENT,
  -- Set only for guests: the device id alone opens the guest account.
  device TEXT UNIQUE,
  name TEXT NOT NULL,
  -- The name as used for searches: in lower case and without accents.
  name_key TEXT NOT NULL,
  guest INTEGER NOT NULL DEFAULT 1,
  role TEXT NOT NULL DEFAULT 'player',
  banned TEXT,
  created_at INTEGER NOT NULL,
  last_seen INTEGER NOT NULL,

  credit INTEGER NOT NULL DEFAULT 0 CHECK (credit >= 0),
  level INTEGER NOT NULL DEFAULT 1,
  spins INTEGER NOT NULL DEFAULT 0,
  played INTEGER NOT NULL DEFAULT 0,
  login_claimed INTEGER NOT NULL DEFAULT 0,
  next_bonus_at INTEGER NOT NULL DEFAULT 0,
  best_win INTEGER NOT NULL DEFAULT 0,
  -- Increases with each change, so that a page can tell which of two records is newer.
  rev INTEGER NOT NULL DEFAULT 0,

  email TEXT UNIQUE,
  email_verified INTEGER NOT NULL DEFAULT 0,
  password TEXT,
  reg_bonus_pending INTEGER NOT NULL DEFAULT 0,
  newsletter INTEGER NOT NULL DEFAULT 0,
  made_on TEXT,
  invited_by INTEGER,

  lang TEXT NOT NULL DEFAULT 'ro',
  notify INTEGER NOT NULL DEFAULT 1,
  hide_profile INTEGER NOT NULL DEFAULT 0,
  avatar TEXT NOT NULL DEFAULT '',
  source TEXT
);

CREATE INDEX IF NOT EXISTS players_banned ON players (id) WHERE banned IS NOT NULL;
CREATE INDEX IF NOT EXISTS players_invited ON players (invited_by) WHERE invited_by IS NOT NULL;
CREATE INDEX IF NOT EXISTS players_made_on ON players (made_on) WHERE made_on IS NOT NULL;

-- Sessions. The token column contains only the token's hash.
CREATE TABLE IF NOT EXISTS sessions (
  token TEXT PRIMARY KEY,
  player INTEGER NOT NULL REFERENCES players,
  created_at INTEGER NOT NULL
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS sessions_of ON sessions (player);

-- Secret codes valid for a limited time, for sign-ins and links in e-mails. Only hashes are stored.
CREATE TABLE IF NOT EXISTS codes (
  code TEXT PRIMARY KEY,
  purpose TEXT NOT NULL,
  detail TEXT NOT NULL,
  until INTEGER NOT NULL
) WITHOUT ROWID;

CREATE TABLE IF NOT EXISTS identities (
  provider TEXT NOT NULL,
  subject TEXT NOT NULL,
  player INTEGER NOT NULL REFERENCES players,
  PRIMARY KEY (provider, subject)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS identities_of ON identities (player);

-- All changes of credit. A player's credit is the sum of these amounts and of the net amounts in
-- tallies, which replace old entries.
CREATE TABLE IF NOT EXISTS ledger (
  id INTEGER PRIMARY KEY,
  player INTEGER NOT NULL REFERENCES players,
  at INTEGER NOT NULL,
  kind TEXT NOT NULL,
  amount INTEGER NOT NULL,
  game TEXT,
  round TEXT,
  note TEXT
);
CREATE INDEX IF NOT EXISTS ledger_of ON ledger (player);
CREATE INDEX IF NOT EXISTS bonuses_of ON ledger (player, id) WHERE game IS NULL;

-- Stakes and chips on the tables, refunded when the portal starts after a crash.
CREATE TABLE IF NOT EXISTS open_stakes (
  player INTEGER NOT NULL REFERENCES players,
  game TEXT NOT NULL,
  place TEXT NOT NULL,
  amount INTEGER NOT NULL CHECK (amount >= 0),
  PRIMARY KEY (player, game, place)
) WITHOUT ROWID;

-- Rounds and wins by player, game and week, updated after each round; used for the history.
CREATE TABLE IF NOT EXISTS tallies (
  week INTEGER NOT NULL,
  game TEXT NOT NULL,
  player INTEGER NOT NULL REFERENCES players,
  rounds INTEGER NOT NULL,
  won INTEGER NOT NULL,
  at INTEGER NOT NULL,
  PRIMARY KEY (week, game, player)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS tallies_of ON tallies (player);

-- Points by player, ranking and week.
CREATE TABLE IF NOT EXISTS standings (
  week INTEGER NOT NULL,
  board TEXT NOT NULL,
  player INTEGER NOT NULL REFERENCES players,
  points INTEGER NOT NULL,
  PRIMARY KEY (week, board, player)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS standings_order ON standings (week, board, points DESC, player);

CREATE TABLE IF NOT EXISTS play_states (
  player INTEGER NOT NULL REFERENCES players,
  game TEXT NOT NULL,
  round INTEGER NOT NULL,
  state TEXT NOT NULL,
  PRIMARY KEY (player, game)
) WITHOUT ROWID;

-- Single values by name: settings, jackpots, announcements.
CREATE TABLE IF NOT EXISTS facts (name TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID;

CREATE TABLE IF NOT EXISTS friends (
  player INTEGER NOT NULL REFERENCES players,
  friend INTEGER NOT NULL REFERENCES players,
  PRIMARY KEY (player, friend)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS friend_of ON friends (friend);

CREATE TABLE IF NOT EXISTS messages (
  id INTEGER PRIMARY KEY,
  sender INTEGER NOT NULL REFERENCES players,
  receiver INTEGER NOT NULL REFERENCES players,
  text TEXT NOT NULL,
  at INTEGER NOT NULL,
  read INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX IF NOT EXISTS messages_by ON messages (sender, receiver);
CREATE INDEX IF NOT EXISTS messages_to ON messages (receiver, sender);
CREATE INDEX IF NOT EXISTS messages_unread ON messages (receiver) WHERE read = 0;

CREATE TABLE IF NOT EXISTS notices (
  id INTEGER PRIMARY KEY,
  player INTEGER NOT NULL REFERENCES players,
  kind TEXT NOT NULL,
  sender INTEGER NOT NULL REFERENCES players,
  data TEXT NOT NULL,
  at INTEGER NOT NULL,
  read INTEGER NOT NULL DEFAULT 0
);
CREATE INDEX IF NOT EXISTS notices_of ON notices (player);

CREATE TABLE IF NOT EXISTS favorites (
  id INTEGER PRIMARY KEY,
  player INTEGER NOT NULL REFERENCES players,
  game TEXT NOT NULL,
  UNIQUE (player, game)
);

CREATE TABLE IF NOT EXISTS push_devices (
  address TEXT PRIMARY KEY,
  player INTEGER NOT NULL REFERENCES players,
  kind TEXT NOT NULL,
  keys TEXT
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS push_devices_of ON push_devices (player);

CREATE TABLE IF NOT EXISTS pinball_games (
  id TEXT PRIMARY KEY,
  player INTEGER NOT NULL REFERENCES players,
  week INTEGER NOT NULL,
  score INTEGER
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS pinball_scores ON pinball_games (week, score) WHERE score IS NOT NULL;
CREATE INDEX IF NOT EXISTS pinball_games_of ON pinball_games (player);

-- Finished tournaments, and the final places of their players.
CREATE TABLE IF NOT EXISTS tourneys (
  id INTEGER PRIMARY KEY,
  game TEXT NOT NULL,
  at INTEGER NOT NULL,
  entrants INTEGER NOT NULL,
  -- The champion's name if a computer player won.
  computer TEXT
);
CREATE INDEX IF NOT EXISTS tourneys_of ON tourneys (game, at);
CREATE TABLE IF NOT EXISTS tourney_places (
  tourney INTEGER NOT NULL REFERENCES tourneys,
  player INTEGER NOT NULL REFERENCES players,
  place INTEGER NOT NULL,
  prize INTEGER NOT NULL,
  PRIMARY KEY (tourney, player)
) WITHOUT ROWID;
CREATE INDEX IF NOT EXISTS tourney_places_of ON tourney_places (player);

CREATE TABLE IF NOT EXISTS ads (
  id INTEGER PRIMARY KEY,
  placement TEXT NOT NULL,
  kind TEXT NOT NULL,
  img TEXT,
  code TEXT,
  url TEXT,
  weight INTEGER NOT NULL DEFAULT 1,
  views INTEGER NOT NULL DEFAULT 0,
  clicks INTEGER NOT NULL DEFAULT 0
);
`;

/**
 * Database migrations, in order. At the start, the portal runs those that its data file hasn't had
 * yet. For each schema change, add one at the end; never change existing ones.
 */
export const migrations = [
  first,
  `ALTER TABLE push_devices ADD COLUMN seen_at INTEGER NOT NULL DEFAULT 0;`,
  `ALTER TABLE pinball_games ADD COLUMN started_at INTEGER NOT NULL DEFAULT 0;`,
  `ALTER TABLE sessions ADD COLUMN used_at INTEGER NOT NULL DEFAULT 0;
   UPDATE sessions SET used_at = unixepoch() * 1000;
   CREATE INDEX sessions_used ON sessions (used_at);
   -- The net amount of rounds that have been removed from the ledger.
   ALTER TABLE tallies ADD COLUMN net INTEGER NOT NULL DEFAULT 0;
   CREATE INDEX standings_of ON standings (player);
   CREATE INDEX notices_by ON notices (sender);
   CREATE INDEX players_named ON players (name_key, last_seen DESC)
     WHERE hide_profile = 0 AND banned IS NULL;
   DROP INDEX pinball_scores;`,
  `-- The response to each player's last call that changed credit, by the call's unique name.
   CREATE TABLE last_calls (
     player INTEGER PRIMARY KEY REFERENCES players,
     name TEXT NOT NULL,
     answer TEXT NOT NULL
   );`,
  `CREATE INDEX codes_until ON codes (until);`,
  `-- Hashes of devices, e-mail addresses and linked sign-ins for which an inviter got a bonus.
   CREATE TABLE invited (mark TEXT PRIMARY KEY) WITHOUT ROWID;`,
  `-- Several pages of one player may get a response just before a crash, so each is remembered.
   ALTER TABLE last_calls RENAME TO last_call;
   CREATE TABLE last_calls (
     player INTEGER NOT NULL REFERENCES players,
     name TEXT NOT NULL,
     answer TEXT NOT NULL,
     at INTEGER NOT NULL,
     PRIMARY KEY (player, name)
   ) WITHOUT ROWID;
   INSERT INTO last_calls SELECT player, name, answer, unixepoch() * 1000 FROM last_call;
   DROP TABLE last_call;`,
];

/**
 * Tables that earlier versions of the portal don't need. They are no migrations, because a version
 * refuses data with migrations that it doesn't know, and operators may have to return to it.
 */
export const additions = `
-- The e-mail address that the provider of the player's sign-in has verified.
CREATE TABLE IF NOT EXISTS provider_emails (
  player INTEGER PRIMARY KEY REFERENCES players,
  email TEXT NOT NULL
);
`;
