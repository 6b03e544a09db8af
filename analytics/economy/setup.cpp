#include "core/setup/setup.h"

#include "analytics/economy/change_rules.h"
#include "analytics/economy/item_deltas.h"
#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "analytics/service/player_state.h"
#include "commands/battle_pass/battle_pass_save.h"
#include "core/logging/log_wrapper.h"
#include "data/records/resources/collectible_type_data.h"
#include "sdk/analytics/records/social_events.h"
#include "session/player/player_save.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

// Trophies are told in the same way, without this context. Here, battles say how many they have brought.
void TellChange(AV2AnalyticsService& service, const Properties& change) {
  if (!change.Contains("transformation_context")) return;
  const ChangeAction action = ActionOf(change);
  service.Queue(
      ItemAction{.Action = action.Action,
                 .ItemDeltas = CountItemDeltas(change),
                 .ReasonForBonus = action.ReasonForBonus,
                 .ProductBundleId = TextOf(change, "reward_id_name")},
      CustomDataOf(change, {"transformation_context", "transformation_subcontext", "resource_change_category",
                            "resource_change_reason", "economic_change_type", "is_discounted"}));
}

// One that the player has got by itself. With others, a change tells it.
void TellCollectible(AV2AnalyticsService& service, const Properties& gain) {
  const auto collectible = DataLink<CollectibleTypeData>(TextOf(gain, "collectible_id")).GetNoWarning();
  if (!collectible)
    return LogWrapper::LogError("Analytics are told of a collectible that there isn't: " +
                                TextOf(gain, "collectible_id"));
  if (IsAheadOfGame(gain)) ChangesOfAnswer::Present().All[collectible->DevName]++;
  Resource resource = ToReportedCollectible(*collectible);
  resource.ResourceMetadata->push_back("collectible_collection_type:" +
                                       TextOf(gain, "collectible_collection_type"));
  service.Queue(ItemAction{.Action = Action::Bonus,
                           .ItemDeltas = {{ToReported(std::move(resource), 1, 1)}},
                           .ReasonForBonus = "Collectible"},
                CustomDataOf(gain, {"game_context", "game_sub_context"}));
}

void TellPassPoints(AV2AnalyticsService& service, const Properties& gain) {
  const auto points = int32_t(GetProperty<int64_t>(gain, "exp_amount").value_or(0));
  const int32_t held = PlayerSave::Instance().Get<BattlePassSave>().Experience;
  const int32_t balance = held + (IsAheadOfGame(gain) ? points : 0);
  service.Queue(
      ItemAction{
          .Action = Action::Bonus,
          .ItemDeltas = {{ToReported(
              {"battle_pass_exp", ResourceClass::Durable, ResourceUsageType::Immediate}, points, balance)}},
          .ReasonForBonus = "Battle pass exp points"},
      CustomDataOf(gain, {"transformation_context", "transformation_subcontext"}));
}

void TellWebPurchase(AV2AnalyticsService& service, const Properties& purchase) {
  const auto id = Orvex::Guid::Parse(TextOf(purchase, "purchaseUUID"));
  service.Queue(
      ItemAction{
          .Action = Action::BuyWithExternalPurchase,
          .ItemDeltas = CountItemDeltas(purchase),
          .ProductBundleId = TextOf(purchase, "productId"),
          .ExternalPurchaseService = ExternalPurchaseServiceRecord{.Type = ExternalPurchaseService::Xsolla,
                                                                   .PurchaseUUID = id ? Uuid(*id) : Uuid()}},
      CustomDataOf(purchase, {"transformation_context", "transformation_subcontext",
                              "resource_change_category", "resource_change_reason", "economic_change_type"}));
}

// A request has the same identifier when it is made and when its gifts are collected, and another one for each giver.
void DefineGift(Engine::World& world, AnalyticsUtilities::EventEntry event,
                ClubGiftRequestActionType action) {
  DefineReport(world, event, [action](AV2AnalyticsService& service, const Properties& gift) {
    const std::string id = TextOf(gift, "gift_request_uuid");
    service.Queue(ClubGiftRequestLifecycle{.ClubId = id, .RequestUUID = ItemUuid(id), .Action = action},
                  DefaultCustomData());
  });
}

}  // namespace

const Setup ECONOMY_REPORTS([](Engine::World& world) {
  DefineReport(world, &TrackingConfiguration::ResourceChanged, &TellChange);
  DefineReport(world, &TrackingConfiguration::CollectibleUnlocked, &TellCollectible);
  DefineReport(world, &TrackingConfiguration::BattlePassExpCollect, &TellPassPoints);
  DefineReport(world, &TrackingConfiguration::XsollaPurchase, &TellWebPurchase);
  DefineGift(world, &TrackingConfiguration::GiftingCreate, ClubGiftRequestActionType::CreateGiftRequest);
  DefineGift(world, &TrackingConfiguration::GiftingDonate, ClubGiftRequestActionType::GrantGiftRequest);
  DefineGift(world, &TrackingConfiguration::GiftingCollect, ClubGiftRequestActionType::CompleteGiftRequest);
});

}  // namespace Zal
