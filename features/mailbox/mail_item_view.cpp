#include "features/mailbox/mail_item_view.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_element.h"
#include "ui/widgets/previews/cdn_texture_pool.h"

namespace Zal {

namespace {

std::string TextOf(const std::string& textOrKey) {
  return textOrKey.starts_with("IDS_") ? Localize(textOrKey) : textOrKey;
}

}  // namespace

void MailItemView::Describe(Engine::Fields& fields) {
  fields("_icon", _icon);
  fields("_mailTitle", _mailTitle);
  fields("_description", _description);
  fields("_expirationText", _expirationText);
  fields("_newDot", _newDot);
  fields("_collectButton", _collectButton);
}

// All rows of the list are equally high: as a title, two lines and the time need it.
void MailItemView::ArrangeTemplate() {
  constexpr float TWO_LINES = 78;
  Owner().Add<Engine::LayoutElement>().PreferredHeight = 250;
  _description->Owner().Add<Engine::LayoutElement>().PreferredHeight = TWO_LINES;
}

void MailItemView::Show(const Engine::Ptr<MailboxItemData>& item) {
  _item = item;
  _mailTitle->SetText(TextOf(item->Title));
  _description->SetText(TextOf(item->Description));
  // An advertisement is there again and again: that is no news.
  _newDot->SetActive(item->Status == MailboxItemStatus::NotSeen &&
                     item->Type != MailboxItemType::AdPlacement);
  const char* const label = item->HasCollectible()                       ? "IDS_MAIL_COLLECT"
                            : item->IsOpenedAsLink()                     ? "IDS_MAIL_OPEN"
                            : item->Type == MailboxItemType::AdPlacement ? "IDS_WATCH_SPRITE"
                            : item->Type == MailboxItemType::Tapjoy      ? "IDS_AD_ANSWER"
                                                                         : "IDS_OK";
  SetLabel(*_collectButton, Localize(label));
  const bool expires = item->ShouldShowExpirationBanner();
  _expirationText->Owner().SetActive(expires);
  if (expires) {
    _expirationText->SetPreTextLocId("IDS_REFUNDTOKEN_MAIL_EXPIRATION");
    _expirationText->NetTimer.SetEndTimestamp(item->ExpireDate);
    _expirationText->StartTimer();
  }
  ShowIcon();
}

void MailItemView::ShowIcon() {
  CdnTexturePool::Show(*_icon, _item->UrlForImg);
  if (!_item->UrlForImg.empty()) return;
  if (const auto reward = DataLink<RewardData>(_item->RewardId).GetNoWarning())
    return _icon->LoadRewardPreviewImage(reward);
  const auto resource = DataManager::Instance().GetResource<ResourceTypeData>(_item->ResourceType);
  if (resource && _item->ResourceType != 0) return _icon->LoadResourcePreviewImage(*resource);
  _icon->ShowStandIn("mail");
}

}  // namespace Zal
