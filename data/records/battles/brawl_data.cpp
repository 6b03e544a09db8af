#include "data/records/battles/brawl_data.h"

#include <algorithm>

#include "data/framework/record_check.h"
#include "data/records/battles/passive_static_data.h"

namespace Zal {

namespace {

constexpr int32_t BACK_ROW = 2;  // its first position
constexpr int32_t TEAM_SIZE = 4;

}  // namespace

void BrawlData::Describe(Fields& fields) {
  fields("rn", Name);
  fields("rd", Description);
  fields("bppd", BrawlPosPassives);
}

void BrawlPerk::DescribePerk(Fields& fields) {
  fields("bp", Passives);
  fields("bpos", Positions);
}

bool BrawlPerk::IsValid(const std::string& errorPrefix) const {
  RecordCheck checker(errorPrefix + " BrawlPosPassiveData: ");
  checker.Check(!Passives.empty(), "there are no passives.");
  checker.Check(!Positions.empty(), "there are no positions.");
  return checker.IsValid();
}

std::string BrawlPerk::GetPassiveNamesForTracking() const {
  std::string names;
  for (const auto& link : Passives) {
    if (const Ptr<PassiveStaticData> passive = link.GetNoWarning()) names += passive->Name + " ";
  }
  return names;
}

Ptr<PassiveStaticData> BrawlPerk::GetFirstPerkPassive() const {
  return Passives.empty() ? nullptr : Passives.front().Get();
}

std::string BrawlPerk::ChooseByRow(const char* front, const char* back) const {
  if (Positions.empty() || Positions.front() >= TEAM_SIZE) return "";
  return Positions.front() >= BACK_ROW ? back : front;
}

Ptr<IBrawlPosPassive> BrawlPerk::FindFrontRow(const std::vector<Ptr<BrawlPerk>>& perks) {
  for (const auto& perk : perks) {
    if (perk && std::ranges::any_of(perk->Positions, [](int32_t place) { return place < BACK_ROW; }))
      return perk;
  }
  return nullptr;
}

Ptr<IBrawlPosPassive> BrawlPerk::FindBackRow(const std::vector<Ptr<BrawlPerk>>& perks) {
  for (const auto& perk : perks) {
    if (perk && std::ranges::any_of(perk->Positions, [](int32_t place) { return place >= BACK_ROW; }))
      return perk;
  }
  return nullptr;
}

bool BrawlData::IsValid(const std::string& errorPrefix) const {
  return std::ranges::all_of(BrawlPosPassives,
                             [&errorPrefix](const auto& perk) { return perk && perk->IsValid(errorPrefix); });
}

}  // namespace Zal
