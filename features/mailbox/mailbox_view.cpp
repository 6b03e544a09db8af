#include "features/mailbox/mailbox_view.h"

#include <algorithm>

#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "creatures/growth/popup_reset_token_info.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/reward_events.h"
#include "features/inventory/resource_popups.h"
#include "features/mailbox/mailbox_controller.h"
#include "platform/ads/advertisements.h"
#include "platform/support/support_desk.h"
#include "session/login/login_manager.h"
#include "session/player/resource_manager.h"
#include "session/services/facebook_connectivity_manager.h"
#include "store/free_items/free_item.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

using Engine::RectOf;

void MailboxView::Describe(Engine::Fields& fields) {
  fields("_mails", _mails);
  fields("_emptyText", _emptyText);
  fields("_duration", _duration);
}

void MailboxView::ArrangeTemplate() { _mails->UseCells<MailItemView>(); }

void MailboxView::OnEnabled() {
  _emptyText->SetText(Localize("IDS_MAIL_EMPTY"));
  _listeners.Add(EventDelegate::RefreshMailBoxView, this, &MailboxView::UpdateMailbox);
  _listeners.Add(EventDelegate::ReorderMails, [this](int32_t place, const std::function<void()>& whenDone) {
    Start(SlideOut(place, whenDone));
  });
  UpdateMailbox();
  _mails->Initialise(*this);
}

void MailboxView::OnDisabled() { _isSliding = false; }

// The list stays where the player has scrolled it to.
void MailboxView::UpdateMailbox() {
  if (_isSliding) return;
  _shown = MailboxController::Instance().MailboxItemList();
  std::erase_if(_shown, [](const Item& item) { return item->IsConsumed(); });
  _emptyText->Owner().SetActive(_shown.empty());
  _mails->Owner().SetActive(!_shown.empty());
  _mails->ReloadInPlace();
}

void MailboxView::SetCell(Engine::SceneObject& cell, int32_t index) {
  MailItemView& view = *cell.Get<MailItemView>();
  view.Show(_shown[index]);
  view.CollectButton().Clicked.Clear();
  view.CollectButton().Clicked.Add([this, item = _shown[index]] { OnClicked(item); });
}

// --- Taps

void MailboxView::OnClicked(const Item& item) {
  if (_isSliding || item->IsConsumed()) return;
  if (item->HasCollectible()) return Collect(item);
  if (item->Type == MailboxItemType::Facebook) return Connect(item);
  if (item->Type == MailboxItemType::AdPlacement || item->Type == MailboxItemType::Tapjoy)
    return Watch(item).Forget();
  if (item->Type == MailboxItemType::Support) SupportDesk::Instance().ShowConversation();
  if (item->IsOpenedAsLink()) OpenLink(item);
  Finish(item);
}

void MailboxView::Collect(const Item& item) {
  auto parameters = Engine::New<Parameters>();
  if (const std::string_view popup = OverflowPopupFor(*item, parameters); !popup.empty())
    return PopupManager::Instance().Show(popup, parameters);
  MailboxController::Instance().Process(
      item, [view = Engine::Ref<MailboxView>(*this), item](const Ptr<ProcessMail_Response>& response) {
        if (!response) return;
        // The rewards are his, whether he still looks or not.
        MailboxController::Instance().CollectRewards(*response, !item->TransactionId.empty());
        if (view) {
          view->Finish(item);
        } else {
          EventDelegate::FireMailSelected(item);
        }
      });
}

std::string_view MailboxView::OverflowPopupFor(const MailboxItemData& item,
                                               const Ptr<Parameters>& parameters) {
  if (item.ResourceType == 0) return "";
  const auto isTooMuch = [&item](const ResourceTypeData& resource) {
    const int64_t most = item.TransactionId.empty() ? resource.GetGameplayMax() : resource.GetInventoryMax();
    return item.Amount > most - ResourceManager::Instance().GetCurrencyAmount(item.ResourceType);
  };
  parameters->addParam(ResourcePopup::OPEN_FROM_FAILURE_POPUP, true);
  DataManager& data = DataManager::Instance();
  if (const auto token = data.GetResource<AEPResetTokenResourceData>(item.ResourceType)) {
    parameters->addParam(PopupAEPResetTokenInfo::AEP_RESET_TOKEN_RESOURCE, token);
    return isTooMuch(*token) ? PopupAEPResetTokenInfo::POPUP_ID_COLLECT_FAILURE : "";
  }
  if (const auto dna = data.GetResource<GenericDNAResourceData>(item.ResourceType)) {
    parameters->addParam(PopupGenericDnaInventoryInfo::GDNA_RESOURCE, dna);
    return isTooMuch(*dna) ? PopupGenericDnaInventoryInfo::POPUP_ID_COLLECT_FAILURE : "";
  }
  if (const auto ticket = data.GetResource<IOTTicketResource>(item.ResourceType)) {
    parameters->addParam(PopupIOTTicketCollectFailure::IOT_TICKET_RESOURCE, ticket);
    return isTooMuch(*ticket) ? PopupIOTTicketCollectFailure::POPUP_ID : "";
  }
  return "";
}

void MailboxView::Connect(const Item& item) {
  const auto end = [this, item](bool isConnected) {
    if (!isConnected) return;
    Ask(FacebookConnect_Request()).Forget();
    Finish(item);
  };
  Start(FacebookConnectivityManager::Instance().AttemptConnection(end));
}

Engine::Task<> MailboxView::Watch(Item item) {
  const Engine::Ref<MailboxView> self(*this);
  // He may look at the tasks, and do none.
  if (item->Type == MailboxItemType::Tapjoy) {
    item->Status = MailboxItemStatus::Seen;
    UpdateMailbox();
  }
  const auto taking = item->Type == MailboxItemType::Tapjoy
                          ? Advertisements::DoTask()
                          : TakeForAdvertisement(MailAdvertisement::Find(), TrackingSubContextType::Mail);
  const bool isHis = co_await taking;
  if (isHis) {
    if (self) {
      self->Finish(item);
    } else {
      EventDelegate::FireMailSelected(item);
    }
  }
}

void MailboxView::OpenLink(const Item& item) {
  std::string address = item->UrlToOpen;
  if (item->AddsAccountId) {
    address += Engine::Contains(address, '?') ? "&" : "?";
    address += "accountId=" + std::to_string(LoginManager::Instance().AccountId());
  }
  MailboxController::Instance().OpenLink(address);
}

// --- The way out

// The mail is gone at once, whatever becomes of this view meanwhile.
void MailboxView::Finish(const Item& item) {
  _isSliding = IsActiveAndEnabled();
  EventDelegate::FireMailSelected(item);
  if (!_isSliding) return;
  const auto place = static_cast<int32_t>(std::ranges::find(_shown, item) - _shown.begin());
  EventDelegate::FireReorderMails(place, [this] {
    _isSliding = false;
    UpdateMailbox();
  });
}

Engine::Routine MailboxView::SlideOut(int32_t place, std::function<void()> whenDone) {
  _mails->StopMovement();
  struct Moved {
    Engine::Ref<Engine::RectTransform> Rectangle;
    Engine::Vector2 From, By;
  };
  std::vector<Moved> moved;
  for (Engine::SceneObject* const cell : _mails->Cells()) {
    Engine::RectTransform& rectangle = RectOf(*cell);
    const auto index = std::ranges::find(_shown, cell->Get<MailItemView>()->Item()) - _shown.begin();
    if (index < place) continue;
    const Engine::Vector2 by = index == place ? Engine::Vector2{rectangle.Width() * 1.2f, 0}
                                              : Engine::Vector2{0, rectangle.Height() + _mails->Spacing};
    moved.push_back({rectangle, rectangle.AnchoredPosition(), by});
  }
  for (float passed = 0; passed < _duration; passed += GetWorld().Clock.Delta()) {
    for (const Moved& one : moved)
      if (one.Rectangle) one.Rectangle->SetAnchoredPosition(one.From + one.By * (passed / _duration));
    co_await Engine::NextFrame();
  }
  whenDone();
}

}  // namespace Zal
