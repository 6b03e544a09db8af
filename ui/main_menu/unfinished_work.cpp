/*
 * Keeps two flags that events set, and turns them into at most one question when the player wants
 * to leave. AsksFirst takes the answer of Find, shows the popup that fits and hands it the way
 * out. The flags follow events alone, so one fired before OnCreated goes unnoticed.
 */
#include "ui/main_menu/unfinished_work.h"

#include "core/params/parameters.h"
#include "core/prefs/dont_show_again_cache.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_leave_conversion.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void UnfinishedWork::OnCreated() {
  _listeners.Add(EventDelegate::ToggleRecyclingNotEmpty, [this] { _isTankFilled = true; });
  _listeners.Add(EventDelegate::ToggleRecyclingEmpty, [this] { _isTankFilled = false; });
  _listeners.Add(EventDelegate::SetInConversionFlow, [this](bool isIn) { _isConverting = isIn; });
}

// A conversion goes before a filled tank. If the player has silenced its question, a filled tank
// still asks; without an instance there is nothing to ask.
UnfinishedWork::Kind UnfinishedWork::Find() {
  if (!IsValid()) return Kind::None;
  const bool asksForConversion =
      Instance()._isConverting &&
      !DontShowAgainCache::HasEntry(DontShowAgainCache::GENERIC_DNA_CONVERSION_CANCEL);
  if (asksForConversion) return Kind::Conversion;
  return Instance()._isTankFilled ? Kind::Recycling : Kind::None;
}

bool UnfinishedWork::AsksFirst(const Callback<>& leave) {
  const Kind begun = Find();
  if (begun == Kind::Conversion) {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(PopupLeaveConversion::SHOW_TOGGLE, true);
    parameters->addParam(PopupLeaveConversion::WHEN_LEFT, leave);
    PopupManager::Instance().Show(PopupLeaveConversion::POPUP_ID, parameters);
  } else if (begun == Kind::Recycling) {
    PopupConfirmation::Ask({.Title = "loc:IDS_EXIT_RECYCLE_TITLE",
                            .Message = "loc:IDS_RECYCLE_QUIT_DESC",
                            .Confirm = leave,
                            .Tag = PopupTag::Lobby});
  }
  // True tells the caller to stay: the popup now holds the leave action, and leaving at once would
  // pass over the question.
  return begun != Kind::None;
}

}  // namespace Zal
