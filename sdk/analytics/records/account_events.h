// Reports of accounts, age and consent.
#pragma once
#include "sdk/analytics/records/player_context.h"

namespace Kestova::Analytics {

enum class IdentityProvider {
  Guest,
  Facebook,
  GooglePlay,
  GoogleSignIn,
  Apple,
  Cognito,
  PlayFab,
  AppleGameCenter
};
std::span<const Engine::EnumerationName> NamesOf(IdentityProvider);
enum class AuthenticationOperation { Login, Link, Unlink, ForceLink };
std::span<const Engine::EnumerationName> NamesOf(AuthenticationOperation);
enum class AuthenticationResult { Success, Fail, FailAccountLinkedToOtherPlayer };
std::span<const Engine::EnumerationName> NamesOf(AuthenticationResult);
enum class QzvidEventType { Viewed, Created, Connected, Updated, Disconnected };
std::span<const Engine::EnumerationName> NamesOf(QzvidEventType);
enum class QzvidPathway { Indeterminate, EntryPoint, Splash, Register, Login, Logout };
std::span<const Engine::EnumerationName> NamesOf(QzvidPathway);
enum class ComplianceOption { DataSharing };
std::span<const Engine::EnumerationName> NamesOf(ComplianceOption);
enum class ComplianceChoice { OptIn, OptOut };
std::span<const Engine::EnumerationName> NamesOf(ComplianceChoice);
enum class ConsentManagementPlatform { Usercentrics };
std::span<const Engine::EnumerationName> NamesOf(ConsentManagementPlatform);
enum class AgeClass { Adult, Teen, Child };
std::span<const Engine::EnumerationName> NamesOf(AgeClass);

// One attempt to log the player in, or to link, unlink or force-link the player's account with an identity provider,
// and its result.
struct PlayerAuthentication {
  static constexpr int32_t SCHEMA_ID = 1259;

  EventHeader Header = {};
  std::optional<std::string> PlayerId = {};
  Analytics::IdentityProvider IdentityProvider = {};
  Analytics::AuthenticationOperation AuthenticationOperation = {};
  Analytics::AuthenticationResult AuthenticationResult = {};

  void Describe(Engine::Fields& fields);
};

struct QzvidProperties {
  std::optional<bool> WantsNews = {};
  std::optional<bool> Remembered = {};
  int32_t TotalConnected = 0;

  void Describe(Engine::Fields& fields);
};

// One step of the flow of the parent company's player-account plug-in.
struct QzvidFlow {
  static constexpr int32_t SCHEMA_ID = 1237;

  EventHeader Header = {};
  QzvidEventType EventType = {};
  std::string QzvidPluginVersion = {};
  std::optional<std::string> Qzvid = {};
  QzvidPathway Pathway = {};
  std::string ScreenId = {};
  std::optional<std::string> SubScreenId = {};
  std::optional<QzvidProperties> Properties = {};

  void Describe(Engine::Fields& fields);
};

struct ComplianceOptionChoice {
  ComplianceOption Option = {};
  ComplianceChoice Choice = {};

  void Describe(Engine::Fields& fields);
};

// The player's choices on the compliance options.
struct Compliance {
  static constexpr int32_t SCHEMA_ID = 1221;

  EventHeader Header = {};
  std::vector<ComplianceOptionChoice> Choices = {};

  void Describe(Engine::Fields& fields);
};

// The player's consent, as a consent-management platform has it.
struct ConsentManagement {
  static constexpr int32_t SCHEMA_ID = 1222;

  EventHeader Header = {};
  Analytics::ConsentManagementPlatform ConsentManagementPlatform = {};
  std::string CmpDeviceId = {};
  std::string TcConsentString = {};

  void Describe(Engine::Fields& fields);
};

// The age class that the player reported at the age gate and the class the player had before.
struct AgeGateResult {
  static constexpr int32_t SCHEMA_ID = 1207;

  EventHeader Header = {};
  std::optional<AgeClass> ReportedAgeClass = {};
  std::optional<AgeClass> PreviousAgeClass = {};

  void Describe(Engine::Fields& fields);
};

}  // namespace Kestova::Analytics
