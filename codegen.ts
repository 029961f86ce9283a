import type { CodegenConfig } from '@graphql-codegen/cli';

/** Types only: the documents themselves are parsed by the module that holds them. */
const config: CodegenConfig = {
  schema: 'gateway/schema.graphql',
  documents: 'src/graphql/documents/*.ts',
  generates: {
    'src/graphql/generated/graphql.ts': {
      plugins: ['typescript-operations'],
      config: {
        // With data masking, Apollo hides a fragment's fields unless its spread has `@unmask`. The types do the same.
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
