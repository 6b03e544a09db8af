// What happened in a match, as the server can list it beside the match itself (MatchData::MatchHistoryRaw). Only damage is
// told so far.
//
//   MatchHistory history;
//   history.Read(*match.MatchHistoryRaw);
#pragma once
#include "battle/model/record.h"

namespace Zal {

class MatchHistoryEntry : public Engine::Object {
 public:
  // Absent keys leave their values as they are.
  virtual void Read(const GameServerMap& map) = 0;
  // Several lines for the log of a simulated battle.
  virtual std::string ToStringForSimulation() const = 0;
};

class DamageDealtHistory final : public MatchHistoryEntry {
 public:
  static constexpr std::string_view KEY = "ddh";

  void Read(const GameServerMap& map) override;
  std::string ToStringForSimulation() const override;

  int32_t UnitId = 0;  // the attacker
  int32_t AffectedUnitId = 0;
  std::string UsedAbilityGuid;
  float DamageDealt = 0;
  int32_t TurnCounter = 0;
  bool IsCritical = false;
};

class MatchHistory {
 public:
  // Entries of an unknown kind are left out, with a word in the log.
  void Read(const GameServerMap& map);

  std::vector<Ptr<MatchHistoryEntry>> Entries;
};

}  // namespace Zal
