#include "store/offers/contextual_offer_manager.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "base/values/numbers.h"
#include "commands/framework/ask.h"
#include "commands/offers/offer_messages.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/grow_creature.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/events/feature_events.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "events/live_event_events.h"
#include "events/store_events.h"
#include "features/live_events/live_events.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/catalogue/store_manager.h"
#include "store/offers/offer_moments.h"
#include "store/offers/popup_offer.h"

namespace Zal {

namespace {

struct Candidate {
  std::string Guid;
  Ptr<ContextualOfferData> Offer;
  std::vector<Ptr<StoreItem>> Items;
  // Offers for real money come before all others.
  std::pair<int64_t, int64_t> Value;
};

Candidate MakeCandidate(const std::string& guid, const Ptr<ContextualOfferData>& offer) {
  Candidate made = {.Guid = guid, .Offer = offer, .Items = {}, .Value = {}};
  for (const DataLink<StoreItemData>& reward : offer->Rewards) {
    const auto item = StoreManager::Instance().GetStoreItem(reward.Guid);
    if (!item || !item->CanBeHad()) continue;
    made.Items.push_back(item);
    const auto& cost = item->Object->ItemCost;
    if (cost && cost->RealMoneyCost) made.Value.first += cost->RealMoneyCost->PriceInCent;
    if (cost && cost->ResourceCost) made.Value.second += cost->ResourceCost->GetValue(0);
  }
  return made;
}

// The offer's own picture, or else the creature that he has just seen.
OfferPicture PictureOf(const ContextualOfferData& offer, const Ptr<CreatureStaticData>& seen) {
  const auto creature = offer.Creature3d.GetNoWarning();
  if (!creature && !offer.Banner2dImageCDN.empty()) return {.BannerCdn = offer.Banner2dImageCDN};
  return {.Creature = creature ? creature : seen, .BackgroundCdn = offer.Background3dImageCDN};
}

void OpenPopup(const Candidate& chosen, const Ptr<CreatureStaticData>& seen, std::string id = "") {
  const ContextualOfferData& offer = *chosen.Offer;
  const auto localize = [](const std::string& key) { return key.empty() ? "" : Localize(key); };
  PopupOffer::Open({.Name = offer.DebugName,
                    .Title = localize(offer.TitleLoc),
                    .Subtitle = localize(offer.SubtitleLoc),
                    .Description = localize(offer.DescriptionLoc),
                    .Picture = PictureOf(offer, seen),
                    .Items = chosen.Items,
                    .Origin = {.Context = seen ? TrackingContextType::Lab : TrackingContextType::Market,
                               .SubContext = TrackingSubContextType::ContextualOfferPopup},
                    .IsOnlyNow = offer.IsOneTimeOffer,
                    .Id = std::move(id)});
}

void Show(const Candidate& chosen, const Ptr<CreatureStaticData>& seen) {
  ContextualOfferTriggered_Request request;
  request.ContextualOfferGuid = chosen.Guid;
  Ask(request).Forget();
  OpenPopup(chosen, seen, chosen.Guid);
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ContextualOfferShown,
                               {{"popup_id", chosen.Offer->DebugName},
                                {"custom_action", "contextualOfferDisplayed"},
                                {"is_sent_to_queue", false},
                                {"is_one_time_offer", chosen.Offer->IsOneTimeOffer}});
  EventDelegate::FireContextualOfferShown(chosen.Offer->DebugName, "contextualOfferDisplayed", false,
                                          chosen.Offer->IsOneTimeOffer);
}

bool AreSwitchedOff() { return RunningGame::Current().IsSwitchedOff("contextual_offers"); }

// The server has counted them already, and sells them for a while.
void OfferThoseDue() {
  if (AreSwitchedOff()) return;
  const bool isOver =
      NetworkTimer::GetServerTime() >= PlayerSave::Instance().Get<ContextualOffersSave>().GlobalCooldown;
  for (const std::string& guid : PopupOffer::Due()) {
    const auto offer = DataManager::Instance().Data.ContextualOfferDataDB.Find(guid);
    if (!offer) continue;  // one for a new arena or level
    if (isOver) PopupOffer::SetDue(guid, false);
    const Candidate candidate = MakeCandidate(guid, offer);
    if (isOver || candidate.Items.empty()) continue;
    OfferMoments::Instance().Open([candidate] { OpenPopup(candidate, nullptr, candidate.Guid); });
  }
}

// Testers see it as often as they like, also when it is switched off.
bool IsForTests(const std::string& guid) {
  return std::ranges::any_of(LiveEvents<ContextualOffersOverrideEvent>::Running(),
                             [&guid](const auto& event) { return event->Covers(guid); });
}

}  // namespace

bool ContextualOfferManager::Preview(const std::string& guid) {
  const auto offer = DataLink<ContextualOfferData>(guid).GetNoWarning();
  if (!offer) return false;
  const Candidate candidate = MakeCandidate(guid, offer);
  if (!candidate.Items.empty()) OpenPopup(candidate, nullptr);
  return !candidate.Items.empty();
}

void ContextualOfferManager::OnEnabled() {
  _listeners.Add(EventDelegate::SceneSelectedDelayed,
                 [this](MainMenuScene scene, bool, const std::string&) { OnSceneSelected(scene); });
  _listeners.Add(EventDelegate::ShopProductInspected,
                 [this](const Ptr<StoreItemObject>& item) { OnProductInspected(*item); });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent, [](const Ptr<Parameters>& purchase) {
    if (purchase->getParam(PurchaseParameters::ERROR_CODE) != ErrorStore::None) return;
    const auto guid = purchase->getParam(PurchaseParameters::STORE_ITEM_ID);
    PlayerSave::Instance().Get<ContextualOffersSave>().TakeFromStore(guid);
    EventDelegate::FireStoreRebuilt();
  });
  _listeners.Add(EventDelegate::MainMenuEntered, &OfferThoseDue);
  _listeners.Add(EventDelegate::CharacterSheetEntered, this, &ContextualOfferManager::EnterSheet);
  _listeners.Add(EventDelegate::CharacterSheetClosedEvent, this, &ContextualOfferManager::LeaveSheet);
  _listeners.Add(EventDelegate::CreatureEvolvedEvent, [this](const Ptr<EvolveCreature_Response>& answer) {
    _sheet.HasEvolved |= answer && answer->Ok;
  });
  _listeners.Add(EventDelegate::CreatureFusedEvent, [this](const Ptr<FusionCreature_Response>& answer) {
    _sheet.HasFused |= answer && answer->Ok;
  });
}

void ContextualOfferManager::OnSceneSelected(MainMenuScene scene) {
  const MainMenuScene former = std::exchange(_scene, scene);
  if (former == scene) return;
  if (former == MainMenuScene::Store) {
    _store.Way = TriggerType::OnExit;
    Consider(_store);
  } else if (scene == MainMenuScene::Store) {
    _store = {.Way = TriggerType::OnEnter};
    Consider(_store);
  }
}

void ContextualOfferManager::OnProductInspected(const StoreItemObject& item) {
  const auto money = item.ItemCost ? item.ItemCost->RealMoneyCost : nullptr;
  if (money && money->PriceInCent > 0)
    _store.InspectedPrice = int32_t(Orvex::RoundHalfToEven(double(money->PriceInCent) / 100));
}

void ContextualOfferManager::EnterSheet(const Ptr<CreatureStaticData>& species) {
  LeaveSheet();
  _sheet = {.Way = TriggerType::OnEnter, .Creature = species};
  if (species) Consider(_sheet);
}

void ContextualOfferManager::LeaveSheet() {
  if (!_sheet.Creature) return;
  _sheet.Way = TriggerType::OnExit;
  Consider(_sheet);
  _sheet = {};
}

void ContextualOfferManager::Consider(const OfferSituation& situation) {
  if (!OfferMoments::MayOffer() || !UnlockManager::IsValid() ||
      !UnlockManager::Instance().IsUnlocked(Unlockable::ContextualOffers) || AreSwitchedOff())
    return;
  const auto& save = PlayerSave::Instance().Get<ContextualOffersSave>();
  std::vector<Candidate> candidates;
  for (const auto& [guid, offer] : DataManager::Instance().Data.ContextualOfferDataDB.Dictionary()) {
    const bool isDue = save.MayShow(guid, NetworkTimer::GetServerTime()) && offer->IsValid(guid);
    if (!(isDue || IsForTests(guid)) || !Fits(*offer, situation)) continue;
    Candidate candidate = MakeCandidate(guid, offer);
    if (!candidate.Items.empty()) candidates.push_back(std::move(candidate));
  }
  const auto best = std::ranges::max_element(candidates, {}, &Candidate::Value);
  if (best == candidates.end()) return;
  const auto show = [chosen = *best, seen = situation.Creature] { Show(chosen, seen); };
  const bool isInSheet = situation.Creature && situation.Way == TriggerType::OnEnter;
  isInSheet ? OfferMoments::Instance().OpenInSheet(show) : OfferMoments::Instance().Open(show);
}

}  // namespace Zal
