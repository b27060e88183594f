import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { ProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { addDefinition, type Session } from '../commands/session.ts';

/** Members of results that hold ids of labware, and those that hold definitions. */
const ID_MEMBERS = ['labwareId', 'labwareIds', 'stackLabwareId', 'storedLabware', 'addedLabware'];
const DEFINITION_MEMBERS = [
  'definition',
  'lidStackDefinition',
  'primaryLabwareDefinition',
  'lidLabwareDefinition',
  'adapterLabwareDefinition',
];

/** Lets the robot know the labware that a command is about, also that of users. */
export function adoptDefinitions(session: Session, { result }: RunTimeCommand): void {
  const members: Record<string, unknown> = result ?? {};
  for (const name of DEFINITION_MEMBERS) {
    if (members[name] != null) addDefinition(session, members[name] as LabwareDefinition);
  }
}

/** Takes into the run what the analysis says that a command loads, so that both name everything alike. */
export function adoptFromAnalysis(
  session: Session,
  { labware, pipettes }: ProtocolAnalysis,
  { params, result }: RunTimeCommand,
): void {
  const members: Record<string, unknown> = result ?? {};
  for (const id of ID_MEMBERS.flatMap(name => collectIds(members[name]))) {
    const loaded = labware.find(candidate => candidate.id === id);
    if (loaded != null && !session.labware.some(known => known.id === id))
      session.labware.push({ ...loaded });
  }
  const pipette = pipettes.find(({ id }) => id === members.pipetteId);
  if (pipette != null) session.pipettes.push(pipette);

  const stacker = session.stackers.get(params.moduleId ?? '');
  const stored = members.primaryLabwareDefinition as LabwareDefinition | undefined;
  if (stacker != null && stored != null) stacker.primaryLabwareURI = getLabwareDefURI(stored);
}

/** Ids stand alone, in lists, or as the members of stored items. */
function collectIds(value: unknown): string[] {
  if (typeof value === 'string') return [value];
  if (typeof value !== 'object' || value === null) return [];
  return Object.values(value).flatMap(collectIds);
}
