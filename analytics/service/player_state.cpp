#include "analytics/service/player_state.h"

#include "analytics/reports/reports.h"
#include "data/framework/assets_manager.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/time_util.h"
#include "social/gamer_id_provider.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

ResourceClass ClassOf(SorvelResourceType type) {
  switch (type) {
    case SorvelResourceType::Hardcash:
      return ResourceClass::HardCurrency;
    case SorvelResourceType::Softcash:
    case SorvelResourceType::BrawlCoins:
      return ResourceClass::SoftCurrency;
    default:
      return ResourceClass::Consumable;
  }
}

void AddScents(std::vector<ResourceBalance>& balances, const ChangesOfAnswer& changes) {
  for (const auto& [guid, resource] : GetTable<ResourceTypeData>()) {
    if (!resource.As<PheromoneResourceData>()) continue;
    const int32_t amount = HeldAmount(resource->TypeId) + changes.Of(resource->DevName);
    if (amount != 0) balances.push_back({ToReportedScent(*resource), amount});
  }
}

// Each is told, also those that he doesn't have.
void AddCollectibles(std::vector<ResourceBalance>& balances, const ChangesOfAnswer& changes) {
  const CollectibleSave& save = PlayerSave::Instance().CollectibleSave;
  for (const auto& [guid, collectible] : GetTable<CollectibleTypeData>()) {
    const bool isHeld = save.IsCollectibleOwned(collectible->Id) || changes.Of(collectible->DevName) > 0;
    balances.push_back({ToReportedCollectible(*collectible), isHeld});
  }
}

GamerInfo OwnNames() { return GamerIdProvider::Instance().MyGamerInfo(); }

std::string BadgeOfPlayer() {
  const auto badge = DataManager::Instance().GetPlayerBadgeDataFromIconIndex(int32_t(OwnNames().IconId));
  return badge ? badge->GetBadgeNameForTracking() : NOT_AVAILABLE;
}

std::string TitleOfPlayer() {
  const auto title =
      DataManager::Instance().GetPlayerTitleDataFromTitleIndex(PlayerSave::Instance().PlayerStatus->Title);
  return title ? title->Loc : NOT_AVAILABLE;
}

// None while no server has said anything.
template <class T>
T OfSession(T (*get)(const OrvexNet::SessionInformation&)) {
  return OrvexNetWrapper::IsUsable() ? get(*OrvexNetWrapper::GetService<OrvexNet::SessionInformation>())
                                     : T();
}

}  // namespace

ChangesOfAnswer& ChangesOfAnswer::Present() { return Engine::World::Current().Get<ChangesOfAnswer>(); }

bool IsAheadOfGame(const Properties& change) {
  return !change.Find(IS_AHEAD_OF_GAME) || GetProperty<bool>(change, IS_AHEAD_OF_GAME).value_or(true);
}

int32_t HeldAmount(int32_t type) { return int32_t(ResourceManager::Instance().GetCurrencyAmount(type)); }

Resource ToReported(const TrackedResource& resource) {
  return {resource.Name, ClassOf(resource.Type), ResourceUsageType::Deferrable};
}

Resource ToReportedScent(const ResourceTypeData& scent) {
  const auto* const resource = dynamic_cast<const PheromoneResourceData*>(&scent);
  const auto data = resource ? resource->PheromoneData.GetNoWarning() : nullptr;
  return {scent.DevName,
          ResourceClass::Consumable,
          ResourceUsageType::Deferrable,
          {{"scent_capsule_duration:" + std::to_string(data ? data->Duration : 0),
            "scent_capsule_id:" + (resource ? resource->PheromoneData.Guid : "")}}};
}

Resource ToReportedCollectible(const CollectibleTypeData& collectible) {
  return {
      collectible.DevName,
      ResourceClass::Durable,
      ResourceUsageType::Deferrable,
      {{"collectible_id:" + collectible.Id, "collectible_type:" + collectible.GetTrackingCollectibleType(),
        "collectible_category:" + collectible.GetTrackingCollectibleCategory()}}};
}

GameBalances GetGameBalances() {
  GameBalances balances{.BalanceUUID = Uuid::New()};
  const ChangesOfAnswer& changes = ChangesOfAnswer::Present();
  for (const TrackedResource& tracked : TRACKED_RESOURCES) {
    const int32_t amount = HeldAmount(tracked.TypeId()) + changes.Of(tracked.Name);
    const Resource resource = ToReported(tracked);
    if (amount != 0 || resource.ResourceClass != ResourceClass::Consumable)
      balances.AllBalances.push_back({resource, amount});
  }
  AddScents(balances.AllBalances, changes);
  AddCollectibles(balances.AllBalances, changes);
  return balances;
}

Kestova::Analytics::PlayerState GetPlayerState() {
  const PlayerSave& save = PlayerSave::Instance();
  const auto arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  Kestova::Analytics::PlayerState state{.MaxProgress = save.PlayerStatus->Level,
                                        .LevelId = arena ? arena->TypeId : 0,
                                        .LevelVersion = arena ? arena->DevName : NOT_AVAILABLE};
  state.MultiProgress = {
      {"user_exp", ProgressionClass::Side, int32_t(save.PlayerStatus->Experience)},
      {"nb_unlocked_creatures", ProgressionClass::Side, int32_t(save.OwnedCreatures().size())}};
  const auto& defined = Engine::World::Current().Get<PlayerFactTexts>();
  for (const auto& tell : defined.Progress) {
    const auto [name, progress] = tell();
    state.MultiProgress->push_back({name, ProgressionClass::Side, progress});
  }
  CustomData facts;
  for (const auto& [name, tell] : defined.All) facts[name] = tell();
  state.CustomStates = std::move(facts);
  return state;
}

void DefineOwnFacts(Engine::World& world) {
  using OrvexNet::SessionInformation;
  DefinePlayerFact(world, "bookmark_list_size",
                   [] { return PlayerSave::Instance().GetBookmarkedCreatureSizeForTracking(); });
  DefinePlayerFact(world, "is_pellith_club_member", [] { return PlayerSave::Instance().IsPellithClub; });
  DefinePlayerFact(world, "user_creation_date", [] {
    return TimeUtil::GetCurrentDateFromTime(PlayerSave::Instance().PlayerStatus->FirstLoginDate)
        .ToText("yyyy-MM-dd");
  });
  DefinePlayerFact(world, "customer_support_key", [] {
    return OfSession<std::string>([](const SessionInformation& session) { return session.CustomerId(); });
  });
  DefinePlayerFact(world, "paying_user", [] {
    return OfSession<bool>(
        [](const SessionInformation& session) { return session.TotalSpent().value_or(0) > 0; });
  });
  DefinePlayerFact(world, "gamer_id", [] { return OwnNames().GamerId; });
  DefinePlayerFact(world, "gamer_id_tag",
                   [] { return GamerIdProvider::GetTagFromGamerId(OwnNames().GamerId); });
  DefinePlayerFact(world, "player_current_badge_name", &BadgeOfPlayer);
  DefinePlayerFact(world, "player_current_title_name", &TitleOfPlayer);
}

}  // namespace Zal
