#include "features/returning/popup_welcome_back_gift.h"

#include "core/util/localize.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/device/device.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/returning/welcome_back.h"
#include "features/rewards/reward_collect_controller.h"
#include "social/gamer_id_provider.h"
#include "store/purchases/purchase.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// The text may call the player by his name.
std::string TitleOf(const WelcomeBackGiftEvent& gift) {
  constexpr std::string_view NAME = "${gamerid}";
  std::string title = Localize(gift.Title);
  const std::string id = GamerIdProvider::Instance().MyGamerInfo().GamerId;
  if (const size_t place = title.find(NAME); place != std::string::npos)
    title.replace(place, NAME.size(), GamerIdProvider::GetPseudoFromGamerId(id));
  return title;
}

}  // namespace

void PopupWelcomeBackGift::Open(const Ptr<WelcomeBackGiftEvent>& gift) {
  const auto parameters = New<Parameters>();
  parameters->addParam(EVENT, gift);
  const bool isTRex = gift->PopupVersion == PopupWelcomeBackGiftVersion::TRex;
  PopupManager::Instance().Show(isTRex ? POPUP_ID_TREX : POPUP_ID_NYSSA, parameters);
  EventDelegate::FireWelcomeBackGiftTrackingEvent(gift->PopupVersion, gift->TrackingId);
}

void PopupWelcomeBackGift::Describe(Fields& fields) {
  fields("_light", _light);
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_description", _description);
  fields("_collectButton", _collectButton);
}

void PopupWelcomeBackGift::OnEnabled() {
  Popup::OnEnabled();
  _light->ShineBehind(*_picture);
  SetLabel(*_collectButton, Localize("IDS_COLLECT"));
  const auto take = [this] { Start(Take()); };
  _listeners.Add(_collectButton->Clicked, take);
  // On a new device, the game may hear of it only now.
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, [this] { _title->SetText(TitleOf(*_gift)); });
  SetBackAction(take);
}

void PopupWelcomeBackGift::SetPopupParameters(const Parameters& parameters) {
  _gift = parameters.getParam(EVENT);
  _light->Colour =
      Engine::Hex(_gift->PopupVersion == PopupWelcomeBackGiftVersion::TRex ? 0xE0603A : 0xFFC24A);
  _title->SetText(TitleOf(*_gift));
  _description->SetText(Localize(_gift->Description));
  const auto& product = _gift->GiftItem->ItemProduct;
  if (product->RewardProduct)
    _picture->LoadRewardPreviewImage(product->RewardProduct->RewardData.GetNoWarning());
  else if (product->ResourceProduct)
    _picture->LoadResourcePreviewImage(*product->ResourceProduct->ResourceTypeData.GetOrDefault());
}

void PopupWelcomeBackGift::OnFrame() {
  const auto left = _gift && !_isTaking ? _gift->Actual.EndIn() : std::nullopt;
  if (left && left->TotalSeconds() <= 0) ClosePopup();
}

// After a broken line he can try again.
Engine::Routine PopupWelcomeBackGift::Take() {
  if (std::exchange(_isTaking, true)) co_return;
  const PurchaseOrigin origin{.Context = TrackingContextType::WelcomeBack,
                              .SubContext = TrackingSubContextType::Gift};
  const ErrorStore error = co_await Buy(_gift->GiftItem, origin);
  _isTaking = false;
  if (error != ErrorStore::Unknown) ClosePopup();
}

void WelcomeBackGiftState::Begin() {
  const bool isPlayerThere = Engine::World::Current().Get<Engine::Device>().IsPlayerThere();
  const auto gift = isPlayerThere ? WelcomeBackManager::Gift() : nullptr;
  if (!gift) return Done();
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popup) {
    if (popup != PopupWelcomeBackGift::POPUP_ID_NYSSA && popup != PopupWelcomeBackGift::POPUP_ID_TREX) return;
    if (RewardCollectController::Instance().IsCollecting()) {
      DoneOn(EventDelegate::RewardCollectFinished);
    } else {
      Done();
    }
  });
  PopupWelcomeBackGift::Open(gift);
}

}  // namespace Zal
