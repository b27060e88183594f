/** The name of something on a robot that a window wants to hear about when it changes. */
export type NotifyTopic =
  | 'ALL_TOPICS'
  | 'robot-server/runs'
  | `robot-server/runs/${string}`
  | 'robot-server/runs/commands_links'
  | `robot-server/runs/pre_serialized_commands/${string}`
  | 'robot-server/maintenance_runs/current_run'
  | 'robot-server/deck_configuration'
  | 'robot-server/labwareOffsets'
  | 'robot-server/camera'
  | `robot-server/clientData/${string}`
  | `robot-server/dataFiles/${string}/images`;

export const FAILURE_STATUSES = {
  /** The robot's broker port is blocked. */
  ECONNREFUSED: 'ECONNREFUSED',
  ECONNFAILED: 'ECONNFAILED',
} as const;

export type NotifyFailure = keyof typeof FAILURE_STATUSES;
export type NotifyRefetchData = { refetch: true };
export type NotifyUnsubscribeData = { unsubscribe: true };
export type NotifyBrokerResponses = NotifyRefetchData | NotifyUnsubscribeData;
/** What a window is told about a topic; a failure on "ALL_TOPICS" concerns the whole robot. */
export type NotifyResponseData = NotifyBrokerResponses | NotifyFailure;
