#include "store/offers/conditional_upsell_offer_manager.h"

#include <algorithm>

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"
#include "data/framework/content.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "events/battle_tab_events.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "store/catalogue/store_manager.h"
#include "store/offers/offer_moments.h"
#include "store/offers/popup_offer.h"

namespace Zal {

namespace {

std::string KeyOf(const ConditionalUpsellRawData& offer, const char* context) {
  return std::to_string(RunningGame::Current().AccountId()) + "_Offer_" + context +
         std::to_string(offer.MinimalLevel) + offer.StoreItemDataGuid;
}

std::string SubtitleOf(const ConditionalUpsellRawData& offer) {
  using enum ConditionUpsellOfferType;
  const std::string kind = offer.UpsellType == OneTimeOffer
                               ? Localize("IDS_CONDITIONAL_UPSELL_ONE_TIME_OFFER")
                           : offer.UpsellType == TimedOffer ? Localize("IDS_CONDITIONAL_UPSELL_TIMED_OFFER")
                                                            : "";
  if (offer.OfferValue < 1) return kind;
  return kind + (kind.empty() ? "" : "\n") + Localize("IDS_CONDITIONAL_UPSELL_VALUE", {offer.OfferValue});
}

bool WasShown(const ConditionalUpsellRawData& offer, const char* context) {
  return LocalDataManager::Instance().LoadBoolEntry(KeyOf(offer, context), false);
}

bool CanBeHad(const ConditionalUpsellRawData& offer) {
  const auto item = StoreManager::Instance().GetStoreItem(offer.StoreItemDataGuid);
  return item && item->CanBeHad();
}

std::optional<Engine::Colour> GroundOf(const ConditionalUpsellRawData& offer) {
  const Engine::Colour tint = offer.GetTintColor();
  const bool isSaid = tint.A > 0 && tint != Engine::Colour();
  return isSaid ? std::optional(tint) : std::nullopt;
}

void Offer(const Ptr<ConditionalUpsellRawData>& offer, const char* context, const char* subContext) {
  if (!OfferMoments::MayOffer() || !CanBeHad(*offer)) return;
  PopupOffer::SetDue(KeyOf(*offer, context), true);  // also when another one takes its place now
  OfferMoments::Instance().Open([offer, context, subContext] {
    if (!CanBeHad(*offer)) return;
    const StoreManager& store = StoreManager::Instance();
    const bool isForLevel = std::string_view(subContext) == TrackingSubContextType::LevelUp;
    EventDelegate::FireOpenConditionalOffer();
    PopupOffer::Open({.Name = "PopupUpsale",
                      .Kind = isForLevel ? "conditional_level_up_offer" : "conditional_arena_offer",
                      .Popup = "PopupUpsale",
                      .Title = Localize("IDS_CONDITIONAL_UPSELL_OFFER"),
                      .Subtitle = SubtitleOf(*offer),
                      .Description = Localize(offer->OfferDescription),
                      .Picture = {.Background = ImageLink(offer->OfferItemBackgroundImageGuid).GetNoWarning(),
                                  .Image = ImageLink(offer->OfferItemImageGuid).GetNoWarning()},
                      .Ground = GroundOf(*offer),
                      .Items = {store.GetStoreItem(offer->StoreItemDataGuid)},
                      .Origin = {.Context = context, .SubContext = subContext},
                      .OriginOfRefusal = PurchaseOrigin{.SubContext = store.GetStoreSectionTrackingSubContext(
                                                            offer->StoreItemDataGuid)},
                      .IsOnlyNow = offer->UpsellType == ConditionUpsellOfferType::OneTimeOffer,
                      .WhenDone =
                          [offer, context] {
                            LocalDataManager::Instance().SaveSingleEntry(KeyOf(*offer, context), true);
                            EventDelegate::FireCloseConditionalOffer();
                          },
                      .Id = KeyOf(*offer, context)});
  });
}

}  // namespace

void ConditionalUpsellOfferManager::OnEnabled() {
  _listeners.Add(EventDelegate::EndArenaUnlocked, [this] { OnBattleArenaUnlocked(); });
  _listeners.Add(EventDelegate::PlayerLevelUpFlowEnded, [this] { OnPlayerLevelUp(); });
  _listeners.Add(EventDelegate::MainMenuEntered, [this] { OfferThoseDue(); });
}

// Short lists come first: each counts for one more level.
void ConditionalUpsellOfferManager::ParseServerResponse(const GetConditionalUpsell_Response& answer) {
  _battleArenaOffers = answer.ConditionalUpsellBattleArena;
  std::vector<Offers> lists;
  for (const std::string& guid : answer.ConditionalUpsellPlayerLevelUp) {
    const auto list = DataLink<ConditionalUpsellDataListContainer>(guid).GetNoWarning();
    if (!list || list->ConditionalUpsellDataList.empty()) continue;
    Offers& offers = lists.emplace_back();
    for (const auto& offer : list->ConditionalUpsellDataList)
      if (offer) offers.push_back(New<ConditionalUpsellRawData>(*offer));
    std::ranges::stable_sort(offers, {}, [](const auto& offer) { return offer->MinimalLevel; });
  }
  std::ranges::stable_sort(lists, {}, &Offers::size);
  _playerLevelUpOffers.clear();
  int32_t level = 2;
  for (Offers& offers : lists) _playerLevelUpOffers[level++] = std::move(offers);
}

Ptr<ConditionalUpsellRawData> ConditionalUpsellOfferManager::GetCurrentPlayerLevelUpConditionalOffer() const {
  constexpr int32_t MIN_LEVELUP_OFFER_LEVEL = 3;
  const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  if (status.Level < MIN_LEVELUP_OFFER_LEVEL) return nullptr;
  const auto after = _playerLevelUpOffers.upper_bound(status.Level);
  if (after == _playerLevelUpOffers.begin()) return nullptr;
  const Offers& offers = std::prev(after)->second;
  const size_t bought = size_t(std::max(status.LastConditionalOfferPlayerLevelUp, 0));
  Ptr<ConditionalUpsellRawData> again;
  for (size_t i = std::min(bought, offers.size() - 1); i < offers.size(); i++) {
    if (status.Level < offers[i]->MinimalLevel || !CanBeHad(*offers[i])) continue;
    const bool wasShown = i < bought || WasShown(*offers[i], TrackingContextType::Lab);
    if (!wasShown) return offers[i];
    if (offers[i]->UpsellType != ConditionUpsellOfferType::OneTimeOffer) again = offers[i];
  }
  return again;
}

void ConditionalUpsellOfferManager::OnBattleArenaUnlocked() const {
  const int32_t arena = PlayerSave::Instance().PlayerStatus->UnlockedRewardArena;
  for (const auto& offer : _battleArenaOffers)
    if (offer->MinimalLevel == arena && !WasShown(*offer, TrackingContextType::Battle))
      Offer(offer, TrackingContextType::Battle, TrackingSubContextType::UpsellArenaUp);
}

void ConditionalUpsellOfferManager::OfferThoseDue() const {
  const std::vector<std::string> due = PopupOffer::Due();
  if (due.empty()) return;
  for (const auto& offer : _battleArenaOffers)
    if (Engine::Contains(due, KeyOf(*offer, TrackingContextType::Battle)))
      Offer(offer, TrackingContextType::Battle, TrackingSubContextType::UpsellArenaUp);
  const auto levelUp = GetCurrentPlayerLevelUpConditionalOffer();
  if (levelUp && Engine::Contains(due, KeyOf(*levelUp, TrackingContextType::Lab))) OnPlayerLevelUp();
}

void ConditionalUpsellOfferManager::OnPlayerLevelUp() const {
  if (!AreLevelUpOffersAllowed) return;
  if (const auto offer = GetCurrentPlayerLevelUpConditionalOffer())
    Offer(offer, TrackingContextType::Lab, TrackingSubContextType::LevelUp);
}

}  // namespace Zal
