/*
 * Sends the requests of Expo's `fetch` through Node's `http`, or lets them fail while the phone is
 * offline. `NativeRequest` fills the `NativeResponse` it was created with, and resolves only when
 * the whole body has arrived, so the methods that read the body take it from memory.
 */
import http, { type ClientRequest, type IncomingMessage } from 'node:http';
import { provide } from './nativeModule';
import { phone } from './phone';

// Expo's own classes extend these, as they do in `files.ts`.
const { SharedObject } = globalThis.expo;

type Head = { method: string; headers: [string, string][] };

class NativeResponse extends SharedObject {
  message!: IncomingMessage;
  received = Buffer.alloc(0);

  get _rawHeaders() {
    const { rawHeaders } = this.message;
    // Node.js lists names and values in turn: `['A', '1', 'B', '2']` becomes `[['A', '1'], ['B',
    // '2']]`.
    return rawHeaders.flatMap((name, index) =>
      index % 2 === 0 ? [[name, rawHeaders[index + 1]]] : [],
    );
  }
  get status() {
    // Before an answer has come there is no message, and the status is -1.
    return this.message?.statusCode ?? -1;
  }
  get statusText() {
    return this.message.statusMessage;
  }
  get url() {
    return '';
  }
  get redirected() {
    return false;
  }
  async startStreaming() {
    return new Uint8Array(this.received);
  }
  cancelStreaming() {}
  async arrayBuffer() {
    return new Uint8Array(this.received).buffer;
  }
  async text() {
    return this.received.toString('utf8');
  }
}

class NativeRequest extends SharedObject {
  request?: ClientRequest;
  refuse?: (error: Error) => void;

  constructor(readonly response: NativeResponse) {
    super();
  }

  start(url: string, { method, headers }: Head, body?: Uint8Array) {
    return new Promise<NativeResponse>((resolve, reject) => {
      // Kept for `cancel`, which must end the promise even offline, when there is no request to
      // destroy.
      this.refuse = reject;
      if (!phone.isOnline) {
        setTimeout(() => reject(new Error('java.net.UnknownHostException')), 20);
        return;
      }
      this.request = http.request(
        url,
        { method, headers: Object.fromEntries(headers) },
        async (message) => {
          try {
            this.response.message = message;
            this.response.received = Buffer.concat(await message.toArray());
            resolve(this.response);
          } catch (error) {
            reject(error);
          }
        },
      );
      this.request.on('error', reject);
      this.request.end(body && Buffer.from(body));
    });
  }

  cancel() {
    this.request?.destroy();
    this.refuse?.(new Error('canceled'));
  }
}

provide('ExpoFetchModule', { NativeRequest, NativeResponse });
