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
    return this.read('isAppLevelLogin', false);
  }

  getFeatureName(): string {
    return this.read('featureName', '');
  }

  getApplicationName(): string {
    return this.read('applicationName', '');
  }

  getCurrentUsername(): string {
    return this.read('currentUsername', '');
  }

  getConnectionName(): string {
    return this.read('connectionName', '');
  }

  /** Java's null comes as a record. */
  private read<Name extends keyof Settings>(name: Name, nothing: Settings[Name]): Settings[Name] {
    const value = this.initialSettings?.[name];
    return value === undefined || typeof value === 'object' ? nothing : value;
  }
}
