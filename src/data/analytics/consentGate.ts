type Parameters = Record<string, string>;
type Report = { name: string; parameters: Parameters };

/** The part of the analytics SDK that the gate controls. */
export type AnalyticsAdapter = {
  activate: (apiKey: string) => void;
  setSending: (on: boolean) => void;
  report: (name: string, parameters: Parameters) => void;
  background: () => void;
};

export const REGISTRATION_EVENT = 'registration';
const MAX_PENDING_ACTIONS = 50;

/**
 * Sends analytics only with the signed-in member's consent. Reports wait until the consent is known
 * and are dropped if it was refused. Without an API key nothing is ever sent.
 */
export function createProductAnalyticsGate(adapter: AnalyticsAdapter, apiKey: string | null) {
  let mode: 'paused' | 'on' | 'off' = 'paused';
  let isActivated = false;
  let heldScreen: Report | null = null;
  let heldActions: Report[] = [];
  let registration: { memberId: string; parameters: Parameters; isArmed: boolean } | null = null;

  // Consent responses may arrive late and out of order. This counter tells which ones are valid.
  let clock = 0;
  let changedAt = 0;
  let decidedAt = 0;
  /** Incremented when the member changes; actions with an older ticket are dropped. */
  let ticket = 0;
  /** Incremented when sending stops, so that reports still waiting for the SDK are dropped, too. */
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

    /** On return to the foreground: the consent may have changed meanwhile. */
    pause() {
      changeLocally();
      close('paused');
    },

    background() {
      changeLocally();
      if (mode === 'on' && isActivated) adapter.background();
    },

    /** New member, or none. A registration noted for the new one is sent once they consent. */
    reset(memberId: string | null) {
      changeLocally();
      ticket += 1;
      dropHeld();
      const isTheirs = registration?.memberId === memberId && !registration?.isArmed;
      registration = registration && isTheirs ? { ...registration, isArmed: true } : null;
      close('paused');
    },

    /** Taken before the consent is requested, to tell later whether the response is still valid. */
    stamp: tick,

    setIfUnchanged(stamp: number, granted: boolean) {
      if (stamp <= decidedAt) return;
      decidedAt = stamp;
      decide(granted);
    },

    /** The member has just consented: responses to earlier requests are ignored. */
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
