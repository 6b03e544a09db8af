/*
 * Ties the battle records to the short keys of their stored form, checks them, and derives what a
 * match needs from them: creatures, constraints and the number of defeats that ends it. The
 * methods of the two interfaces read through virtual getters, so they work the same for each
 * implementation of these. A battle's IsValid hands its error prefix down to its team's creatures,
 * so their messages begin with the same text. Creatures and constraints are made by the running
 * game, and a null from it is passed on or left out instead of being used.
 */
#include "data/records/battles/pve_battle_data.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/record_check.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_hp_state.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

// Live events name some by their members.
EnumerationNames NamesOf(KillCount) {
  // Both spellings of a member share its number, so "kfour" and "FOUR" both mean 4. The numbers
  // must stay equal to the member's position in KillCount, because the win and lose counts cast
  // the member straight to an integer.
  static constexpr Engine::EnumerationName NAMES[] = {{0, "kzero"}, {1, "kone"}, {2, "ktwo"}, {3, "kthr"},
                                                      {4, "kfour"}, {0, "Zero"}, {1, "One"},  {2, "Two"},
                                                      {3, "Three"}, {4, "FOUR"}};
  return NAMES;
}

void PVEBattleCreature::Describe(Fields& fields) {
  fields("pvecrsd", CreatureStaticData);
  fields("crlvl", Level);
  fields("aepat", AepAttackTier);
  fields("aepht", AepHealthTier);
  fields("aepst", AepSpeedTier);
}

void TeamSelectSlotData::Describe(Fields& fields) {
  fields("tssfc", ForcedCreature);
  fields("tssc", Constraints);
  fields("tssr", Recommendations);
}

void PVEBattleData::Describe(Fields& fields) {
  fields("ailvl", AiName);
  fields("sa", SwapAllowed);
  fields("nsa", NumSwapsAllowed);
  fields("tbd", TutoBattleData);
  fields("pvecrt", Team);
  fields("wincon", WinCondition);
  fields("losecon", LoseCondition);
  fields("plcrli", PlayerCreatureLimit);
  fields("rdrd", ModifiersData);
  fields("pveps", PlayerSlots);
}

// Creatures of the computer

PVEBattleCreature::PVEBattleCreature() : CreatureHpState(New<Zal::CreatureHpState>()) {}

// Asks the game for the creature by GUID and level, then adds what the entry itself decides: the
// points of its three tiers and its HP state. It stops at a null creature, since the later steps
// all write to it.
Ptr<ICreature> IBattleCreatureData::MakeCreature() const {
  Ptr<ICreature> creature = RunningGame::Current().NewCreature(GetCreatureStaticDataGuid(), GetLevel());
  if (!creature) return nullptr;
  using Attribute = AepTierData::AttributeType;
  // Each row joins the attribute that selects the tier table, the resource that receives the
  // points and the entry's own tier. The three must be of the same stat, or one stat would be
  // raised by the tier of another.
  const auto boosts = {std::tuple(Attribute::Attack, SorvelResourceType::AEP_Attack, GetAepAttackTier()),
                       std::tuple(Attribute::Health, SorvelResourceType::AEP_Health, GetAepHealthTier()),
                       std::tuple(Attribute::Speed, SorvelResourceType::AEP_Speed, GetAepSpeedTier())};
  const auto config = GetConfiguration<AepConfigurationData>();
  for (const auto& [attribute, resource, level] : boosts) {
    const Ptr<AepTier> tier = config ? config->GetTier(attribute) : nullptr;
    // Without a configuration, or without a table for this attribute, the amount is still written,
    // as 0, so the creature doesn't keep whatever it was created with.
    creature->SetAepPoints(static_cast<int32_t>(resource), tier ? tier->GetPointsForLevel(level) : 0);
  }
  creature->SetHpState(GetCreatureHpState());
  return creature;
}

Ptr<ICreature> PVEBattleCreature::CreateCreatureFromPVEBattleCreature(const Ptr<PVEBattleCreature>& entry) {
  if (!entry) {
    LogWrapper::LogError(
        "PVEBattleData.PVEBattleCreature.CreateCreatureFromPVEBattleCreature() pveBattleCreature is null");
    return nullptr;
  }
  return entry->MakeCreature();
}

// No check ends the method early, so one call goes through all five rules. Level counts from 1 and
// the tiers from 0, which the defaults of the fields already meet; the species has no such default
// and must be set.
bool PVEBattleCreature::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " PVEBattleCreature: ");
  checker.Check(bool(CreatureStaticData.GetNoWarning()), "CreatureStaticData is null.");
  checker.Check(Level >= 1, "Level is less than 1.");
  checker.Check(AepAttackTier >= 0, "AepAttackTier is less than 0.");
  checker.Check(AepHealthTier >= 0, "AepHealthTier is less than 0.");
  checker.Check(AepSpeedTier >= 0, "AepSpeedTier is less than 0.");
  return checker.IsValid();
}

// Slots of the player's team

std::vector<Ptr<IConstraint>> TeamSelectSlotData::ConvertConstraints(
    const std::vector<Ptr<ConstraintBaseData>>& records) {
  std::vector<Ptr<IConstraint>> constraints;
  for (const auto& record : records) {
    // A null record and one for which the game makes no constraint end the same way: a message,
    // and no entry in the result. The result can thus be shorter than the input, and positions may
    // shift: of three records with a null in the middle, the third comes out at index 1.
    if (Ptr<IConstraint> constraint = record ? RunningGame::Current().MakeConstraint(record) : nullptr) {
      constraints.push_back(std::move(constraint));
    } else {
      LogWrapper::LogError("TeamSelectSlotData:ConvertConstraints: Unhandled constraint.");
    }
  }
  return constraints;
}

// Battles

bool IPveBattleData::HasRuleModifiers() const {
  const Ptr<IClampingRulesData> rules = GetModifiersData();
  return rules && rules->HasModifiers();
}

int32_t IPveBattleData::GetBattleWinCount() const {
  const auto team = GetTeam();
  // Null entries of the team don't count as creatures. With FOUR as the condition and a team of
  // two creatures and one null, this is 2, so the method warns and returns 2; with Two as the
  // condition it returns 2 without a warning.
  const auto creatures =
      static_cast<int32_t>(std::ranges::count_if(team, [](const auto& creature) { return bool(creature); }));
  const auto wins = static_cast<int32_t>(GetWinCondition());
  if (creatures >= wins) return wins;
  LogWrapper::LogWarning("Warning, AI team size is smaller than win count, will use AI team size.");
  return creatures;
}

int32_t IPveBattleData::GetBattleLoseCount() const {
  const int32_t limit = GetPlayerCreatureLimit();
  // The team size of the match can lower the player's limit but not raise it; without one,
  // value_or makes both sides of the minimum equal. A limit of 6 and a match size of 3 give 3, so
  // a condition of FOUR becomes 3 and Two stays 2.
  const int32_t creatures = std::min(limit, RunningGame::Current().TeamSizeInMatch().value_or(limit));
  const auto losses = static_cast<int32_t>(GetLoseCondition());
  if (creatures >= losses) return losses;
  LogWrapper::LogWarning(
      "Warning, player team limit is smaller than lose count, will use player team limit.");
  return creatures;
}

// Null slots are passed over, so the answer doesn't depend on IsValid having been called first.
bool PVEBattleData::ContainsForcedCreature() const {
  return std::ranges::any_of(PlayerSlots, [](const auto& slot) { return slot && slot->ForcedCreature; });
}

bool PVEBattleData::HasRecommendations() const {
  return std::ranges::any_of(PlayerSlots,
                             [](const auto& slot) { return slot && !slot->Recommendations.empty(); });
}

bool PVEBattleData::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  // Logs the problem at once and notes the failure without leaving IsValid, so one call reports
  // each bad creature and slot, not just the first.
  const auto report = [&](const char* problem) {
    LogWrapper::LogError(errorPrefix + " PVEBattleData: " + problem);
    isValid = false;
  };
  if (Team.empty()) report("Team list is empty.");
  for (const auto& creature : Team) {
    // The null test must come first, as IsValid is called through the pointer. A creature that
    // fails its own check has its details reported there; this message adds that the team is
    // affected.
    if (!creature || !creature->IsValid(errorPrefix)) report("Team Creature is invalid.");
  }
  for (const auto& slot : PlayerSlots) {
    if (!slot) report("TeamSlot is null.");
  }
  return isValid;
}

}  // namespace Zal
