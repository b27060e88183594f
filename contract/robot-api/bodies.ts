/** Most answers of a robot wrap what they carry. */
export interface DataBody<Data> {
  data: Data;
}

export interface RobotErrorBody {
  errors?: Array<{ id?: string; title?: string; detail?: string; errorCode?: string; meta?: unknown }>;
  message?: string;
  /** Sent with a refusal for missing rights. */
  requiredScopes?: string[];
}

/** The window of a list that an answer holds. */
export interface ListMeta {
  /** Index of the first element sent. */
  cursor: number;
  /** Elements in all. */
  totalLength: number;
}
