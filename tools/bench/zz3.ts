/*
 * Times the Today model over 1,000 computed entries in 12 rounds of 200 calls, so that warming up
 * shows as a difference between rounds.
 */
import { sampleEntry } from '@/time/sampleEntry';
import { buildTodayModel } from '@/time/todayModel';
const timeZone = 'Europe/Moscow';
/**
 * Midnight of 5 March in Moscow, so `b` and `b + 24 * HOUR` bound a local day.
 */
const b = Date.parse('2025-03-04T21:00:00Z'); const HOUR = 36e5;
const entries = Array.from({ length: 1000 }, (_, n) => { const s = b + ((n * 7919 * 60000) % (48 * HOUR)); const t = n % 3 === 0;
 return sampleEntry({ id: `record-${n}`, recordType: t ? 'TASK' : 'EVENT', startsAt: new Date(s).toISOString(), endsAt: t ? null : new Date(s + HOUR).toISOString(), participantIds: [['anna','k','lev','masha'][n % 4]!] }); });
const model = () => { buildTodayModel({ entries, now: b + 10 * HOUR, timeZone, todayStart: b, tomorrowStart: b + 24 * HOUR }); };
// Once sorted, these are the fastest, the middle and roughly the 90th percentile.
for (let r = 0; r < 12; r++) { const t: number[] = []; for (let i = 0; i < 200; i++) { const s = performance.now(); model(); t.push(performance.now() - s); } t.sort((a, b) => a - b); console.log(r, t[0]!.toFixed(3), t[100]!.toFixed(3), t[180]!.toFixed(3)); }
