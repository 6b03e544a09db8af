// The maker's collector of events. Keeps what each player's clients report as lines of JSON, in the folder "events"
// beside the backend's other files: one file for each player, or for his device while the player isn't known. Its oldest
// events go when it grows.
#pragma once
#include <set>
#include <string>

#include "engine/files/folder.h"
#include "sdk/analytics/validator_results.h"

namespace Backend {

class Collector {
 public:
  static constexpr const char* PATH = "/app/analytics-collector/v1/messages";
  static constexpr const char* FOLDER = "events";

  explicit Collector(const Engine::Folder& folder);
  // A box of events, as clients send it. Each event counts once, also when its box comes again. Throws FormatError for a
  // box that can't be read as a whole: then nothing of it is kept.
  void Take(const std::string& box);

  // For developers of the game: what is suspicious about one event, as clients send it, with "x-kestova-avro/SCHEMA".
  static Kestova::Analytics::ValidatorResults Validate(const std::string& contentType,
                                                       const std::string& event);

 private:
  void LetOldOnesGo(const std::string& file);

  Engine::Folder _folder;
  std::set<std::string> _known;  // events by their identifiers
};

}  // namespace Backend
