// Children ask their parents before they go on.
#pragma once
#include "platform/consent/legislation_util.h"
#include "ui/popups/generic/popup_confirmation.h"

namespace Zal {

// Everybody else goes on at once.
inline void GoOnWithGuardian(const Callback<>& action) {
  if (!LegislationUtil::AgeGate::IsChild()) return action();
  PopupConfirmation::Ask({.Title = "loc:IDS_GUARDIAN_TITLE",
                          .Message = "loc:IDS_GUARDIAN_DESC",
                          .Confirm = action,
                          .ConfirmText = "loc:IDS_GUARDIAN_ASKED",
                          .DenyText = "loc:IDS_GUARDIAN_BACK",
                          .IsAlwaysUsable = true,
                          .MustBeRead = true});
}

}  // namespace Zal
