import type { CodegenConfig } from '@graphql-codegen/cli';

/** Types only: the documents themselves are parsed by the module that holds them. */
const config: CodegenConfig = {
  schema: 'gateway/schema.graphql',
  documents: 'src/graphql/documents/*.ts',
  generates: {
    'src/graphql/generated/graphql.ts': {
      plugins: ['typescript-operations'],
      config: {
        // The client hides the fields of a fragment unless its spread says `@unmask`; so do the types.
        inlineFragmentTypes: 'mask',
        customDirectives: { apolloUnmask: true },
        skipTypeNameForRoot: true,
        enumType: 'string-literal',
        useTypeImports: true,
        scalars: { BigInteger: { input: 'number | string', output: 'number | string' } },
        defaultScalarType: 'unknown',
      },
    },
  },
};

export default config;
