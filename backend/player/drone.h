// What the server remembers of a player's games with the drone, and the deed that tells of one.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "data/records/achievements/drone_score.h"
#include "data/records/forward.h"
#include "engine/fields/fields.h"

namespace Backend {

struct CreatureCatch {
  void Describe(Engine::Fields& fields) {
    fields("time", Time);
    fields("type", PlaceType);
    fields("species", Species);
  }
  int64_t Time = 0;  // in seconds since 1970
  std::string PlaceType, Species;
};

struct DroneGames {
  static constexpr const char* KIND = "drone";
  void Describe(Engine::Fields& fields) {
    fields("place", Place);
    fields("species", Species);
    fields("event", EventId);
    fields("until", EmptyUntil);
    fields("locked", LockedPlaces);
    fields("scores", HighScores);
    fields("finished", Finished);
    fields("catches", Catches);
    fields("hunts", Hunts);
  }

  // The game that is open, and the live event that it belongs to; no species: none is.
  std::string Place, Species, EventId;
  int64_t EmptyUntil = 0;                       // its place, once the creature is caught
  std::map<std::string, int64_t> LockedPlaces;  // until when they are empty, in seconds since 1970
  std::map<std::string, int64_t> HighScores;    // by species
  int64_t Finished = 0;
  std::vector<CreatureCatch> Catches;    // of the last seven days, and older ones until the next catch
  std::map<std::string, int64_t> Hunts;  // finished games by live event, which may allow only so many
};

// No darts bring more than this. The hits count those in the middle, too. Premium darts bring twice as much, and come on
// top of the others.
int64_t MostDna(const Zal::CreatureStaticData& species, int64_t darts, int64_t hits, int64_t centreHits,
                int64_t premiumDarts = 0);

struct DroneGameFinished {
  std::string Species;
  int64_t Dna = 0;
  int32_t Hits = 0, CentreHits = 0, Darts = 0;
  Zal::DroneScore Score{};
  bool IsFromScent = false;
};

}  // namespace Backend
