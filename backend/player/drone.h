// What the server remembers of a player's games with the drone, and the deed that tells of one.
#pragma once
#include <map>
#include <string>

#include "engine/fields/fields.h"

namespace Backend {

struct DroneGames {
  static constexpr const char* KIND = "drone";
  void Describe(Engine::Fields& fields) {
    fields("place", Place);
    fields("species", Species);
    fields("locked", LockedPlaces);
    fields("scores", HighScores);
    fields("finished", Finished);
  }

  // The game that is open; no species: none is.
  std::string Place, Species;
  std::map<std::string, int64_t> LockedPlaces;  // until when they are empty, in seconds since 1970
  std::map<std::string, int64_t> HighScores;    // by species
  int64_t Finished = 0;
};

struct DroneGameFinished {
  std::string Species;
  int64_t Dna = 0;
  int32_t Hits = 0, CentreHits = 0;
};

}  // namespace Backend
