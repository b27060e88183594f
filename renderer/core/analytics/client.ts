type Properties = Record<string, unknown>;

export interface AnalyticsClientSettings {
  token: string;
  /** The service's address; events go to "/track" beneath it. */
  url: string;
}

/**
 * Speaks with the analytics service. It begins opted out, keeps nothing on the computer and sends nothing by
 * itself.
 */
export interface AnalyticsClient {
  /** Everything that follows belongs to this installation. */
  identify: (id: string) => void;
  optIn: () => void;
  optOut: () => void;
  /** Forgets the installation and the properties of all events. */
  reset: () => void;
  /** Adds properties to every event that follows. */
  register: (properties: Properties) => void;
  track: (name: string, properties?: Properties) => Promise<void>;
}

export function createAnalyticsClient({ token, url }: AnalyticsClientSettings): AnalyticsClient {
  let isOptedIn = false;
  let distinctId: string | null = null;
  let superProperties: Properties = {};

  return {
    identify(id) {
      distinctId = id;
    },
    optIn() {
      isOptedIn = true;
    },
    optOut() {
      isOptedIn = false;
    },
    reset() {
      distinctId = null;
      superProperties = {};
    },
    register(properties) {
      superProperties = { ...superProperties, ...properties };
    },
    async track(name, properties) {
      if (!isOptedIn) return;
      const event = {
        event: name,
        properties: {
          ...superProperties,
          ...properties,
          token,
          distinct_id: distinctId,
          time: Date.now(),
          $insert_id: crypto.randomUUID(),
        },
      };
      const response = await fetch(`${url.replace(/\/$/, '')}/track`, {
        method: 'POST',
        body: new URLSearchParams({ data: JSON.stringify([event]) }),
        credentials: 'omit',
        // The last events of a closing window are sent all the same.
        keepalive: true,
      });
      if (!response.ok) throw new Error(`The analytics service answered with status ${response.status}`);
    },
  };
}
