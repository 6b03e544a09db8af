#include "store/subscription/popup_restore.h"

#include "core/util/localize.h"
#include "events/session_events.h"
#include "events/store_events.h"
#include "store/subscription/subscription_manager.h"

namespace Zal {

namespace {
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Subscription.Manager");
}

void PopupRestore::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_body", _body);
  fields("_loading", _loading);
  fields("_restoreButton", _restoreButton);
  fields("_doneButton", _doneButton);
  fields("_timeoutRestore", _timeoutRestore);
}

void PopupRestore::ArrangeTemplate() {
  _loading->SetText("...");
  _restoreButton->Clicked.Wire(*this, &PopupRestore::RestorePurchases);
  _doneButton->Clicked.Wire(*this, &PopupRestore::ClosePopup);
}

void PopupRestore::OnCreated() {
  _title->SetText(Localize("IDS_RESTORE_PURCHASES"));
  SetLabel(*_restoreButton, Localize("IDS_RESTORE"));
  SetLabel(*_doneButton, Localize("IDS_DONE"));
  _loading->Owner().SetActive(false);
  Show("IDS_ITUNES_SYNC");
}

void PopupRestore::Show(std::string_view textKey) { _body->SetText(Localize(textKey)); }

void PopupRestore::RestorePurchases() {
  if (_isRestoring) return;
  _isRestoring = true;
  _hasFound = false;
  _deadline = GetWorld().Clock.UnscaledTime() + _timeoutRestore;
  _restoreButton->SetInteractable(false);
  _loading->Owner().SetActive(true);
  _doneButton->Owner().SetActive(false);
  Show("IDS_APPSTORE_SYNC");
  _restoreListeners.Add(EventDelegate::UserDisconnected, this, &PopupRestore::OnDisconnected);
  _restoreListeners.Add(EventDelegate::OnBuyTransactionDoneEvent,
                        [this](const Ptr<Parameters>&) { _hasFound = true; });
  SubscriptionManager::Instance().RestoreSubscription([self = Ref(this)](bool success) {
    if (self && self->_isRestoring) self->OnRestored(success);
  });
}

void PopupRestore::OnRestored(bool success) {
  Logger.LogInfo(Orvex::Format("SubscriptionManager.RestoreSubscription result:{0}", success));
  // A payment is still without its goods, which may be on their way.
  constexpr double PATIENCE = 3;  // seconds
  if (!success) return void(_deadline = std::min(_deadline, GetWorld().Clock.UnscaledTime() + PATIENCE));
  _restoreListeners.Add(EventDelegate::SubscriptionStatusCheckDone, this, &PopupRestore::OnStatusChecked);
  SubscriptionManager::Instance().StartSubscriptionCheck();
}

void PopupRestore::OnStatusChecked(bool subscribed) {
  End(_hasFound    ? "IDS_PURCHASES_RESTORED"
      : subscribed ? "IDS_SUBSCRIPTION_RESTORE_SUCCESS"
                   : "IDS_SUBSCRIPTION_RESTORE_FAIL");
}

// He may have been reading for a while what was found.
void PopupRestore::OnDisconnected() { End(_hasFound ? "IDS_PURCHASES_RESTORED" : "IDS_APPSTORE_SYNC_FAIL"); }

void PopupRestore::OnFrame() {
  if (_isRestoring && GetWorld().Clock.UnscaledTime() >= _deadline) OnDisconnected();
}

void PopupRestore::End(std::string_view resultKey) {
  _isRestoring = false;
  _restoreListeners.Clear();
  Show(resultKey);
  _loading->Owner().SetActive(false);
  _doneButton->Owner().SetActive(true);
  _restoreButton->Owner().SetActive(false);
  _restoreButton->SetInteractable(true);
}

}  // namespace Zal
