declare module '*.webp' {
  const picture: import('react-native').ImageSourcePropType;
  export default picture;
}

declare module '*.riv' {
  const animation: number;
  export default animation;
}

declare module '*.wasm' {
  /** Imported by the browser's version only, where an asset is its address. */
  const address: string;
  export default address;
}
