/*
 * Writes the zip format by hand: the packed entries come first, then a directory that repeats
 * their headers with their positions, then a closing record that tells where the directory starts.
 * One pass over the files builds the first two, with `offset` as the running position.
 */
import { crc32, deflateRawSync } from 'node:zlib';

/**
 * Years since 1980 take the bits from 9 up, the month those from 5, the day the lowest five: this
 * is 1 January 2024.
 */
const DOS_DATE = ((2024 - 1980) << 9) | (1 << 5) | 1;
const UTF8_NAMES = 0x0800;
const DEFLATED = 8;
const VERSION = 20;

/** A zip archive of a few text files, in memory. */
export function zip(files: Record<string, string>): Buffer {
  const entries: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;

  for (const [name, text] of Object.entries(files)) {
    const content = Buffer.from(text);
    const packed = deflateRawSync(content);
    const nameBytes = Buffer.from(name);

    // The part that an entry's header shares with its line in the directory.
    const shared = Buffer.alloc(26);
    shared.writeUInt16LE(VERSION, 0);
    shared.writeUInt16LE(UTF8_NAMES, 2);
    shared.writeUInt16LE(DEFLATED, 4);
    shared.writeUInt16LE(DOS_DATE, 8);
    // The checksum and the last size are of the unpacked bytes; the size between them is of the
    // packed ones.
    shared.writeUInt32LE(crc32(content), 10);
    shared.writeUInt32LE(packed.length, 14);
    shared.writeUInt32LE(content.length, 18);
    shared.writeUInt16LE(nameBytes.length, 22);

    const place = Buffer.alloc(14);
    // Written before `offset` grows, so it points to the start of this entry.
    place.writeUInt32LE(offset, 10);
    directory.push(Buffer.from([0x50, 0x4b, 1, 2, VERSION, 0]), shared, place, nameBytes);

    const entry = Buffer.concat([Buffer.from([0x50, 0x4b, 3, 4]), shared, nameBytes, packed]);
    entries.push(entry);
    offset += entry.length;
  }

  const index = Buffer.concat(directory);
  const end = Buffer.alloc(22);
  end.write('PK\x05\x06', 'latin1');
  end.writeUInt16LE(entries.length, 8);
  end.writeUInt16LE(entries.length, 10);
  end.writeUInt32LE(index.length, 12);
  // After the loop `offset` is the length of all entries, which is where the directory begins.
  end.writeUInt32LE(offset, 16);
  return Buffer.concat([...entries, index, end]);
}
