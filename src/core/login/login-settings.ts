/** What the native side tells the login page. */
interface Settings {
  isAppLevelLogin: boolean;
  featureName: string;
  applicationName: string;
  currentUsername: string;
  connectionName: string;
}

export class LoginAPI {
  /** Null until the native side has answered. */
  initialSettings: Settings | null = null;

  isAppLevelLogin(): boolean {
    return this.initialSettings?.isAppLevelLogin ?? false;
  }

  getFeatureName(): string {
    return this.initialSettings?.featureName ?? '';
  }

  getApplicationName(): string {
    return this.initialSettings?.applicationName ?? '';
  }

  getCurrentUsername(): string {
    return this.initialSettings?.currentUsername ?? '';
  }

  getConnectionName(): string {
    return this.initialSettings?.connectionName ?? '';
  }
}
