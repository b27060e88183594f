/** The variable that holds the protocol's context. */
export const PYTHON_PROTOCOL_CONTEXT = 'protocol';

/** Holds the definitions of labware that robots don't bring along, by URI. */
export const PYTHON_CUSTOM_LABWARE = 'CUSTOM_LABWARE';

export const PYTHON_OFF_DECK = 'protocol_api.OFF_DECK';

export const PYTHON_API_LEVEL = '2.31';
