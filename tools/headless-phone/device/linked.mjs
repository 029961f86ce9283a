// What the Android build would contain: the native modules that autolinking finds, and what their sources declare.

import { globSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { NATIVE_BUILD } from '../build-output.mjs';

const require = createRequire(`${process.cwd()}/`);
const { combineSchemas } = require('@react-native/codegen/lib/cli/combine/combine-js-to-schema');

const read = (patterns) => globSync(patterns).map((file) => ({ file, text: readFileSync(file, 'utf8') }));
const captures = (text, pattern) => [...text.matchAll(pattern)].map((match) => match[1]);

const { libraryFolders, expoFolders, manifest } = JSON.parse(readFileSync(NATIVE_BUILD, 'utf8'));
export { manifest };

const declarations = read([
  'node_modules/react-native/src/private/**/Native*.js',
  ...libraryFolders.map((root) => `${root}/{src,specs}/**/Native*.ts`),
  ...libraryFolders.map((root) => `${root}/src/specs/Native*.js`),
]);
const javaSources = read(libraryFolders.map((root) => `${root}/android/src/main/**/*Module.{java,kt}`));
const expoSources = read(expoFolders.map((folder) => `${folder}/src/main/**/*Module.kt`));

/** The methods of a React Native module by name, each with the types of its parameters; none if it is not linked. */
export function describeTurboModule(name) {
  const named = new RegExp(`TurboModuleRegistry\\.get\\w*<\\w+>\\(\\s*['"]${name}['"]`);
  const source = declarations.find(({ text }) => named.test(text));
  if (source) {
    const [{ spec: declared }] = Object.values(combineSchemas([source.file]).modules);
    return declared.methods.map(({ name, typeAnnotation }) => {
      const { params, returnTypeAnnotation } = typeAnnotation.typeAnnotation ?? typeAnnotation;
      return { name, params, isAsync: returnTypeAnnotation.type === 'PromiseTypeAnnotation' };
    });
  }
  const java = javaSources.find(({ text }) => text.includes(`"${name}"`) && text.includes('@ReactMethod'));
  return (
    java &&
    captures(java.text, /@ReactMethod[^]*?(?:fun|void) (\w+)\(/g).map((name) => ({ name, isAsync: true }))
  );
}

/** The same for an Expo module, with the properties and events of its views. */
export function describeExpoModule(name) {
  const named = new RegExp(`(Name\\(|@ExpoModule\\(|MODULE_NAME = )"${name}"`);
  const text = expoSources.find((source) => named.test(source.text))?.text;
  if (!text) return undefined;
  const methods = (pattern, isAsync) => captures(text, pattern).map((name) => ({ name, isAsync }));
  return {
    methods: [
      ...methods(/\bFunction(?:<.*>)?\("(\w+)"/g, false),
      ...methods(/\bAsyncFunction(?:<.*>)?\("(\w+)"/g, true),
      ...methods(/@JS\s+fun (\w+)/g, false),
      ...methods(/@JS\s+suspend fun (\w+)/g, true),
    ],
    props: captures(text, /\bProp(?:<.*>)?\("(\w+)"/g),
    events: captures(text, /"(on[A-Z]\w+)"/g),
  };
}
