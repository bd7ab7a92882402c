type Parameters = Record<string, string>;
type Report = { name: string; parameters: Parameters };

/** The analytics service, as far as the gate drives it. */
export type AnalyticsAdapter = {
  activate: (apiKey: string) => void;
  setSending: (on: boolean) => void;
  report: (name: string, parameters: Parameters) => void;
  background: () => void;
};

export const REGISTRATION_EVENT = 'registration';
const MAX_PENDING_ACTIONS = 50;

/**
 * Nothing leaves the phone unless the member who is signed in has agreed. Until the answer is
 * known, reports wait; a refusal drops them. Without a key the gate never opens.
 */
export function createProductAnalyticsGate(adapter: AnalyticsAdapter, apiKey: string | null) {
  let mode: 'paused' | 'on' | 'off' = 'paused';
  let isActivated = false;
  let heldScreen: Report | null = null;
  let heldActions: Report[] = [];
  let registration: { memberId: string; parameters: Parameters; isArmed: boolean } | null = null;

  // Answers about consent arrive late and out of order: a clock tells which of them still counts.
  let clock = 0;
  let changedAt = 0;
  let decidedAt = 0;
  /** Belongs to one member: an action begun under another is dropped. */
  let ticket = 0;
  /** Moves whenever sending stops, so that nothing queued before gets out after. */
  let sendEpoch = 0;

  const tick = () => {
    clock += 1;
    return clock;
  };
  const changeLocally = () => {
    changedAt = tick();
    decidedAt = changedAt;
  };
  const dropHeld = () => {
    heldScreen = null;
    heldActions = [];
  };
  const send = ({ name, parameters }: Report) => adapter.report(name, parameters);

  function close(next: 'paused' | 'off') {
    if (!apiKey) return;
    mode = next;
    sendEpoch += 1;
    if (isActivated) adapter.setSending(false);
  }

  function decide(granted: boolean) {
    if (!apiKey) return;
    if (!granted) {
      dropHeld();
      if (registration?.isArmed) registration = null;
      close('off');
      return;
    }
    mode = 'on';
    if (!isActivated) adapter.activate(apiKey);
    isActivated = true;
    adapter.setSending(true);
    if (registration?.isArmed) {
      send({ name: REGISTRATION_EVENT, parameters: registration.parameters });
      registration = null;
    }
    heldActions.forEach(send);
    if (heldScreen) send(heldScreen);
    dropHeld();
  }

  return {
    isOn: () => mode === 'on',
    sendEpoch: () => sendEpoch,
    ticket: () => ticket,

    set(granted: boolean) {
      changeLocally();
      decide(granted);
    },

    /** Back in the foreground: the consent may have changed meanwhile. */
    pause() {
      changeLocally();
      close('paused');
    },

    background() {
      changeLocally();
      if (mode === 'on' && isActivated) adapter.background();
    },

    /** Another member, or nobody. A registration noted for this one may now be told. */
    reset(memberId: string | null) {
      changeLocally();
      ticket += 1;
      dropHeld();
      const isTheirs = registration?.memberId === memberId && !registration?.isArmed;
      registration = registration && isTheirs ? { ...registration, isArmed: true } : null;
      close('paused');
    },

    /** Taken before the service is asked about consent. */
    stamp: tick,

    setIfUnchanged(stamp: number, granted: boolean) {
      if (stamp <= decidedAt) return;
      decidedAt = stamp;
      decide(granted);
    },

    /** The member has just agreed: older answers no longer count. */
    confirmGrant(stamp: number) {
      if (stamp <= changedAt) return;
      decidedAt = tick();
      decide(true);
    },

    report(name: string, parameters: Parameters) {
      if (mode === 'on') adapter.report(name, parameters);
      if (mode === 'paused') heldScreen = { name, parameters };
    },

    reportAction(name: string, parameters: Parameters, begunWith: number) {
      if (begunWith !== ticket) return;
      if (mode === 'on') adapter.report(name, parameters);
      if (mode === 'paused') {
        heldActions = [...heldActions, { name, parameters }].slice(-MAX_PENDING_ACTIONS);
      }
    },

    noteRegistration(memberId: string, parameters: Parameters) {
      registration = { memberId, parameters, isArmed: false };
    },
  };
}
