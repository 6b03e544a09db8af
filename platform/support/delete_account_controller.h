// Leads the player who wants no account any more: he confirms it twice, and then to the clerk of the support desk, who alone
// deletes accounts. Afterwards nothing of it is left on this device, and the game begins anew.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

enum class AccountDeletionState : int32_t {
  None,
  RequestInitiated,
  ConsentReceived,  // the conversation is open
  Done              // the account is deleted, or the player keeps it
};

class DeleteAccountController : public ComponentSingleton<DeleteAccountController> {
 public:
  void Begin();
  // The clerk has done it.
  void OnDeleted();
  AccountDeletionState State() const { return _state; }

 private:
  void OnCreated() override;
  void AskAgain();
  void OpenConversation();
  void OnUserReply(const std::string& text);
  void OnSessionEnded(const std::string&);
  void Cancel();

  AccountDeletionState _state = AccountDeletionState::None;
};

}  // namespace Zal
