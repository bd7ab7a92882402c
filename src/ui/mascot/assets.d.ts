declare module '*.webp' {
  const picture: import('react-native').ImageSourcePropType;
  export default picture;
}

declare module '*.riv' {
  const animation: number;
  export default animation;
}

declare module '*.wasm' {
  /** Imported by the web version only, where an asset is its URL. */
  const address: string;
  export default address;
}
