#include "data/records/events/tournament_data_object.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

bool Report(const std::string& error) {
  LogWrapper::LogError(error);
  return false;
}

}  // namespace

// --- Fields

void QuantityObject::Describe(Fields& fields) {
  fields("qt", QuantityType);
  fields("v", Value);
  fields("min", Min);
  fields("max", Max);
  fields("ql", QuantityList);
}

void RewardItemObject::Describe(Fields& fields) {
  fields("q", Quantity);
  fields("r", Reward);
}

void PrizeBracketObject::Describe(Fields& fields) {
  PrizeBracket::Describe(fields);
  fields("rwds", Rewards);
}

void PrizeBracketListObject::Describe(Fields& fields) { fields("brk", PrizeBrackets); }

void TeamGeneratorItemObject::Describe(Fields& fields) {
  TeamGeneratorRow::Describe(fields);
  fields("pdm", PercentOfDifferenceInMetascores);
}

void TeamGeneratorStaticObject::Describe(Fields& fields) { fields("tgl", TeamGeneratorValues); }

void TournamentMatchmakingObject::Describe(Fields& fields) {
  TournamentMatchmaking::Describe(fields);
  fields("parameter", MatchmakingParameters);
}

void TournamentMatchmakingListObject::Describe(Fields& fields) { fields("bracket", Brackets); }

void TournamentRewardsEndMatchObject::Describe(Fields& fields) {
  TournamentRewardsEndMatch::Describe(fields);
  fields("tbr", TopBarReward);
}

void TournamentRewardsEndMatchListObject::Describe(Fields& fields) { fields("rem", RewardsEndMatch); }

void TournamentDataObject::Describe(Fields& fields) {
  fields("guid", Guid);
  fields("icon", MedalIcon);
  fields("mm", MatchmakingRules);
  fields("mmc", MatchmakingCalculation);
  fields("rem", RewardEndMatchRules);
  fields("brk", PrizeBrackets);
  fields("eabrk", EliteArenaPrizeBrackets);
  fields("are", Arena);
  fields("tmg", TeamGenerator);
  fields("cost", Cost);
  fields("stb", StartingPointBracket);
}

// --- Amounts

Ptr<Quantity> QuantityObject::ToQuantity() const {
  Ptr<Quantity> quantity;
  if (QuantityType == Zal::QuantityType::Range) {
    quantity = New<Range>(Min, Max);
  } else if (QuantityType == Zal::QuantityType::ByPlayerLevel) {
    quantity = New<ByPlayerLevel>(QuantityList);
  } else {
    quantity = New<FixedQuantity>(Value);
  }
  quantity->SetDesiredLevel(_setLevel);
  return quantity;
}

bool QuantityObject::IsValid(const std::string& errorPrefix) const {
  switch (QuantityType) {
    case Zal::QuantityType::Range:
      return (Min >= 0 && Min < Max) || Report(errorPrefix + " has an invalid min or max.");
    case Zal::QuantityType::ByPlayerLevel:
      if (QuantityList.empty()) return Report(errorPrefix + " has a null or empty QuantityList.");
      return std::ranges::min(QuantityList) >= 0 ||
             Report(errorPrefix + " has an invalid quantity inside the QuantityList.");
    default:
      return Value > 0 || Report(errorPrefix + " has an invalid fixed quantity.");
  }
}

// --- Opponents

bool TeamGeneratorItemObject::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  if (MaxLevel < MinLevel)
    isValid = Report(errorPrefix + " TeamGeneratorItemObject: MaxLevel cannot be less than MinLevel.");
  if (AEPMax < AEPMin)
    isValid = Report(errorPrefix + " TeamGeneratorItemObject: AEPMax cannot be less than AEPMin.");
  return isValid;
}

bool TeamGeneratorStaticObject::IsValid(const std::string& errorPrefix) const {
  return std::ranges::none_of(TeamGeneratorValues,
                              [&errorPrefix](const auto& item) { return !item->IsValid(errorPrefix); });
}

bool TournamentDataObject::IsValid(const std::string& errorPrefix) const {
  const bool isCostValid = !Cost || Cost->IsValid(errorPrefix);
  return (!TeamGenerator || TeamGenerator->IsValid(errorPrefix)) && isCostValid;
}

}  // namespace Zal
