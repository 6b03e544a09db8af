#include "net/protocol/request_hash.h"

#include <algorithm>

#include "base/support/hash_helper.h"
#include "net/protocol/game_server_map.h"

namespace OrvexNet {

namespace {

using HashEntry = std::pair<std::string_view, const SessionValue*>;

std::vector<HashEntry> EntriesOf(const GameServerMap& map) {
  std::vector<HashEntry> entries;
  entries.reserve(map.size() + 3);
  for (const auto& [key, value] : map) {
    if (!key.starts_with('_')) entries.emplace_back(key, &value);
  }
  return entries;
}

void WriteSorted(std::vector<HashEntry>& entries, std::string& output) {
  std::sort(entries.begin(), entries.end());
  for (const auto& [_, value] : entries) WriteHash(*value, output);
}

}  // namespace

void WriteHash(const SessionValue& value, std::string& output) {
  switch (value.Type()) {
    case DataType::Null:
      break;
    case DataType::Bool:
      output += *value.If<bool>() ? "true" : "false";
      break;
    case DataType::UtfString:
      output += *value.If<std::string>();
      break;
    case DataType::Array:
      for (const SessionValue& element : *value.ToList()) WriteHash(element, output);
      break;
    case DataType::Object: {
      std::vector<HashEntry> entries = EntriesOf(**value.If<Engine::Ptr<GameServerMap>>());
      WriteSorted(entries, output);
      break;
    }
    default:
      output += value.ToText();
  }
}

std::string GenerateHash(const GameServerMap& request, std::string_view commandId, std::string_view salt,
                         std::string_view sharedWord) {
  const std::pair<std::string_view, SessionValue> OWN[] = {
      {"command", commandId}, {"secret", sharedWord}, {"salt", salt}};
  std::vector<HashEntry> entries = EntriesOf(request);
  std::erase_if(entries, [](const HashEntry& entry) { return entry.first == "h"; });
  for (const auto& [key, text] : OWN) {
    if (request.Contains(key)) {
      throw Engine::ArgumentError("An item with the same key has already been added. Key: " +
                                  std::string(key));
    }
    entries.emplace_back(key, &text);
  }
  std::string canonical;
  WriteSorted(entries, canonical);
  return Orvex::ToLower(
      Orvex::HashHelper::ConvertToString(Orvex::HashWriter::DigestOf(Orvex::DigestKind::Md5, canonical)));
}

}  // namespace OrvexNet
