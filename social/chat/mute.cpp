#include "social/chat/mute.h"

#include "core/util/localize.h"
#include "social/chat/chat_controller.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {

void MuteOrUnmute(int64_t account, const std::string& name) {
  const auto toggle = [account] { ChatController::Instance().ToggleMute(account); };
  if (ChatController::Instance().IsPlayerMuted(account)) return toggle();
  PopupConfirmation::Ask({.Title = Localize("IDS_MUTE_THIS_MEMBER_TITLE", {name}),
                          .Message = Localize("IDS_MUTE_THIS_MEMBER_DESC", {name}),
                          .Confirm = Always(toggle)});
}

}  // namespace Zal
