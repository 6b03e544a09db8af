/*
 * Fills the popup with its texts and ties its toggle to a stored preference. The popup doesn't
 * consult the preference to decide whether to open; it only shows and changes it.
 */
#include "ui/popups/announcements/popup_omega_rarity_flooring.h"

#include "core/prefs/local_data_manager.h"
#include "core/util/localize.h"

namespace Zal {

namespace {
// The key under which the choice is stored; under another key, earlier choices would no longer be
// found.
constexpr std::string_view PREFERENCE = "ShowOmegaRarityFlooring";
}

bool PopupOmegaRarityFlooring::ShowOmegaRarityFlooring() {
  // Without a stored choice the player is told.
  return LocalDataManager::Instance().LoadBoolEntry(PREFERENCE, true);
}

void PopupOmegaRarityFlooring::SetShowOmegaRarityFlooring(bool isShown) {
  LocalDataManager::Instance().SaveSingleEntry(PREFERENCE, isShown);
}

void PopupOmegaRarityFlooring::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_dontShowAgainToggle", _dontShowAgainToggle);
  fields("_closeButton", _closeButton);
}

void PopupOmegaRarityFlooring::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_OMEGA_FLOORING"));
  _description->SetText(Localize("IDS_OMEGA_FLOORING_DESC"));
  SetLabel(*_dontShowAgainToggle, Localize("IDS_DONT_SHOW_AGAIN"));
  // The toggle is the opposite of the preference: stored true shows as off. It is set silently and
  // before the listener is added, so that opening the popup doesn't save anything.
  _dontShowAgainToggle->SetIsOnSilently(!ShowOmegaRarityFlooring());
  _listeners.Add(_dontShowAgainToggle->Changed, [](bool isOn) { SetShowOmegaRarityFlooring(!isOn); });
  SetLabel(*_closeButton, Localize("IDS_CLOSE"));
  _listeners.Add(_closeButton->Clicked, [this] { ClosePopup(); });
}

}  // namespace Zal
