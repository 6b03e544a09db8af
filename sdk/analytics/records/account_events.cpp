/*
 * Supplies the names of the account, age and consent enumerations and lists the fields of their
 * records. NamesOf is picked by the type of its argument, whose value does not matter, and returns
 * a view of a constant table. Describe passes each member with its key to the Fields object, and
 * nested records are described by their own Describe. Avro's binary form carries values without
 * names, in the order of the schema, so keys and order should change only together with the
 * schema.
 */
#include "sdk/analytics/records/account_events.h"

#include "sdk/analytics/records/names_in_order.h"

namespace Kestova::Analytics {

std::span<const Engine::EnumerationName> NamesOf(IdentityProvider) {
  // The names follow the order of the enumerators in the header, and both must stay in step. The
  // table is static because the returned span only points into it.
  static constexpr auto NAMES = NamesInOrder(
      {"Guest", "Facebook", "GooglePlay", "GoogleSignIn", "Apple", "Cognito", "PlayFab", "AppleGameCenter"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AuthenticationOperation) {
  static constexpr auto NAMES = NamesInOrder({"Login", "Link", "Unlink", "ForceLink"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AuthenticationResult) {
  static constexpr auto NAMES = NamesInOrder({"Success", "Fail", "FailAccountLinkedToOtherPlayer"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(QzvidEventType) {
  static constexpr auto NAMES = NamesInOrder({"Viewed", "Created", "Connected", "Updated", "Disconnected"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(QzvidPathway) {
  static constexpr auto NAMES =
      NamesInOrder({"Indeterminate", "EntryPoint", "Splash", "Register", "Login", "Logout"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ComplianceOption) {
  static constexpr auto NAMES = NamesInOrder({"DataSharing"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ComplianceChoice) {
  static constexpr auto NAMES = NamesInOrder({"OptIn", "OptOut"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(ConsentManagementPlatform) {
  static constexpr auto NAMES = NamesInOrder({"Usercentrics"});
  return NAMES;
}
std::span<const Engine::EnumerationName> NamesOf(AgeClass) {
  static constexpr auto NAMES = NamesInOrder({"Adult", "Teen", "Child"});
  return NAMES;
}

void PlayerAuthentication::Describe(Engine::Fields& fields) {
  // Called directly instead of being passed as a field, so the header gets no key of its own here.
  Header.Describe(fields);
  fields("playerId", PlayerId);
  // Inside the record this name means the member, which hides the enumeration. Left unset, the
  // three values read Guest, Login and Success, so a sender must fill them.
  fields("identityProvider", IdentityProvider);
  fields("authenticationOperation", AuthenticationOperation);
  fields("authenticationResult", AuthenticationResult);
}

void QzvidProperties::Describe(Engine::Fields& fields) {
  // No header here, because this is a part of QzvidFlow and not an event.
  fields("wantsNews", WantsNews);
  fields("remembered", Remembered);
  fields("totalConnected", TotalConnected);
}

void QzvidFlow::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("eventType", EventType);
  fields("qzvidPluginVersion", QzvidPluginVersion);
  fields("qzvid", Qzvid);
  fields("pathway", Pathway);
  fields("screenId", ScreenId);
  fields("subScreenId", SubScreenId);
  fields("properties", Properties);
}

void ComplianceOptionChoice::Describe(Engine::Fields& fields) {
  fields("option", Option);
  fields("choice", Choice);
}

void Compliance::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // Each element brings its option together with its choice, so the order of the list carries no
  // meaning of its own.
  fields("choices", Choices);
}

void ConsentManagement::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  fields("consentManagementPlatform", ConsentManagementPlatform);
  fields("cmpDeviceId", CmpDeviceId);
  fields("tcConsentString", TcConsentString);
}

void AgeGateResult::Describe(Engine::Fields& fields) {
  Header.Describe(fields);
  // Both classes are optional because a plain default would be the first enumerator, and an
  // unknown age would read as Adult.
  fields("reportedAgeClass", ReportedAgeClass);
  fields("previousAgeClass", PreviousAgeClass);
}

}  // namespace Kestova::Analytics
