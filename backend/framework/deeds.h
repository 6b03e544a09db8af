// Tells whoever wants to hear it what players have done: from this live missions, achievements, passes and
// alliances. A deed is a plain struct of the feature in which it is done:
//
//   struct CreatureEvolved {
//     std::string Species;
//     int32_t Level = 0;
//   };
//   player.Did(CreatureEvolved{species, level});
//
// Whoever counts it does so in a file of its own:
//
//   deeds.On<CreatureEvolved>([](Account& player, const CreatureEvolved& deed) { ... });
//
// That happens at once, as part of the command that did it: it is saved, or undone, together.
#pragma once
#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "backend/framework/forward.h"

namespace Backend {

class Deeds {
 public:
  template <class Deed, class Listener>
  void On(Listener listener) {
    _listeners[typeid(Deed)].push_back(
        [listener](Account& player, const void* deed) { listener(player, *static_cast<const Deed*>(deed)); });
  }
  template <class Deed>
  void Tell(Account& player, const Deed& deed) const {
    const auto listeners = _listeners.find(typeid(Deed));
    if (listeners == _listeners.end()) return;
    for (const auto& listener : listeners->second) listener(player, &deed);
  }

 private:
  std::unordered_map<std::type_index, std::vector<std::function<void(Account&, const void*)>>> _listeners;
};

}  // namespace Backend
