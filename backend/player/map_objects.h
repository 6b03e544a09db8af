// When a player used the objects of the map, and how often those of each live event.
#pragma once
#include <algorithm>

#include "backend/framework/account.h"
#include "commands/map/supply_drop_messages.h"

namespace Backend {

struct MapObjects {
  static constexpr const char* KIND = "map-objects";
  void Describe(Engine::Fields& fields) {
    fields("timers", Timers);
    fields("interactions", Interactions);
    fields("extra", ExtraFrom);
    fields("opened", OpenedOnDay);
  }

  // By the number that the client makes of the object's place, event and feature.
  Orvex::Dictionary<int64_t, Zal::MapObjectTimeSave> Timers;
  Orvex::Dictionary<std::string, Zal::MapObjectInteraction> Interactions;
  // From when on the player can spare himself the wait for an object once more, by its number; in seconds since 1970.
  std::map<int64_t, int64_t> ExtraFrom;
  int32_t OpenedOnDay = 0;  // supply drops, since the deed DayBegun

  // Of very many, the one that was used the longest ago is forgotten: it can be used again anyway.
  Zal::MapObjectTimeSave& TimerOf(int64_t id) {
    constexpr size_t MOST = 2000;
    if (Timers.size() >= MOST && !Timers.Contains(id)) {
      const auto timeOf = [](const auto& timer) { return timer.second.LastInteractionTime; };
      Timers.Remove(std::ranges::min_element(Timers, {}, timeOf)->first);
    }
    Zal::MapObjectTimeSave& timer = Timers[id];
    timer.Id = id;
    return timer;
  }
  // Counts one more, and answers how often that was.
  const Zal::MapObjectInteraction& Interact(const std::string& eventId) {
    Zal::MapObjectInteraction& interaction = Interactions[eventId];
    interaction.Id = eventId;
    interaction.Amount++;
    return interaction;
  }
};

// A deed (backend/framework/deeds.h).
struct SupplyDropOpened {
  std::string Type;
  bool IsOfEvent = false;
};

}  // namespace Backend
