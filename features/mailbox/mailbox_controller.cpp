#include "features/mailbox/mailbox_controller.h"

#include <algorithm>

#include "core/prefs/local_data_manager.h"
#include "engine/core/contains.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/reward_events.h"
#include "events/session_events.h"
#include "events/settings_events.h"
#include "features/mailbox/mail_request_manager.h"
#include "features/rewards/collect.h"
#include "session/login/login_manager.h"
#include "session/time/time_util.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/badges/call_to_action_helper.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

// What the client offers by itself wants attention only until the player has looked once.
std::string SeenKey(int64_t mailId) {
  return "seenMessageIds_" + std::to_string(LoginManager::Instance().AccountId()) + std::to_string(mailId);
}

// Also when the server had granted it before, but its answer got lost.
bool IsOver(const Ptr<ProcessMail_Response>& response) {
  if (!response || !response->Ok) return false;
  const std::string& result = response->Result;
  return result == CommandResults::OK || result == CommandResults::REWARD_ALREADY_COLLECTED ||
         result == CommandResults::DOES_NOT_EXIST;
}

}  // namespace

void MailboxController::OnEnabled() {
  _listeners.Add(EventDelegate::MailSelected, this, &MailboxController::OnMailSelected);
  _listeners.Add(EventDelegate::ClickMailNewsButton, [this](PlayerInfoTab) { TagMessagesAsSeen(); });
  _listeners.Add(EventDelegate::ApplicationFocusChangedEvent, [this](bool hasFocus) {
    if (hasFocus && std::exchange(_isLinkOpen, false))
      LoginManager::Instance().ShouldDisconnectUponBackground = true;
  });
  _listeners.Add(EventDelegate::SupportMessagesChanged, [this](bool areUnread) {
    if (areUnread) return RefreshMailBoxForLocalMails();
    CallToActionHelper::RemoveMessage(MailDataManager::SUPPORT_MAIL);
    Remove(MailDataManager::SUPPORT_MAIL);
  });
}

// --- The list

// Letters whose time ends go at once, not with the next fetch.
void MailboxController::OnFrame() {
  const int64_t now = TimeUtil::GetCurrentTime();
  const size_t ended = std::erase_if(_items, [now](const Ptr<MailboxItemData>& item) {
    const bool isOver = item->ExpireDate <= now && !MailDataManager::IsLocal(item->MsgId);
    if (isOver) CallToActionHelper::RemoveMessage(item->MsgId);
    return isOver;
  });
  if (ended > 0) EventDelegate::FireRefreshMailBoxView();
}

void MailboxController::RefreshMailBox(const std::vector<Ptr<OrvexNet::InGameMessage>>& messages) {
  MailDataManager::Mails mails = _mailDataManager.ManageMails(messages);
  for (const int64_t finished : mails.Finished) MailRequestManager::Instance().ConsumeMail(finished);
  const auto former = std::exchange(_items, std::move(mails.Listed));
  // The time of some has ended, or he has collected them elsewhere.
  for (const Ptr<MailboxItemData>& item : former)
    if (!Engine::Contains(_items, item->MsgId, &MailboxItemData::MsgId))
      CallToActionHelper::RemoveMessage(item->MsgId);
  Show();
}

void MailboxController::RefreshMailBoxForLocalMails() {
  for (const auto& local : _mailDataManager.ManageLocalMail()) {
    if (std::ranges::none_of(_items, [&](const auto& item) { return item->MsgId == local->MsgId; }))
      _items.push_back(local);
  }
  Show();
}

void MailboxController::Show() {
  std::ranges::stable_sort(_items, MailboxItemComparer());
  for (const Ptr<MailboxItemData>& item : _items) {
    const bool isNoticed = MailDataManager::IsLocal(item->MsgId) &&
                           item->MsgId != MailDataManager::SUPPORT_MAIL &&
                           LocalDataManager::Instance().LoadBoolEntry(SeenKey(item->MsgId), false);
    if (isNoticed) continue;
    if (item->Status == MailboxItemStatus::NotSeen || item->Status == MailboxItemStatus::ForceNotif)
      CallToActionHelper::DispatchMessage(
          item->MsgId, item->HasCollectible() || item->Type == MailboxItemType::AdPlacement);
  }
  EventDelegate::FireRefreshMailBoxView();
}

void MailboxController::TagMessagesAsSeen() {
  for (const Ptr<MailboxItemData>& item : _items) {
    if (MailDataManager::IsLocal(item->MsgId))
      LocalDataManager::Instance().SaveSingleEntry(SeenKey(item->MsgId), true);
  }
}

// --- Mails that the player has acted on

void MailboxController::OnMailSelected(const Ptr<MailboxItemData>& item) {
  item->Status = MailboxItemStatus::Consumed;
  CallToActionHelper::RemoveMessage(item->MsgId);
  EventDelegate::FireRefreshMailBoxView();
  if (MailDataManager::IsLocal(item->MsgId)) return Remove(item->MsgId);
  // One that the server doesn't let go of comes back with the next fetch.
  const int64_t id = item->MsgId;
  MailRequestManager::Instance().ConsumeMail(id, [id](bool success) {
    if (success && IsValid()) Instance().Remove(id);
  });
}

void MailboxController::Remove(int64_t mailId) {
  std::erase_if(_items, [mailId](const Ptr<MailboxItemData>& item) { return item->MsgId == mailId; });
  EventDelegate::FireRefreshMailBoxView();
}

void MailboxController::Process(const Ptr<MailboxItemData>& item, ProcessedCallback callback) {
  const auto wait = std::make_shared<InputBlock>("Mail being processed");
  MailRequestManager::Instance().ProcessMail(
      item->MsgId, [wait, item, callback = std::move(callback)](const Ptr<ProcessMail_Response>& response) {
        *wait = {};
        const bool isOver = IsOver(response);
        if (!isOver) {
          ToasterNotificationCenter::Instance().Post("IDS_MAIL_FAILED", ToasterLevel::Error);
        } else if (response->Result == CommandResults::DOES_NOT_EXIST &&
                   item->ExpireDate <= TimeUtil::GetCurrentTime()) {
          ToasterNotificationCenter::Instance().Post("IDS_MAIL_EXPIRED");
        }
        callback(isOver ? response : nullptr);
      });
}

void MailboxController::OpenLink(const std::string& address) {
  _isLinkOpen = true;
  LoginManager::Instance().ShouldDisconnectUponBackground = false;
  GetWorld().Get<Engine::Device>().Requests.OpenAddress(address);
}

void MailboxController::CollectRewards(const ProcessMail_Response& response, bool isRealMoneyPurchase) {
  RewardCollection collection;
  // The server keeps to the same limits.
  collection.Origin = {.IsPurchase = true, .IsRealMoneyPurchase = isRealMoneyPurchase};
  collection.WhenDone = [] {
    if (IsValid()) Instance().RefreshMailBoxForLocalMails();
  };
  Collect(response, std::move(collection));
}

}  // namespace Zal
