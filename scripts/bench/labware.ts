/*
 * Expands all labware recipes into definitions and compares that with parsing the same definitions
 * from JSON text. Each way is timed once at first and then as the fastest of 20 more runs.
 */
import { expandLabware } from '#definitions/labware/recipes/expand.ts';
import { ALL_RECIPES } from '#definitions/labware/recipes/schema2/all.ts';

const RUNS = 20;

/** What it costs to keep the built-in labware as recipes, where its definitions could be read as JSON. */
export function measure(): string[] {
  const [first, definitions] = time(makeDefinitions);
  const texts = definitions.map(definition => JSON.stringify(definition));
  const [firstParsing] = time(() => texts.map(text => JSON.parse(text)));
  const again = fastest(makeDefinitions);
  const parsingAgain = fastest(() => texts.map(text => JSON.parse(text)));
  return [
    `All ${definitions.length} labware definitions made from their recipes: ${first} ms at first, ${again} ms again`,
    `The same parsed from JSON: ${firstParsing} ms at first, ${parsingAgain} ms again`,
  ];
}

function makeDefinitions() {
  // Versions count from 1, indexes from 0: a recipe with three versions gives versions 1, 2 and 3.
  return ALL_RECIPES.flatMap(recipe => recipe.versions.map((_, index) => expandLabware(recipe, index + 1)));
}

function fastest(act: () => unknown): number {
  return Math.min(...Array.from({ length: RUNS }, () => time(act)[0]));
}

function time<Result>(act: () => Result): [milliseconds: number, result: Result] {
  const start = performance.now();
  const result = act();
  // Rounded to whole milliseconds, so 0.4 ms counts as 0.
  return [Math.round(performance.now() - start), result];
}
