// The game's data as online options: texts that a server delivers in place of what ships with the game. A table stands
// under one key, as one object with its records by GUID, and a configuration as its one record:
//
//   "DB_RARITY"              {"common": {"$type": "RaStDa", ...}, ...}
//   "GAME_SETTINGS_CFG"      {"$type": ..., ...}
//
// A large table comes in chunks, each such an object of its own: "DB_REWARDS_CHK1" and so on, and how many there are is
// said under "DB_REWARDS_CHKS_CFG".
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/manager/data_check.h"

namespace Zal {

class AuthoredData;
struct AuthoredDataUnit;
struct AuthoredMember;

struct OptionData {
  static constexpr std::string_view CHUNK = "_CHK", CHUNK_COUNT = "_CHKS_CFG";
  static std::string ChunkKey(std::string_view key, int64_t number);
  static std::string WriteChunkCount(int64_t count);

  // What operators tell the server itself.
  static constexpr const char *BAN = "BAN", *STATUS = "STATUS", *KILL_SWITCHES = "KILL_SWITCHES";

  static std::string KeyOf(const AuthoredMember& member);
  // The key of the table to which a chunk belongs; any other key as it is.
  static std::string WithoutChunk(const std::string& key);

  // Answers whether there is data under this key that the content can take the place of, and throws AuthoredDataError, or
  // FormatError, when it doesn't fit. Other keys may hold any text. Links are followed when it is known which other records
  // there are.
  static bool Check(const std::string& key, const std::string& content,
                    const DataCheck::ClassOf& others = {});

  // The content under a key, or none.
  using Options = std::function<const std::string*(const std::string& key)>;
  // Throws AuthoredDataError when two chunks that count would have the same record. Other keys are no chunks.
  static void CheckChunks(const std::string& key, const Options& options);
  // What a server delivers of a member; none when the options don't have it, or not wholly.
  static std::vector<AuthoredDataUnit> MakeUnits(const AuthoredMember& table, const Options& options);
  static std::vector<AuthoredDataUnit> MakeConfiguration(const AuthoredMember& configuration,
                                                         const Options& options);
};

}  // namespace Zal
