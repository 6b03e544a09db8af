#include "platform/consent/compliance_state.h"

#include "base/json/json_mapper.h"
#include "sdk/logging/logger_manager.h"

namespace Kestova {

using Orvex::JsonMapper;
using Orvex::JsonValue;

void ComplianceState::Describe(Engine::Fields& fields) {
  fields("ComplianceStatus", ComplianceStatus);
  fields("PendingClassAge", PendingClassAge);
  fields("CountryCode", CountryCode);
  fields("Timestamp", Timestamp);
  fields("Action", Action);
  fields("AgeClass", AgeClass);
  fields("PreviousAgeClass", PreviousAgeClass);
  fields("DeviceId", DeviceId);
  fields("Age", Age);
  fields("AgeTold", AgeTold);
  fields("Account", Account);
  fields("Player", Player);
  fields("GrownUpsAccount", GrownUpsAccount);
  fields("Others", Others);
}

void ToldAge::Describe(Engine::Fields& fields) {
  fields("Account", Account);
  fields("AgeClass", AgeClass);
  fields("Age", Age);
  fields("AgeTold", AgeTold);
}

// --- Permissions

void Permissions::Rules::Describe(Engine::Fields& fields) {
  fields("ageGate", AgeGate);
  fields("compliance", Compliance);
}

Permissions::Permissions(const std::string& json)
    : _table(JsonMapper::To<decltype(_table)>(JsonValue::Parse(json))) {
  for (const auto& [number, name] : PERMISSION_NAMES) {
    if (_table.Contains(static_cast<PermissionName>(number))) continue;
    LoggerManager::GetLogger("Kestova.ComplianceSdk.AbstractPermissions")
        .Error("Age Gate Permissions missing an entry for " + std::string(name));
  }
}

PermissionValue Permissions::Evaluate(PermissionName name, const ComplianceState& state) const {
  using enum PermissionValue;
  const Rules* const rules = _table.Find(name);
  if (!rules) return Conditional;
  const PermissionValue* const byAge = rules->AgeGate.Find(state.AgeClass);
  for (const auto& [option, status] : state.ComplianceStatus) {
    const PermissionValue* const without = rules->Compliance.Find(option);
    if (status != Permitted && without && *without == Restricted) return Restricted;
  }
  return byAge ? *byAge : Conditional;
}

// --- Ages

void Ages::Describe(Engine::Fields& fields) {
  fields("countries", Countries);
  fields("ageGate", AgeGate);
  fields("adult", Adult);
  fields("teen", Teen);
}

AgeClass Ages::ClassOf(int32_t age) const {
  if (!AgeGate) return AgeClass::UnknownAge;
  if (Adult && age >= *Adult) return AgeClass::Adult;
  return Teen && age >= *Teen ? AgeClass::Teen : AgeClass::Child;
}

AgeMap::AgeMap(const std::string& json) {
  const JsonValue document = JsonValue::Parse(json);
  const JsonValue* const regions = document.Find("regions");
  if (!regions) throw Engine::FormatError("The age map has no regions.");
  for (const Ages& region : JsonMapper::To<std::vector<Ages>>(*regions)) {
    if (region.Countries.empty()) _default = region;
    for (const std::string& country : region.Countries) {
      if (_regions.Add(country, region)) continue;
      LoggerManager::GetLogger("Kestova.ComplianceSdk.BaseAgeMapper")
          .Error("Country code '" + country + "' is defined in two or more regions of the age map.");
    }
  }
}

Ages AgeMap::ForCountry(const std::string& code) const {
  const Ages* const found = _regions.Find(code);
  if (!found) return _default;
  Ages region = *found;
  if (!region.Adult) region.Adult = _default.Adult;
  if (!region.Teen) region.Teen = _default.Teen;
  return region;
}

}  // namespace Kestova
