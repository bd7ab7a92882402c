import { existsSync, mkdirSync, renameSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync } from 'node:sqlite';

/**
 * Increment it when rows change shape: a file of another version is emptied and gets the demo data.
 */
const VERSION = 1;

/** SQLite's error codes for a corrupt file, and for one that isn't a database. */
const DAMAGED = [11, 26];

/** `file` is a path, or ':memory:' for data that end with the process. */
export function openDataFile(file: string): DatabaseSync {
  if (file !== ':memory:') mkdirSync(dirname(file), { recursive: true });
  let db = openSound(file);
  if (!db) {
    setAside(file);
    db = new DatabaseSync(file);
  }
  db.exec('PRAGMA journal_mode = WAL');
  beginVersion(db);
  return db;
}

function openSound(file: string): DatabaseSync | null {
  const db = new DatabaseSync(file);
  try {
    if (isSound(db)) return db;
  } catch (error) {
    if (!DAMAGED.includes((error as { errcode?: number }).errcode ?? 0)) throw error;
  }
  db.close();
  return null;
}

/** SQLite's own check covers the file's structure, but not the JSON in its rows. */
function isSound(db: DatabaseSync): boolean {
  if (db.prepare('PRAGMA quick_check').get()?.quick_check !== 'ok') return false;
  if (versionOf(db) !== VERSION) return true;
  const hasDamage = (table: string) =>
    db.prepare(`SELECT 1 FROM "${table}" WHERE NOT json_valid(data)`).get() !== undefined;
  return !tablesOf(db).some(hasDamage);
}

/** Renames the damaged file instead of deleting it, in case somebody misses its data. */
function setAside(file: string) {
  for (const part of [file, `${file}-wal`, `${file}-shm`]) {
    if (existsSync(part)) renameSync(part, part.replace(file, `${file}.damaged`));
  }
  console.error(`${file} is damaged: starting afresh, the old one is kept as ${file}.damaged`);
}

function beginVersion(db: DatabaseSync) {
  if (versionOf(db) !== VERSION) for (const name of tablesOf(db)) db.exec(`DROP TABLE "${name}"`);
  // Written at every start, so that a read-only file is noticed now and not at the first sign-in.
  db.exec(`PRAGMA user_version = ${VERSION}`);
}

const versionOf = (db: DatabaseSync) => db.prepare('PRAGMA user_version').get()?.user_version;

const tablesOf = (db: DatabaseSync) =>
  db
    .prepare(`SELECT name FROM sqlite_master WHERE type = 'table'`)
    .all()
    .map(({ name }) => String(name));
