import type { CodegenConfig } from '@graphql-codegen/cli';

/** Types only: the documents themselves are parsed by the module that holds them. */
const config: CodegenConfig = {
  schema: 'gateway/schema.graphql',
  documents: 'src/graphql/documents/*.ts',
  generates: {
    'src/graphql/generated/graphql.ts': {
      plugins: ['typescript-operations'],
      config: {
        // A type holds the fields of a fragment only where its spread has `@unmask`.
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
