import type { GeneratorMetadata } from '@supabase/postgrest-typegen';
import { generateTypescript, sortGeneratorMetadata } from '@supabase/postgrest-typegen/generation';
import { introspect } from '@supabase/postgrest-typegen/introspection';
import { format } from 'oxfmt';

import { openPool } from './postgres/connections';
import { startThrowawayCluster } from './postgres/template';

const HEADER = '// Written by "npm run generate" from supabase/migrations. Do not edit.\n\n';

/** Every argument of a Postgres function may be null, but the generator doesn't include that. */
function allowNullArguments(code: string): string {
  return code.replace(/Args: \{ (.+?) \}; Returns/g, (_signature, list: string) => {
    const fields = list
      .split(/,(?=")/)
      .map((field) => (/: (Json|unknown)$/.test(field) ? field : `${field} | null`));
    return `Args: { ${fields.join('; ')} }; Returns`;
  });
}

/** Removes the list of Postgres enum values, because the tables use no enums. */
const withoutEnumValues = (code: string) => code.replace(/\nexport const Constants = [^]*$/, '');

/** The procedures that Postgres doesn't allow to change anything. */
function renderReadingProcedures({ functions }: GeneratorMetadata): string {
  const names = functions.flatMap(({ name, behavior }) => (behavior === 'VOLATILE' ? [] : `'${name}'`));
  return `\nexport const READING_PROCEDURES = new Set([${names.join()}]);\n`;
}

export async function renderDatabaseTypes(): Promise<string> {
  const cluster = await startThrowawayCluster();
  const pool = openPool(cluster.url('postgres'));
  const metadata = await introspect(pool, { includedSchemas: ['public'] }).finally(async () => {
    await pool.end();
    await cluster.stop();
  });

  const sorted = sortGeneratorMetadata(metadata);
  return generateTypescript(sorted, {
    postgrestVersion: '12',
    detectOneToOneRelationships: true,
    async format(code) {
      const types = withoutEnumValues(allowNullArguments(code));
      const formatted = await format('database.ts', types + renderReadingProcedures(sorted), {
        printWidth: 110,
        singleQuote: true,
      });
      const [problem] = formatted.errors;
      if (problem) throw new Error(`The generated database types do not parse: ${problem.message}`);
      return HEADER + formatted.code;
    },
  });
}
