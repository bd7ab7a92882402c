import type AppMetrica from '@appmetrica/react-native-analytics';
import { NativeModules } from 'react-native';

type Sdk = typeof AppMetrica;

/** Loaded on first use. Null in a build without the SDK. */
export const loadAnalyticsSdk: (() => Promise<Sdk>) | null = NativeModules.AppMetrica
  ? async () => (await import('@appmetrica/react-native-analytics')).default
  : null;
