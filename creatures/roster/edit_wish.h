// Remembers that something has asked the player to edit what he takes along: the page may not be there yet. The world keeps one
// for each event that asks.
#pragma once
#include <utility>

#include "engine/core/listeners.h"
#include "events/collection_events.h"
#include "events/emote_events.h"

namespace Zal {

template <auto& ASKED>
class EditWish {
 public:
  EditWish() {
    _listeners.Add(ASKED, [this] { _isThere = true; });
  }
  // Once.
  bool Take() { return std::exchange(_isThere, false); }

 private:
  bool _isThere = false;
  Engine::Listeners _listeners;
};

using TeamEditWish = EditWish<EventDelegate::ForceEditMode>;
using EmoteEditWish = EditWish<EventDelegate::ForceEmoteEditMode>;

}  // namespace Zal
