#include "devtools/menus/creatures/boosts_menu.h"

#include <algorithm>

#include "base/values/text.h"
#include "commands/roster/boosts.h"
#include "commands/roster/creature_cheats.h"
#include "creatures/stats/aep_helper.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "devtools/framework/cheat.h"
#include "devtools/menus/creatures/species_choice.h"
#include "events/debug_menu_events.h"
#include "session/player/resource_manager.h"
#include "ui/popups/generic/up_sale.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

using AttributeType = AepTierData::AttributeType;

struct Boosts {
  SpeciesChoice Choice;
  size_t Kind = 0, Tier = 0;
};

// What the actions are about: a creature, and the resource that raises one of its stats.
struct Boost {
  SpeciesChoice Choice;
  Ptr<AEPResourceData> Resource;

  int64_t Held() const { return ResourceManager::Instance().GetCurrencyAmount(Resource->TypeId); }
  int64_t Points() const {
    const auto creature = Choice.Known();
    return creature ? creature->GetAepAmount(Resource->TypeId) : 0;
  }
  std::string Guid() const { return DataManager::Instance().GetResourceGuidFromResourceId(Resource->TypeId); }
};

std::vector<Ptr<AEPResourceData>> Kinds() {
  auto kinds = DataManager::Instance().GetResources<AEPResourceData>();
  std::ranges::sort(kinds, {}, [](const auto& kind) { return Orvex::ToUpper(kind->DevName); });
  return kinds;
}

// --- Points

// The most that the creature may have; none for stats that have no levels.
std::optional<int64_t> MostPoints(const AEPResourceData& resource) {
  for (const AttributeType type : AEPHelper::BOOSTED) {
    if (AEPHelper::GetAepResource(type) != resource.TypeId) continue;
    const auto config = GetConfiguration<AepConfigurationData>();
    const auto tier = config ? config->GetTier(type) : nullptr;
    if (tier) return tier->ComputeMaxPoints();
  }
  return std::nullopt;
}

// What the player lacks, he is offered.
void Spend(const Boost& boost, int64_t amount) {
  if (const auto most = MostPoints(*boost.Resource)) amount = std::min(amount, *most - boost.Points());
  if (amount < 1) return;
  if (boost.Held() < amount) {
    PopupManager::Instance().CloseAllPopup();
    EventDelegate::FireClickCloseDebugMenu();
    return UpSale::Offer(boost.Resource, amount - boost.Held());
  }
  SpendAEPOnCreature_Request request;
  request.CreatureId = boost.Choice.Guid;
  request.AEPGuid = boost.Guid();
  request.Amount = amount;
  SendCheat(request).Forget();
}

void TakeBack(const Boost& boost, int64_t amount) {
  DebugRemoveAEPFromCreature_Request request;
  request.CreatureId = boost.Choice.Guid;
  request.AEPGuid = boost.Guid();
  request.Amount = amount;
  SendCheat(request).Forget();
}

void ListPoints(DebugMenu& menu, Boosts& chosen) {
  const std::vector<Ptr<AEPResourceData>> kinds = Kinds();
  if (kinds.empty()) return;
  std::vector<std::string> names;
  for (const auto& kind : kinds) {
    const Boost boost{chosen.Choice, kind};
    names.push_back(Orvex::ToUpper(kind->DevName));
    menu.Value(names.back(), std::to_string(boost.Points()) + " (" + std::to_string(boost.Held()) + " left)");
  }
  const Boost boost{chosen.Choice, kinds.at(chosen.Kind)};
  menu.Choice("Boost", names, chosen.Kind, [&chosen](size_t kind) { chosen.Kind = kind; });
  std::vector<DebugEntry::Action> more, fewer;
  for (const int64_t amount : {1, 5, 10, 100}) {
    more.push_back({"+" + std::to_string(amount), [boost, amount] { Spend(boost, amount); }});
    fewer.push_back({"-" + std::to_string(amount), [boost, amount] { TakeBack(boost, amount); }});
  }
  menu.Buttons(std::move(more));
  menu.Buttons(std::move(fewer));
  menu.Buttons({{"Clear points", [boost] { TakeBack(boost, boost.Points()); }},
                {"Max points", [boost] { Spend(boost, boost.Held()); }}});
}

// --- Levels

std::string NameOfAttribute(AttributeType type) {
  constexpr const char* NAMES[] = {"ATTACK", "HEALTH", "SPEED", "DEFENSE", "CRITIQUE", "CRITICALMULTIPLIER"};
  return type < AttributeType::Attack ? "INVALID" : NAMES[size_t(type)];
}

void MoveLevel(const Boost& boost, int64_t offset) {
  DebugSetAEPTierLevel_Request request;
  request.CreatureId = boost.Choice.Guid;
  request.AEPGuid = boost.Guid();
  request.WantedTierLevel = int32_t(std::clamp<int64_t>(offset, -1000, 1000));
  SendCheat(request).Forget();
}

// The server wants to hear what the player gets back.
void RefundLevel(const Boost& boost, int64_t refund) {
  RefundAEPFromCreature_Request request;
  request.CreatureId = boost.Choice.Guid;
  request.AEPGuid = boost.Guid();
  request.NumberOfLevel = 1;
  request.ClientRefundAmount = refund;
  SendCheat(request).Forget();
}

std::string TextOf(float bonus) { return bonus == TierLevelInformation::MAX ? "NONE" : Orvex::ToText(bonus); }
std::string TextOf(int64_t points) {
  return points == TierLevelInformation::MAX ? "MAX" : std::to_string(points);
}

void ListLevel(DebugMenu& menu, const Boost& boost, const AepTier& tier) {
  const TierLevelInformation level =
      tier.GetTierLevelInformation(boost.Points()).value_or(TierLevelInformation());
  menu.Number("Level", level.Level,
              [boost, now = level.Level](int64_t wanted) { MoveLevel(boost, wanted - now); }, {-5, -1, 1, 5});
  menu.Value("Points of this level", std::to_string(level.PreviousPointsLevel));
  menu.Value("Points beyond it", TextOf(level.PointsCurrentLevel));
  menu.Value("Points of the next", TextOf(level.PointsForNextLevel));
  menu.Value("Bonus", TextOf(level.PreviousBonus) + ", now " + TextOf(level.Bonus) + ", then " +
                          TextOf(level.NextLevelBonus));
  menu.Value("Refund", std::to_string(level.RefundAtCurrentLevel));
  menu.Button("Refund one level",
              [boost, refund = level.RefundAtCurrentLevel] { RefundLevel(boost, refund); });
}

void ListTiers(DebugMenu& menu, Boosts& chosen) {
  const auto config = GetConfiguration<AepConfigurationData>();
  if (!config || config->AepTierDataList.empty()) return;
  std::vector<std::string> names;
  for (const AepTierData& data : config->AepTierDataList) names.push_back(NameOfAttribute(data.Attribute));
  menu.Heading("Levels");
  menu.Choice("Stat", names, chosen.Tier, [&chosen](size_t tier) { chosen.Tier = tier; });
  const auto tier = config->AepTierDataList.at(chosen.Tier).AepTier.GetNoWarning();
  const auto resource = tier ? tier->AepRessource.GetNoWarning() : nullptr;
  if (resource) ListLevel(menu, {chosen.Choice, resource}, *tier);
}

}  // namespace

void ShowBoostsMenu(DebugMenu& menu) {
  Boosts& chosen = menu.Keep<Boosts>();
  chosen.Choice.List(menu);
  ListPoints(menu, chosen);
  ListTiers(menu, chosen);
}

}  // namespace Zal
