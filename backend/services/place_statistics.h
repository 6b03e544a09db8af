// How much players see and use the places of the map, for those who look after it.
#pragma once
#include <map>
#include <string>

#include "engine/fields/fields.h"

namespace Backend {

// The places by their ids. What was shown and never used may be a bad place.
struct PlaceStatistics {
  static constexpr const char* KIND = "place-uses";
  static constexpr size_t MOST = 20'000;
  struct Numbers {
    void Describe(Engine::Fields& fields) {
      fields("shown", Shown);
      fields("used", Used);
    }
    int64_t Shown = 0, Used = 0;
  };
  void Describe(Engine::Fields& fields) { fields("places", Places); }
  std::map<std::string, Numbers> Places;
};

}  // namespace Backend
