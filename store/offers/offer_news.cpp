#include "store/offers/offer_news.h"

#include "engine/core/contains.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"
#include "events/store_events.h"
#include "session/player/player_save.h"
#include "session/player/read_events.h"
#include "store/catalogue/store_manager.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

namespace {

StoreManager::Offers NewOffers() {
  if (!StoreManager::IsValid()) return {};
  auto offers = StoreManager::Instance().GetSpecialOffers(StoreFront::Base);
  const auto& read = PlayerSave::Instance().PlayerStatus->ReadEventList;
  std::erase_if(offers,
                [&read](const auto& offer) { return Engine::Contains(read, offer->Event->TrackingId); });
  return offers;
}

}  // namespace

void OfferNews::OnEnabled() {
  _listeners.Add(EventDelegate::OnStoreRebuilt, &OfferNews::Tell);
  _listeners.Add(EventDelegate::SpecialOfferRemovedFromStore, [](const Ptr<SpecialOfferEventAdapter>& offer) {
    CallToActionHelper::ClearMessage(offer->Event->TrackingId);
  });
  _listeners.Add(EventDelegate::SceneSelectedDelayed, [](MainMenuScene scene, bool, const std::string&) {
    if (scene == MainMenuScene::Store) MarkAsRead();
  });
}

void OfferNews::Tell() {
  if (ScrollRectSnap::IsAt(MainMenuIndexes::STORE_INDEX)) return MarkAsRead();
  for (const auto& offer : NewOffers()) CallToActionHelper::DispatchSpecialOffer(*offer->Event);
}

void OfferNews::MarkAsRead() {
  std::vector<std::string> seen;
  for (const auto& offer : NewOffers()) seen.push_back(offer->Event->TrackingId);
  for (const std::string& id : seen) CallToActionHelper::ClearMessage(id);
  MarkEventsAsRead(seen);
}

}  // namespace Zal
