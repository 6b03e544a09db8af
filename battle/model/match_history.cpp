/*
 * Turns the list under "ent" of a server map into typed damage records. Each entry names its kind
 * under "t"; for the one kind that is known, a record is made, filled from the entry's own map and
 * appended. A record can then print itself as text for the log.
 */
#include "battle/model/match_history.h"

#include "base/values/text.h"
#include "battle/model/unit_descriptor.h"
#include "core/logging/log_wrapper.h"

namespace Zal {

void DamageDealtHistory::Read(const GameServerMap& map) {
  map.Read("uid", UnitId);
  map.Read("auid", AffectedUnitId);
  map.Read("abguid", UsedAbilityGuid);
  // The server sends a whole number, which UnitDescriptor scales to points: 149950000 is printed
  // as 15 in match_update_test.cpp.
  if (int64_t damage = 0; map.Read("dam", damage)) DamageDealt = UnitDescriptor::ConvertLongToFloat(damage);
  map.Read("turn", TurnCounter);
  map.Read("cri", IsCritical);
}

std::string DamageDealtHistory::ToStringForSimulation() const {
  return Orvex::Format(
      "DamageDealtHistory:\nTurn: {0}\nUnitId: {1}\nAffectedUnitId: {2}\nUsedAbilityGuid: {3}\nDamageDealt: "
      "{4}\nIsCritical: {5}\n",
      TurnCounter, UnitId, AffectedUnitId, UsedAbilityGuid, DamageDealt, IsCritical ? "True" : "False");
}

void MatchHistory::Read(const GameServerMap& map) {
  if (!map.Contains("ent")) return;
  const auto* const entries = map.Find("ent")->If<Ptr<OrvexNet::SessionList>>();
  if (!entries || !*entries)
    return LogWrapper::LogError("Cannot read MatchHistory because ent is of wrong type.");
  // Emptied only here, so a missing or mistyped "ent" leaves earlier entries in place.
  Entries.clear();
  for (const OrvexNet::SessionValue& value : **entries) {
    const auto* const entry = value.If<Ptr<GameServerMap>>();
    if (!entry || !*entry || !(*entry)->Contains("t")) continue;
    const auto type = (*entry)->Get<std::string>("t");
    if (type != DamageDealtHistory::KEY) {
      LogWrapper::LogWarning("Match history type: " + type + " is not yet implemented");
      continue;
    }
    const auto damage = New<DamageDealtHistory>();
    damage->Read(**entry);
    Entries.push_back(damage);
  }
}

}  // namespace Zal
