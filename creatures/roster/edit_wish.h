// Remembers that something has asked the player to edit his team: the page may not be there yet. The world keeps it.
#pragma once
#include <utility>

#include "engine/core/listeners.h"
#include "events/collection_events.h"

namespace Zal {

class TeamEditWish {
 public:
  TeamEditWish() {
    _listeners.Add(EventDelegate::ForceEditMode, [this] { _isThere = true; });
  }
  // Once.
  bool Take() { return std::exchange(_isThere, false); }

 private:
  bool _isThere = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
