// What is known of the player's age and of what he agreed to, and what he may do by that. ComplianceService owns the
// live state.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "base/values/dictionary.h"
#include "engine/fields/fields.h"

namespace Kestova {

enum class AgeClass { UnknownAge, Adult, Teen, Child };
constexpr std::array<Engine::EnumerationName, 4> AGE_CLASSES = {
    {{0, "UnknownAge"}, {1, "Adult"}, {2, "Teen"}, {3, "Child"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(AgeClass) { return AGE_CLASSES; }

// What comes next: nothing, the question for his age, or a class that waits to be taken over.
enum class AgeAction { DoNothing, ShowAgeGate, UpdateAge };
constexpr std::array<Engine::EnumerationName, 3> AGE_ACTIONS = {
    {{0, "DoNothing"}, {1, "ShowAgeGate"}, {2, "UpdateAge"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(AgeAction) { return AGE_ACTIONS; }

// Conditional: once the player himself has said that he wants it.
enum class PermissionValue { Restricted, Conditional, Permitted };
constexpr std::array<Engine::EnumerationName, 3> PERMISSION_VALUES = {
    {{0, "Restricted"}, {1, "Conditional"}, {2, "Permitted"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(PermissionValue) { return PERMISSION_VALUES; }

enum class PermissionName {
  SocialNetworks,
  EmailCampaigns,
  FirstPartyEmailLogin,
  BehavioralMarketingAdvertising,
  PushNotifications,
  PromotionalLanguage,
  Chat,
  ClubsTeams,
  ShowIdfaConsent,
  ShowCmp
};
constexpr std::array<Engine::EnumerationName, 10> PERMISSION_NAMES = {{{0, "SocialNetworks"},
                                                                       {1, "EmailCampaigns"},
                                                                       {2, "FirstPartyEmailLogin"},
                                                                       {3, "BehavioralMarketingAdvertising"},
                                                                       {4, "PushNotifications"},
                                                                       {5, "PromotionalLanguage"},
                                                                       {6, "Chat"},
                                                                       {7, "ClubsTeams"},
                                                                       {8, "ShowIdfaConsent"},
                                                                       {9, "ShowCmp"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(PermissionName) { return PERMISSION_NAMES; }

enum class ComplianceOption { DataSharing };
constexpr std::array<Engine::EnumerationName, 1> COMPLIANCE_OPTIONS = {{{0, "DataSharing"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(ComplianceOption) { return COMPLIANCE_OPTIONS; }
enum class ComplianceStatus { OptIn, OptOut };

// An opt-in counts as Permitted, an opt-out as Restricted.
using ComplianceStatuses = Orvex::Dictionary<ComplianceOption, PermissionValue>;

// What somebody has told, and of which account it is the age.
struct ToldAge {
  void Describe(Engine::Fields& fields);
  int64_t Account = 0;
  Kestova::AgeClass AgeClass = AgeClass::UnknownAge;
  std::optional<int32_t> Age;
  std::optional<int64_t> AgeTold;
};

struct ComplianceState {
  void Describe(Engine::Fields& fields);

  ComplianceStatuses ComplianceStatus;
  Kestova::AgeClass PendingClassAge = AgeClass::UnknownAge;
  // By whose rules the class last changed, or it was last seen whether he must be asked.
  std::string CountryCode;
  // When the class last changed, in milliseconds since 1970.
  std::optional<int64_t> Timestamp;
  // As the player told it, and when.
  std::optional<int32_t> Age;
  std::optional<int64_t> AgeTold;
  AgeAction Action = AgeAction::DoNothing;
  Kestova::AgeClass AgeClass = AgeClass::UnknownAge;
  Kestova::AgeClass PreviousAgeClass = AgeClass::UnknownAge;
  std::string DeviceId;
  // Whose age this is; 0: that of whoever logs in next.
  int64_t Account = 0;
  // What whoever plays has told since he came, whichever account he is at.
  ToldAge Player;
  // To which he has come, and whose age nobody has told here, while the server knows a grown-up there; else 0.
  int64_t GrownUpsAccount = 0;
  // Of the device's other accounts; of the present one, too, while somebody younger plays there, or who hasn't told his age.
  std::vector<ToldAge> Others;
};

// What each age and each consent allows, as the app's data say.
class Permissions {
 public:
  // A table of PermissionName: {"ageGate": {AgeClass: PermissionValue}, "compliance": {ComplianceOption: PermissionValue}}.
  // Throws FormatError for anything else.
  explicit Permissions(const std::string& json);

  // What nobody has settled is Conditional.
  PermissionValue Evaluate(PermissionName name, const ComplianceState& state) const;

 private:
  struct Rules {
    void Describe(Engine::Fields& fields);
    Orvex::Dictionary<AgeClass, PermissionValue> AgeGate;
    ComplianceStatuses Compliance;
  };
  Orvex::Dictionary<PermissionName, Rules> _table;
};

// By which ages the players of a country are grown up.
struct Ages {
  void Describe(Engine::Fields& fields);
  AgeClass ClassOf(int32_t age) const;

  // None: all countries that no other entry names.
  std::vector<std::string> Countries;
  // Whether players are asked at all.
  bool AgeGate = true;
  // The first age that counts as such.
  std::optional<int32_t> Adult, Teen;
};

class AgeMap {
 public:
  // {"regions": [Ages, …]}. A country in two regions goes by the first, which is logged. Throws FormatError for anything
  // else.
  explicit AgeMap(const std::string& json);
  // With the ages of the default entry where the country's own has none.
  Ages ForCountry(const std::string& code) const;

 private:
  Ages _default{.AgeGate = false};
  Orvex::Dictionary<std::string, Ages> _regions;
};

}  // namespace Kestova
