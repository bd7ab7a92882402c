/*
 * Keeps the service's rows in one SQLite database, with a table for each kind of row. `openStore`
 * opens the file, creates the tables that are missing and returns them together with the
 * operations that span them. Every table uses the same synchronous connection, so a transaction
 * covers writes to several of them. Reads parse the JSON anew, so changing a row that was read has
 * no effect until it is given to `put`.
 */
import type { DatabaseSync, SQLInputValue } from 'node:sqlite';
import { openDataFile } from './dataFile';
import type {
  ChatRow,
  ChildJoinRow,
  CodeRow,
  DeviceRow,
  EventRow,
  FamilyRow,
  JoinRow,
  LetterRow,
  MemberRequestRow,
  MemberRow,
  MemoryRow,
  NoteRow,
  PrizeRequestRow,
  PrizeRow,
  PurchaseRow,
  ReminderRow,
  Row,
  SeriesRow,
  SessionRow,
  StarRow,
} from './rows';

/**
 * Rows are stored as JSON. Only what is looked up all the time has a column: the id and the family.
 */
class Table<Kept extends Row> {
  /**
   * Runs at every start, and existing tables keep their rows. `name` becomes part of the SQL,
   * because a table name can't be a bound parameter, so it must be a plain identifier from the
   * code.
   */
  constructor(
    private readonly db: DatabaseSync,
    private readonly name: string,
  ) {
    db.exec(
      `CREATE TABLE IF NOT EXISTS ${name} (id TEXT PRIMARY KEY, family_id TEXT NOT NULL, data TEXT NOT NULL);
       CREATE INDEX IF NOT EXISTS ${name}_family ON ${name} (family_id);`,
    );
  }

  /**
   * `condition` is pasted into the SQL, so it must come from this class, while `values` are bound.
   * Sorting by rowid gives the order of insertion, and an update through `put` keeps the rowid:
   * after a, b and a again, the order is still a, b.
   */
  private rows(condition: string, ...values: SQLInputValue[]): Kept[] {
    const found = this.db
      .prepare(`SELECT data FROM ${this.name} WHERE ${condition} ORDER BY rowid`)
      .all(...values);
    return found.map((row) => JSON.parse(String(row.data)));
  }

  get(id: string): Kept | undefined {
    return this.rows('id = ?', id)[0];
  }

  /** In the order in which they were added. */
  ofFamily(familyId: string): Kept[] {
    return this.rows('family_id = ?', familyId);
  }

  /**
   * Looks inside the JSON, so `title` is searched as `$.title`. No index helps here, and the whole
   * table is read. A null `value` finds nothing, because `=` with NULL is never true in SQL.
   */
  where<Field extends keyof Kept & string>(field: Field, value: Kept[Field] & SQLInputValue) {
    return this.rows('json_extract(data, ?) = ?', `$.${field}`, value);
  }

  all(): Kept[] {
    return this.rows('1 = 1');
  }

  /**
   * Replaces the stored row as a whole and merges nothing: a field that `row` lacks is gone
   * afterwards.
   */
  put<Given extends Kept>(row: Given): Given {
    this.db
      .prepare(
        `INSERT INTO ${this.name} (id, family_id, data) VALUES (?, ?, ?)
         ON CONFLICT (id) DO UPDATE SET family_id = excluded.family_id, data = excluded.data`,
      )
      .run(row.id, row.familyId, JSON.stringify(row));
    return row;
  }

  remove(id: string) {
    this.db.prepare(`DELETE FROM ${this.name} WHERE id = ?`).run(id);
  }

  /**
   * Can be run on any table: where the JSON has no `memberId`, the comparison gives NULL and the
   * row stays.
   */
  removeOfMember(memberId: string) {
    this.db
      .prepare(`DELETE FROM ${this.name} WHERE json_extract(data, '$.memberId') = ?`)
      .run(memberId);
  }

  removeFamily(familyId: string) {
    this.db.prepare(`DELETE FROM ${this.name} WHERE family_id = ?`).run(familyId);
  }
}

export function openStore(file: string) {
  const db = openDataFile(file);
  const tables = {
    families: new Table<FamilyRow>(db, 'families'),
    members: new Table<MemberRow>(db, 'members'),
    joins: new Table<JoinRow>(db, 'joins'),
    sessions: new Table<SessionRow>(db, 'sessions'),
    codes: new Table<CodeRow>(db, 'codes'),
    letters: new Table<LetterRow>(db, 'letters'),
    childJoins: new Table<ChildJoinRow>(db, 'child_joins'),
    memberRequests: new Table<MemberRequestRow>(db, 'member_requests'),
    devices: new Table<DeviceRow>(db, 'devices'),
    events: new Table<EventRow>(db, 'events'),
    series: new Table<SeriesRow>(db, 'series'),
    reminders: new Table<ReminderRow>(db, 'reminders'),
    purchases: new Table<PurchaseRow>(db, 'purchases'),
    notes: new Table<NoteRow>(db, 'notes'),
    memory: new Table<MemoryRow>(db, 'memory'),
    prizes: new Table<PrizeRow>(db, 'prizes'),
    prizeRequests: new Table<PrizeRequestRow>(db, 'prize_requests'),
    stars: new Table<StarRow>(db, 'stars'),
    chat: new Table<ChatRow>(db, 'chat'),
  };

  let depth = 0;
  return {
    ...tables,

    /** If `work` throws, everything that it wrote is rolled back. */
    transaction<Result>(work: () => Result): Result {
      // An inner call joins the outer transaction, since SQLite can't nest BEGIN. Its writes are
      // kept or undone with the outermost call. `work` must be synchronous: a promise would be
      // returned at its first await, and COMMIT would run before the rest.
      if (depth > 0) return work();
      db.exec('BEGIN');
      // Raised only after BEGIN has succeeded, so that a failed BEGIN doesn't make later calls
      // believe that a transaction is open.
      depth += 1;
      try {
        const result = work();
        db.exec('COMMIT');
        return result;
      } catch (error) {
        db.exec('ROLLBACK');
        throw error;
      } finally {
        depth -= 1;
      }
    },

    /** Removes what belongs to one member alone, such as sessions, codes, devices and chat. */
    removeOfMember(memberId: string) {
      for (const table of Object.values(tables)) table.removeOfMember(memberId);
    },

    removeFamily(familyId: string) {
      for (const table of Object.values(tables)) table.removeFamily(familyId);
    },

    clear() {
      // Needs `this`, so call it as `store.clear()` and don't pass it on detached.
      for (const { id } of tables.families.all()) this.removeFamily(id);
    },

    close: () => db.close(),
  };
}

export type Store = ReturnType<typeof openStore>;
