#include "social/names/popup_rename_confirmation.h"

#include "commands/framework/ask.h"
#include "commands/social/social_resource_messages.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/sprite_constant.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/social/social_resource_data.h"
#include "events/name_events.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "session/player/resource_manager.h"
#include "social/gamer_id_provider.h"
#include "social/names/popup_choose_picture.h"
#include "social/names/popup_choose_title.h"
#include "social/names/popup_rename.h"
#include "social/owned_rights.h"
#include "ui/popups/generic/up_sale.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"

namespace Zal {

namespace {

struct Price {
  std::string GetCostString() const {
    if (!Data) return Localize("IDS_GAMER_ID_CHANGE");
    const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(Data->ResourceTypeId);
    return SpriteConstant::GetSpriteString(resource ? resource->GetFontSpriteIndex() : 0,
                                           TextOfNumber(Data->Cost));
  }
  bool CanBuy() const { return !Data || Data->CanBuy(); }
  Ptr<SocialResourceData> Data;  // none for what is paid already
};

Ptr<SocialResourceData> FindRight() {
  for (const auto& [_, resource] : GetTable<SocialResourceData>())
    if (resource->ResourceId == SocialResource::RENAME) return resource;
  return nullptr;
}

void OfferWhatIsMissing() {
  const auto right = FindRight();
  const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(right->ResourceTypeId);
  UpSale::Offer(resource, right->Cost - ResourceManager::Instance().GetCurrencyAmount(right->ResourceTypeId),
                {TrackingContextType::Misc, TrackingSubContextType::SocialGamerId,
                 PopupRenameConfirmation::POPUP_ID, "social"});
}

void TellFailure() { EventDelegate::TellFailure(); }

}  // namespace

void PopupRenameConfirmation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_confirmButton", _confirmButton);
  fields("_pictureButton", _pictureButton);
  fields("_titleButton", _titleButton);
  fields("_closeButton", _closeButton);
}

void PopupRenameConfirmation::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  CloseOnClick(_pictureButton, [] { PopupChoosePicture::Open(PictureTab::ForEverybody); });
  CloseOnClick(_titleButton, [] { PopupManager::Instance().Show(PopupChooseTitle::POPUP_ID); });
  SetLabel(*_pictureButton, Localize("IDS_CHANGE_PICTURE"));
  SetLabel(*_titleButton, Localize("IDS_CHANGE_TITLE"));
  _listeners.Add(_confirmButton->Button->Clicked, [this] { _hasRight ? Rename() : void(Start(Buy())); });
  _listeners.Add(EventDelegate::RewardCollectFinished, [this] {
    if (std::exchange(_isOffered, false)) EventDelegate::OnOpenGamerIdRenameConfirmation();
  });
  _title->SetText(Localize("IDS_GAMER_ID_CHANGE_NAME_TITLE"));
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &PopupRenameConfirmation::ShowChangesLeft);
  ShowChangesLeft();
  Start(ShowPrice());
}

void PopupRenameConfirmation::ShowChangesLeft() {
  const int32_t remaining = GamerIdProvider::Instance().RemainingChanges();
  _body->SetText(remaining > 0 ? Localize("IDS_GAMER_ID_CHANGE_NAME_DESC1") + "\n" +
                                     Localize("IDS_GAMER_ID_CHANGES_LEFT", {remaining})
                               : Localize("IDS_GAMER_ID_CHANGE_NAME_DESC2"));
  _confirmButton->Owner().SetActive(remaining > 0);
}

Engine::Routine PopupRenameConfirmation::ShowPrice() {
  _hasRight = false;
  _confirmButton->SetCost(New<Price>(Price{FindRight()}));
  const std::optional<bool> owned = co_await OwnsRight(SocialResource::RENAME);
  _hasRight = owned.value_or(false);
  if (_hasRight) _confirmButton->SetCost(New<Price>());
}

Engine::Routine PopupRenameConfirmation::Buy() {
  const InputBlock wait("Right to another name being bought");
  const std::optional<bool> owned = co_await OwnsRight(SocialResource::RENAME);
  if (!owned) co_return TellFailure();
  if (*owned) co_return Rename();
  _isOffered = !_confirmButton->CanAfford();
  if (_isOffered) co_return OfferWhatIsMissing();
  AcquireSocialResource_Request request;
  request.ResourceId = SocialResource::RENAME;
  const auto answer = co_await Ask(request);
  HasSucceeded(answer) ? Rename() : TellFailure();
}

void PopupRenameConfirmation::Rename() {
  ClosePopup();
  PopupRename::Open();
}

}  // namespace Zal
