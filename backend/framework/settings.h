// How a backend is started (backend/servers.h).
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "backend/framework/beginning.h"
#include "backend/framework/forward.h"
#include "engine/files/folder.h"

namespace Backend {

struct Settings {
  // Where it keeps its accounts and its certificate.
  Engine::Folder Folder;
  // Where the game's data is, which it delivers.
  Engine::Folder Package = Engine::Folder("assets");
  // Goes by a copy of it, so that whoever changes the files meanwhile disturbs nobody.
  bool CopiesPackage = false;
  // What clients download as bundles, a folder each.
  Engine::Folder Content = Engine::Folder("assets/content");
  // 0 takes free ones.
  uint16_t GamePort = 0;
  uint16_t WebPort = 0;
  uint16_t PresencePort = 0;
  uint16_t ChatPort = 0;
  uint16_t MatchmakingPort = 0;
  // The words that sign requests to the game server and to the web services, the same as the clients'.
  std::string RequestHashWord = {};
  std::string RequestSigningWord = {};
  // What the status service says: "LIVE", or "RETIRED" to builds that are too old.
  std::string State = "LIVE";
  bool IsOnline = true;
  // Where it sees its players. Some countries have them asked for their age (assets/consent/age-map.json), as "US" and
  // "DE" do.
  std::string Country = "CA";
  Beginning NewPlayers = {};
  // An item of the store that somebody has ordered outside of the game: the first player whose game asks gets it.
  std::string WebOrder = {};
  // The status with which the collector of events answers instead of taking them.
  std::optional<int32_t> CollectorStatus = {};
  // Services that clients leave alone, by their names.
  std::vector<std::string> DisabledServices = {};
  // Players may change their state at will (backend/framework/developers.h).
  bool IsForDevelopers = false;
  // How long battles wait for what players see of them; 0 for tests that don't look.
  float BattlePace = 1;
  // Gives the same luck each time.
  std::optional<int32_t> Seed = {};
  // Adds commands to the game's own, or replaces some, for tests that need it.
  std::function<void(CommandTable&)> AddCommands = {};
};

}  // namespace Backend
